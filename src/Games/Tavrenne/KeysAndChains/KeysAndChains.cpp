/*
 * Runs a puzzle in two parts: keys are dragged into slots, then chains are swapped until they hang
 * over the right labels. A key dropped into a free slot calls KeyPlaced, which enables the next
 * key or, once all slots are filled, schedules Check. Check sends wrong keys back, or calls
 * BeginChains when all are right. From then on mSwaps moves the chains and Judge decides on
 * completion. Slots, keys and chains share their indexes, so SetUp demands at least as many keys
 * and chains as slots.
 */
#include "KeysAndChains.h"

namespace com::quarrow::kh2::keypuzzle {

COMPONENT(SlotScript)
COMPONENT(KeyScript)
COMPONENT(labelScript)
COMPONENT(ChainScript)
COMPONENT(KeyPuzzleManager)

// ---- A slot ----

bool SlotScript::IsRight() const { return mKey && mKey->KeyID == SlotID; }

// A null key empties the slot: the display is switched off and its sprite stays as it was.
void SlotScript::Take(const Ref<KeyScript>& key) {
    mKey = key;
    Show(Mark::None);
    Display()->SetActive(key);
    Display()->SetLocalPosition({});
    if (key)
        Display()->GetBelow<SpriteRenderer>(true)->_Sprite = key->FinalSprite;
}

void SlotScript::Show(Mark mark) const {
    SetShown(Display()->Child(0), mark == Mark::Right);
    SetShown(Display()->Child(1), mark == Mark::Wrong);
}

void SlotScript::Finish(Ref<Sprite> finalLook, bool skipped) const {
    Show(Mark::None);
    Display()->SetActive(true);
    Display()->GetBelow<SpriteRenderer>(true)->_Sprite = finalLook;
    SetTouchable(Display()->GetBelow<Collider>(true), false); // it may lie over a chain
    // Child 1 belongs to a board that was played to this point, child 2 to a skipped one.
    // ShowReset switches both off.
    SetShown(Owner()->Child(1), !skipped);
    SetShown(Owner()->Child(2), skipped);
}

// ---- A key ----

void KeyScript::HangUp() {
    // The first child, not the key's origin, has to land on hangPosition. With the key at (1, 1)
    // and the child at (1, 3), ring is (0, 2), so a hangPosition of (5, 5) puts the key at (5, 3).
    Vec2 ring = Owner()->Child(0)->BoardPosition() - Owner()->BoardPosition();
    Owner()->SetBoardPosition(Game()->hangPosition->BoardPosition() - ring);
}

void KeyScript::PutBack() {
    HangUp();
    Picture()->_Sprite = OriginalSprite;
    Picture()->_Color = Color();
}

void KeyScript::OnPointerDown(PointerEvent& event) {
    mIsDragged = Game()->TakesInput();
    if (!mIsDragged)
        return;
    Puzzle::PlaySound(Game()->KeySlide);
    // A key in a slot is still picked up by itself, so its slot has to be looked up and emptied
    // here. Otherwise the slot would count as taken when the key is dropped on it again.
    auto slot = std::ranges::find(Game()->_KeySlots, Ref<KeyScript>(this), &SlotScript::PlacedKey);
    mTakenFrom = slot != Game()->_KeySlots.end() ? *slot : nullptr;
    if (mTakenFrom)
        mTakenFrom->Release();
    Owner()->SetScale(1.2f);
    Picture()->_Sprite = FinalSprite;
    Picture()->_Color = Color();
    Follow(event);
}

// It is seen beside the finger.
void KeyScript::Follow(const PointerEvent& event) {
    if (!mIsDragged)
        return;
    Vec2 place = event.board + Vec2(2, 0);
    // The limits apply to the key's shifted place, not to the finger, and only if all four are
    // set.
    if (xmin && xmax && ymin && ymax)
        place = Clamped(place,
                        {{xmin->BoardPosition().x, ymin->BoardPosition().y}, {xmax->BoardPosition().x, ymax->BoardPosition().y}});
    Owner()->SetBoardPosition(place);
}

void KeyScript::OnPointerUp(PointerEvent& event) {
    // The flag is cleared at once, so a release without a drag that OnPointerDown accepted does
    // nothing.
    if (!std::exchange(mIsDragged, false))
        return;
    Owner()->SetScale(1);
    Owner()->SetLocalAngle(0);
    // A forced release puts the key back into the slot it came from, or hangs it up if there was
    // none. It returns before KeyPlaced, so it can't start a check.
    Ref<SlotScript> slot = event.forced ? mTakenFrom : SlotBelow();
    if (slot && !slot->PlacedKey())
        PutInto(slot);
    else
        PutBack();
    if (event.forced)
        return;
    Puzzle::PlaySound(Game()->KeyPlacing);
    if (slot && slot->PlacedKey() == this)
        Game()->KeyPlaced();
}

Ref<SlotScript> KeyScript::SlotBelow() const {
    // If the key touches several slots, the nearest counts even when it is taken, and the key then
    // goes back to its hook. With no slot touched the result is null.
    std::vector<Ref<SlotScript>> slots = Touching<SlotScript>(*Area());
    auto nearest = std::ranges::min_element(
        slots, {}, [this](const auto& slot) { return Distance(slot->Owner()->BoardPosition(), Owner()->BoardPosition()); });
    return nearest != slots.end() ? *nearest : nullptr;
}

// The slot shows it. The key itself lies there unseen, so that it can be taken again.
void KeyScript::PutInto(const Ref<SlotScript>& slot) {
    slot->Take(this);
    Owner()->SetBoardPosition(slot->Display()->BoardPosition());
    Picture()->_Color = Color().WithAlpha(0);
}

// ---- A chain ----

void ChainScript::ShowChosen(Choice choice) {
    Owner()->SetScale(choice == Choice::First ? mOwnScale + Vec2(0.3f, 0.3f) : mOwnScale);
    // A chain has order 2 at rest, 4 while it glides and 6 while chosen, which keeps a moving or
    // chosen one apart from those at rest.
    Picture()->_Order = choice == Choice::None ? 2 : 6;
    Game()->HideClose(choice != Choice::None);
    SwapPiece::ShowChosen(choice);
}

Routine ChainScript::GlideTo(Vec2 point, float seconds) {
    Puzzle::Lock noInput = Game()->SceneInputOff();
    Owner()->SetScale(mOwnScale);
    Picture()->_Order = 4;
    co_await SwapPiece::GlideTo(point, seconds);
}

bool ChainScript::HangsOver(const Ref<labelScript>& label) const {
    // The box is given in board units and scaled to the world: at a board scale of 0.5, area is
    // (1, 1).
    const Vec2 area = Vec2(2, 2) * Owner()->Board()->WorldScale().x;
    return std::ranges::any_of(CollidersInBox(Area()->Bounds().Centre(), area),
                               [&](const Ref<Collider>& collider) { return PieceOf(*collider)->Get<labelScript>() == label; });
}

// ---- The board ----

bool KeyPuzzleManager::SetUp() {
    size_t count = _KeySlots.size();
    if (_Keys.size() < count || _Chains.size() < count)
        return WrongData("it needs as many _Keys and _Chains as _KeySlots");
    for (size_t i = 0; i < count; i++)
        if (!_KeySlots[i]->Display() || !_Keys[i]->Owner()->Child(0))
            return WrongData("slot {} and its key need a child", i);
    for (int place = 0; const Ref<ChainScript>& chain : _Chains)
        mSwaps.Add(chain, place++);
    return mSwaps.SetUp(this, {.picking = {.on = PairPicker::On::Down, .again = PairPicker::Again::Pairs},
                               .glide = 0.5f,
                               .dropSound = KeySwap,
                               .judge = [this] { Judge(); }});
}

void KeyPuzzleManager::LayOut() {
    for (size_t i = 0; i < _KeySlots.size(); i++) {
        _KeySlots[i]->LayOut();
        _Keys[i]->HangUp();
    }
    mSwaps.LayOut();
}

void KeyPuzzleManager::ShowReset() {
    for (size_t i = 0; i < _KeySlots.size(); i++) {
        _KeySlots[i]->Release();
        SetShown(_KeySlots[i]->Owner()->Child(1), false);
        SetShown(_KeySlots[i]->Owner()->Child(2), false);
        // Only the first key can be taken at the start. KeyPlaced enables the others one by one.
        _Keys[i]->Area()->SetEnabled(i == 0);
    }
    SetShown(_Labels, false);
}

void KeyPuzzleManager::KeyPlaced() {
    // Keys are enabled in order, so the count is also the index of the next one: with two slots
    // filled, _Keys[2] is enabled. Moving a placed key to another slot gives the same count and
    // enables nothing new.
    size_t placed = std::ranges::count_if(_KeySlots, &SlotScript::PlacedKey);
    if (placed < _KeySlots.size())
        _Keys[placed]->Area()->SetEnabled(true);
    else
        Schedule(Check());
}

Routine KeyPuzzleManager::Check() {
    Lock busy = Busy(), noInput = SceneInputOff();
    for (const Ref<SlotScript>& slot : _KeySlots)
        slot->Show(slot->IsRight() ? SlotScript::Mark::Right : SlotScript::Mark::Wrong);
    co_await Seconds(1);
    if (std::ranges::all_of(_KeySlots, &SlotScript::IsRight)) {
        BeginChains();
        co_return;
    }
    // Right keys stay in their slots, so only the others have to be placed again before the next
    // check.
    for (const Ref<SlotScript>& slot : _KeySlots) {
        slot->Show(SlotScript::Mark::None);
        if (slot->IsRight())
            continue;
        // The key is hung up before Release, after which the slot no longer knows it.
        slot->PlacedKey()->PutBack();
        slot->Release();
    }
}

void KeyPuzzleManager::BeginChains() {
    Finish(false);
    for (size_t i = 0; i < _KeySlots.size(); i++) {
        _KeySlots[i]->Area()->SetEnabled(false);
        _Chains[i]->Area()->SetEnabled(true);
    }
    // Judge otherwise runs only through mSwaps, so chains that hang right from the start need this
    // call.
    Judge();
}

// A chain may hang there from the start, or have no label at all.
void KeyPuzzleManager::Judge() {
    auto isRight = [this](const Ref<labelScript>& label) {
        // One matching chain is enough for a label, and the search starts from the labels, so a
        // chain whose id no label has doesn't prevent the solution.
        return std::ranges::any_of(
            _Chains, [&](const Ref<ChainScript>& chain) { return chain->ChainID == label->LabelID && chain->HangsOver(label); });
    };
    if (std::ranges::all_of(Owner()->GetAllBelow<labelScript>(), isRight))
        Completed();
}

void KeyPuzzleManager::Finish(bool skipped) {
    for (size_t i = 0; i < _KeySlots.size(); i++) {
        _KeySlots[i]->Finish(EntryOf(FinalSprite2, i), skipped);
        _Keys[i]->Owner()->SetActive(false);
    }
    SetShown(_Labels, true);
}

void KeyPuzzleManager::ShowSolved() {
    // The choice is dropped first, so no chain is left picked on the solved board.
    mSwaps.Unchoose();
    Finish(true);
}

// The new value replaces the lock held before, so hiding nothing gives the close button back.
void KeyPuzzleManager::HideClose(bool hidden) { mNoClose = Hide(hidden ? Buttons::Close : Buttons::None); }

} // namespace com::quarrow::kh2::keypuzzle
