/*
 * Lets blocks be dragged, turned and snapped onto slots, and lights the symbols that touch a
 * partner. A drop that covers slots leads to JudgeSoon, which updates all lights after a short
 * wait and completes the puzzle if every symbol counts as active. A block's Footprint remembers
 * the slots it came from, while mIsPlaced tells whether it lies on the grid now; the two differ
 * during a drag. The manager also fades the material and keeps the music going until the fade has
 * ended.
 */
#include "MagicBlocks.h"

#include "App/Base/GameMessageKeys.h"
#include "Chapter/Scene/GameScene.h"
#include "Engine/Drawing/Material.h"

namespace com::quarrow::DQ::DQ_CH7_SC2_PZ3_Magic_Puzzle {

DATA_ASSET(MagicPuzzleData)
COMPONENT(BlockSlot)
COMPONENT(Symbol)
COMPONENT(BlockPiece)
COMPONENT(MagicPuzzleManager)

// ---- A symbol ----

void Symbol::UpdateLight(const ColliderFilter& filter) const {
    // A collider without a symbol above it is ignored, as is the symbol itself. A partner on a
    // block beside the grid or in the player's hand doesn't count.
    auto isPartner = [this](const Ref<Collider>& collider) {
        Ref<Symbol> other = collider->Owner()->GetAbove<Symbol>();
        return other && other != this && other->_SymbolType == _SymbolType && other->_BlockPiece()->IsPlaced();
    };
    Image->SetActive(_BlockPiece()->IsPlaced() && std::ranges::any_of(CollidersTouching(*_Collider, filter), isPartner));
}

// A forced symbol counts as lit unless its block was moved and is now off the grid. Thus a block
// that was never touched doesn't hold up the win. The others go by the light that UpdateLight last
// set.
bool Symbol::IsActive() const { return m_ForceActive ? !_BlockPiece()->IsSentHome() : Image->IsActiveSelf(); }

// ---- A block ----

void BlockPiece::ResetBlock() {
    mIsMoved = false;
    Owner()->SetLocalAngle(0);
    _SpriteRenderer->_Order = Game()->_MagicPuzzleData->BlockSortingOrder;
    GoHome();
}

// The angle and mIsMoved stay as they are, so a block that was dragged counts as sent home
// afterwards.
void BlockPiece::GoHome() {
    mSlots.Leave();
    SetPlaced(false);
    PutOn(Game()->InitialBlockPositions[Id]);
}

void BlockPiece::SetPlaced(bool placed) {
    mIsPlaced = placed;
    Owner()->SetScale(placed ? Game()->_MagicPuzzleData->BorderPieceDragScale : Game()->_MagicPuzzleData->BorderPieceIdleScale);
}

// Scale and angle have to be set before the move, as both shift the centre point against the
// block's own origin.
void BlockPiece::PlaceBlock(Ref<BlockSlot> centerSlot, float degrees) {
    ResetBlock();
    SetPlaced(true);
    Owner()->SetLocalAngle(degrees);
    MoveCenterTo(centerSlot->Owner());
}

// Moves the block by the distance from its centre point to the slot. A block at (1, 1) with its
// centre at (1.5, 1) goes to (2.5, 2) for a slot at (3, 2).
void BlockPiece::MoveCenterTo(const Ref<Object>& slot) { PutOn(Place() + PlaceOf(slot) - PlaceOf(CenterBlockPoint)); }

// Only a block on the grid sounds at once. One beside it may still turn out to be tapped, so
// Dragged plays its sound later.
void BlockPiece::Pressed() {
    if (mIsPlaced && Game()->TakesInput())
        Puzzle::PlaySound(Game()->PiecePick_clip);
}

void BlockPiece::Tapped() {
    if (!Game()->TakesInput())
        return;
    if (mIsPlaced)
        Puzzle::PlaySound(Game()->PieceDrop_clip);
    else
        Rotate();
}

void BlockPiece::Rotate() {
    Owner()->SetLocalAngle(Owner()->LocalAngle() + 90);
    Puzzle::PlaySound(Game()->PieceRotate_clip);
}

bool BlockPiece::Grip() {
    if (!Game()->TakesInput())
        return false;
    mDragSeconds = 0;
    mIsMoved = true;
    mSlots.Lift();
    SetPlaced(false);
    // SetPlaced has just given it the idle scale, so this has to come after it.
    Owner()->SetScale(Game()->_MagicPuzzleData->BorderPieceDragScale);
    RaiseOrder(_SpriteRenderer, Game()->_MagicPuzzleData->BlockSortingOrder + 2);
    // Neighbours that were lit by this block lose their light as soon as it is lifted.
    Game()->EvaluateSymbols();
    return true;
}

// Narrows the place corner by corner, by each corner's offset from the block's origin. In an area
// from -5 to 5, a corner 1 to the right limits x to 4, and one 1 to the left limits it to -4.
Vec2 BlockPiece::Limit(Vec2 place) const {
    if (!Game()->MinBound || !Game()->MaxBound)
        return place;
    Vec2 min = PlaceOf(Game()->MinBound), max = PlaceOf(Game()->MaxBound);
    for (const Ref<Object>& corner : BoundPoints) {
        Vec2 reach = PlaceOf(corner) - Place();
        place = Clamped(place, {min - reach, max - reach});
    }
    return place;
}

void BlockPiece::Dragged() {
    float tapTime = Game()->_MagicPuzzleData->TapTime, before = mDragSeconds;
    mDragSeconds += World::Current().FrameTime();
    // True in just one frame of a drag, the one that crosses the limit: with a TapTime of 0.2, the
    // step from 0.19 to 0.21.
    if (!WasPlaced() && before < tapTime && mDragSeconds >= tapTime)
        Puzzle::PlaySound(Game()->PiecePick_clip);
}

// A forced end restores the slots and the state from before the drag, without a sound or a
// judgement. Otherwise the block either snaps to the grid or goes home, and a short drag that
// stayed away from the slots also turns it.
void BlockPiece::LetGo(bool forced) {
    if (forced) {
        mSlots.PutBack();
        SetPlaced(WasPlaced());
        return Game()->EvaluateSymbols();
    }
    RestoreOrder();
    const MagicPuzzleData& data = *Game()->_MagicPuzzleData;
    // Has to be worked out before CoversSlots and GoHome, since both change the slots that
    // WasPlaced looks at.
    bool isTap = !WasPlaced() && mDragSeconds < data.TapTime && !FirstInReach(Game()->BlockSlots, data.MaxSnapDistance);
    if (CoversSlots()) {
        Puzzle::PlaySound(Game()->PieceDrop_clip);
        return Game()->JudgeSoon();
    }
    GoHome();
    if (isTap)
        Rotate();
    else
        Puzzle::PlaySound(Game()->PieceDrop_clip);
}

bool BlockPiece::CoversSlots() {
    auto isNear = [reach = Game()->_MagicPuzzleData->MaxSnapDistance](const Ref<BlockSlot>& slot, const Ref<Object>& cell) {
        return Distance(slot->Owner()->BoardPosition(), cell->BoardPosition()) <= reach;
    };
    if (!mSlots.Cover(BlockPoints, Game()->BlockSlots, isNear))
        return false;
    SetPlaced(true);
    // The slots come in the order of BlockPoints, so the index of the centre point finds its slot.
    // SetUp makes sure that the centre is in that list.
    MoveCenterTo(mSlots.Places()[std::ranges::find(BlockPoints, CenterBlockPoint) - BlockPoints.begin()]->Owner());
    return true;
}

// ---- The board ----

bool MagicPuzzleManager::SetUp() {
    for (const Ref<BlockPiece>& block : BlockPieces) {
        if (std::ranges::count(block->BlockPoints, block->CenterBlockPoint) == 0)
            return WrongData("the CenterBlockPoint of block {} has to be one of its BlockPoints", block->Id);
        // GoHome uses the Id as an index without a check of its own.
        if (!AreIndexes({block->Id}, InitialBlockPositions.size()) || !InitialBlockPositions[block->Id])
            return WrongData("block {} needs one of the InitialBlockPositions", block->Id);
        std::erase(block->Symbols, nullptr);
        std::erase(block->BoundPoints, nullptr);
    }
    // Makes room for the fade at the end: a delay of 2 s and a fade of 1 s give 3 s, and FadeAway
    // starts fading after 2. It adds to the value, so it must run only once for a view.
    _MiniGameView->_AutoCloseDelay += FadeOutOnCompleteDuration;
    return true;
}

void MagicPuzzleManager::LayOut() {
    for (const Ref<BlockPiece>& block : BlockPieces)
        block->ResetBlock();
    // Comes after the loop, because a light depends on the state of other blocks too.
    EvaluateSymbols();
}

void MagicPuzzleManager::Opened() {
    Announce(Announce::HudOff);
    TweensOf(_MagicPuzzleMaterial).Kill(); // the board may close faster than it fades
    _MagicPuzzleMaterial->_Alpha = 0;
}

void MagicPuzzleManager::Ready() {
    mMusic.Loop(Bgm_clip);
    if (_FadeRoot && _root) {
        _FadeRoot->SetScale(m_UseCustomScale ? _CustomScale : _root->Scale());
        _FadeRoot->SetLocalPosition(_root->LocalPosition());
    }
    Schedule(FadeIn());
}

Routine MagicPuzzleManager::FadeIn() {
    Lock noInput = SceneInputOff();
    co_await Play(FadeTo(_MagicPuzzleMaterial, 1, FadeInDuration));
    Post(key_MiniGame_HudState, true);
}

void MagicPuzzleManager::EvaluateSymbols() const {
    for (const Ref<BlockPiece>& block : BlockPieces)
        for (const Ref<Symbol>& symbol : block->Symbols)
            symbol->UpdateLight(_MagicPuzzleData->SymbolContactFilter);
}

void MagicPuzzleManager::JudgeSoon() {
    // The default of 5 steps waits 0.1 s. The board is judged as it is then, so a block lifted in
    // the meantime counts as not placed.
    After(_MagicPuzzleData->WaitFixedUpdateFrames * 0.02, [this] {
        EvaluateSymbols();
        if (std::ranges::all_of(BlockPieces,
                                [](const auto& block) { return std::ranges::all_of(block->Symbols, &Symbol::IsActive); }))
            Completed();
    });
}

// Both lists need an entry for each block's Id, and the first has to hold valid indexes into
// BlockSlots.
void MagicPuzzleManager::ShowSolved() {
    for (const Ref<BlockPiece>& block : BlockPieces)
        block->PlaceBlock(BlockSlots.at(_MagicPuzzleData->FinalCentralSlot.at(block->Id)),
                          _MagicPuzzleData->FinalRotationDegree.at(block->Id));
}

void MagicPuzzleManager::Solved() {
    // Forced symbols may have counted without a partner and still be dark, so all are lit here.
    for (const Ref<BlockPiece>& block : BlockPieces)
        for (const Ref<Symbol>& symbol : block->Symbols)
            symbol->Image->SetActive(true);
    Schedule(FadeAway());
}

// It ends as the board closes.
Routine MagicPuzzleManager::FadeAway() {
    co_await Seconds(_MiniGameView->_AutoCloseDelay - FadeOutOnCompleteDuration);
    co_await Play(FadeTo(_MagicPuzzleMaterial, 0, FadeOutOnCompleteDuration));
    mMusic.StopAll();
}

// The scene plays this fade: the board's own clock may stand while it closes.
void MagicPuzzleManager::Closed() {
    // The music stops only when the fade is complete, so it lasts as long as the glow.
    if (Ref<GameScene> scene = GameScene::Instance())
        scene->Play(FadeTo(_MagicPuzzleMaterial, 0, FadeOutDuration, {.complete = [this] { mMusic.StopAll(); }}));
}

} // namespace com::quarrow::DQ::DQ_CH7_SC2_PZ3_Magic_Puzzle
