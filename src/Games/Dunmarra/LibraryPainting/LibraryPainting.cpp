/*
 * Lets the player fill papers with a brush and a mix of colours. Taps on brushes and pots change
 * mBrush and mMix, and a tap on a paper compares both with what it needs. The glows are part of
 * the state: a pot's glow tells whether its count is in mMix, so the two have to change together.
 * Each filled paper raises mColoredPapers, and the last one completes the game.
 */
#include "LibraryPainting.h"
#include "Games/Mechanics/Searching.h"

namespace com::quarrow::Dunmarra::CH5::SC3::PZ10_Library_painting_puzzle {

COMPONENT(InteractableItem)
COMPONENT(LibraryPaintingPuzzleManager)
COMPONENT(PaintingManager, ResetGame, SkipGame)

void InteractableItem::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    switch (type) {
    case InteractableType::Brush: return Game()->TapBrush(*this);
    case InteractableType::Color: return Game()->TapColor(*this);
    case InteractableType::Paper: return Game()->TapPaper(this);
    }
}

bool LibraryPaintingPuzzleManager::SetUp() {
    mBoard = FindOnBoard<PaintingManager>(*Owner());
    if (!mBoard)
        return WrongData("the board needs a PaintingManager");
    // CheckCondition waits for as many filled papers as the list holds, so an inactive one would
    // keep the game from ending.
    std::erase_if(mBoard->papers, [](const Ref<InteractableItem>& paper) { return !paper->Owner()->IsActive(); });
    return true;
}

void LibraryPaintingPuzzleManager::LayOut() { mBoard->LayOut(); }
void LibraryPaintingPuzzleManager::ShowReset() { mBoard->OnBrush(BrushType::None); }
void LibraryPaintingPuzzleManager::ShowSolved() { mBoard->ShowSolved(); }

void PaintingManager::LayOut() {
    mBrush = brushType;
    mMix = mColoredPapers = 0;
}

void PaintingManager::ShowSolved() {
    OnBrush(BrushType::None);
    SetShown(finalPainting, true);
}

// A fresh brush is clean: the mix begins anew.
void PaintingManager::OnBrush(BrushType brush) {
    // The mix and the glows of the pots are cleared together; a pot left glowing would subtract
    // its count at the next tap.
    mMix = 0;
    mBrush = brush;
    for (const Ref<InteractableItem>& pot : colors)
        if (pot)
            SetShown(pot->glow, false);
    for (const Ref<InteractableItem>& each : brushes)
        if (each)
            SetShown(each->glow, each->brushType == brush && brush != BrushType::None);
}

void PaintingManager::TapBrush(const InteractableItem& brush) {
    if (!brush.glow)
        return;
    // The glow is read before it changes: a tap on the chosen brush puts it down, which also
    // empties the mix.
    bool isChosen = !brush.glow->IsActiveSelf();
    brush.glow->SetActive(isChosen);
    if (isChosen)
        Puzzle::PlaySound(m_brushSound);
    OnBrush(isChosen ? brush.brushType : BrushType::None);
}

void PaintingManager::TapColor(const InteractableItem& pot) {
    if (mBrush == BrushType::None || !pot.glow)
        return;
    bool isAdded = !pot.glow->IsActiveSelf();
    pot.glow->SetActive(isAdded);
    if (isAdded)
        Puzzle::PlaySound(m_colorSound);
    // Pots of 1 and 4 make 5, and a second tap on the 1 leaves 4. Only the sum counts, not which
    // pots gave it.
    mMix += isAdded ? pot.m_colorCount : -pot.m_colorCount;
}

void PaintingManager::TapPaper(Ref<InteractableItem> paper) {
    // A wrong try leaves brush and mix as they are, so the player can correct them.
    if (mBrush == paper->requiredBrushType && mMix == paper->m_requiredCount)
        Game()->Schedule(FillPaper(paper));
    else
        Game()->Schedule(StatusAnim(wrongSprite, paper->Owner()->LocalPosition()));
}

Routine PaintingManager::StatusAnim(Ref<SpriteRenderer> mark, Vec2 place) {
    // Held until the mark is gone, so that no other tap is judged meanwhile.
    Puzzle::Lock busy = Game()->Busy();
    if (mark)
        mark->Owner()->SetLocalPosition(place);
    co_await ShowMark(Game(), mark, {.in = 0.5f, .stays = 0.5f, .out = 0.5f});
}

Routine PaintingManager::FillPaper(Ref<InteractableItem> paper) {
    Puzzle::PlaySound(m_colorFillSound);
    Game()->Schedule(StatusAnim(correctSprite, paper->Owner()->LocalPosition()));
    Puzzle::Lock noClose = Game()->Hide(Buttons::Close);
    for (const Ref<SpriteRenderer>& picture : paper->Owner()->GetAllBelow<SpriteRenderer>())
        if (picture->Owner() == paper->Owner() || picture->_Color.a == 0) // its colour, and not a shadow
            Play(FadeTo(picture, 1, 0.5f));
    // A filled paper must not be tapped again, or it would be counted twice.
    for (const Ref<Collider>& area : paper->Owner()->GetAllBelow<Collider>())
        area->SetEnabled(false);
    OnBrush(BrushType::None);
    mColoredPapers++;
    CheckCondition();
    // Keeps the close button hidden for as long as the colours take to fade in.
    co_await Seconds(0.5);
}

void PaintingManager::CheckCondition() {
    if (mColoredPapers != std::ssize(papers))
        return;
    SetShown(finalPainting, true);
    Game()->Completed();
}

} // namespace com::quarrow::Dunmarra::CH5::SC3::PZ10_Library_painting_puzzle
