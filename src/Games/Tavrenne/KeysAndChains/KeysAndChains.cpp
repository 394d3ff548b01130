#include "KeysAndChains.h"

namespace com::quarrow::kh2::keypuzzle {

COMPONENT(SlotScript)
COMPONENT(KeyScript)
COMPONENT(labelScript)
COMPONENT(ChainScript)
COMPONENT(KeyPuzzleManager)

// ---- A slot ----

bool SlotScript::IsRight() const { return mKey && mKey->KeyID == SlotID; }

void SlotScript::Take(const Ref<KeyScript>& key) {
    mKey = key;
    Show(Mark::None);
    Display()->SetActive(key);
    if (key)
        Display()->Get<SpriteRenderer>()->_Sprite = key->FinalSprite;
}

void SlotScript::Show(Mark mark) const {
    Display()->Child(0)->SetActive(mark == Mark::Right);
    Display()->Child(1)->SetActive(mark == Mark::Wrong);
}

void SlotScript::Finish(Ref<Sprite> finalLook, bool skipped) const {
    Show(Mark::None);
    Display()->SetActive(true);
    Display()->Get<SpriteRenderer>()->_Sprite = finalLook;
    Owner()->Child(1)->SetActive(!skipped);
    Owner()->Child(2)->SetActive(skipped);
}

// ---- A key ----

void KeyScript::HangUp() {
    Owner()->SetActive(true);
    Vec2 ring = Owner()->Child(0)->BoardPosition() - Owner()->BoardPosition();
    Owner()->SetBoardPosition(Game()->hangPosition->BoardPosition() - ring);
    Get<SpriteRenderer>()->_Sprite = OriginalSprite;
    Get<SpriteRenderer>()->_Color = Color();
}

void KeyScript::OnPointerDown(PointerEvent& event) {
    isDragged = Game()->TakesInput();
    if (!isDragged)
        return;
    Puzzle::PlaySound(Game()->KeySlide);
    auto slot = std::ranges::find(Game()->_KeySlots, Ref<KeyScript>(this), &SlotScript::PlacedKey);
    mTakenFrom = slot != Game()->_KeySlots.end() ? *slot : nullptr;
    if (mTakenFrom)
        mTakenFrom->Release();
    Owner()->SetScale(1.2f);
    Get<SpriteRenderer>()->_Sprite = FinalSprite;
    Get<SpriteRenderer>()->_Color = Color();
    Follow(event);
}

// It is seen beside the finger.
void KeyScript::Follow(const PointerEvent& event) {
    if (isDragged)
        Owner()->SetBoardPosition(Clamped(event.board + Vec2(2, 0), {{xmin->BoardPosition().x, ymin->BoardPosition().y},
                                                                     {xmax->BoardPosition().x, ymax->BoardPosition().y}}));
}

void KeyScript::OnPointerUp(PointerEvent& event) {
    if (!std::exchange(isDragged, false))
        return;
    Owner()->SetScale(1);
    Ref<SlotScript> slot = event.forced ? mTakenFrom : SlotBelow();
    if (slot && !slot->PlacedKey())
        PutInto(slot);
    else
        HangUp();
    if (event.forced)
        return;
    Puzzle::PlaySound(Game()->KeyPlacing);
    if (slot && slot->PlacedKey() == this)
        Game()->KeyPlaced();
}

Ref<SlotScript> KeyScript::SlotBelow() const {
    std::vector<Ref<SlotScript>> slots = Touching<SlotScript>(*Get<Collider>());
    auto nearest = std::ranges::min_element(
        slots, {}, [this](const auto& slot) { return Distance(slot->Owner()->BoardPosition(), Owner()->BoardPosition()); });
    return nearest != slots.end() ? *nearest : nullptr;
}

// The slot shows it. The key itself lies there unseen, so that it can be taken again.
void KeyScript::PutInto(const Ref<SlotScript>& slot) {
    slot->Take(this);
    Owner()->SetBoardPosition(slot->Display()->BoardPosition());
    Get<SpriteRenderer>()->_Color = Color().WithAlpha(0);
}

// ---- A chain ----

void ChainScript::ShowChosen(Choice choice) {
    Owner()->SetScale(choice == Choice::First ? mOwnScale + Vec2(0.3f, 0.3f) : mOwnScale);
    Get<SpriteRenderer>()->_Order = choice == Choice::None ? 2 : 6;
    Game()->HideClose(choice != Choice::None);
    SwapPiece::ShowChosen(choice);
}

bool ChainScript::IsRight() const {
    return std::ranges::any_of(CollidersInBox(Get<Collider>()->Bounds().Centre(), {2, 2}), [this](const Ref<Collider>& collider) {
        Ref<labelScript> label = collider->Get<labelScript>();
        return label && label->LabelID == ChainID;
    });
}

// ---- The board ----

bool KeyPuzzleManager::SetUp() {
    size_t count = _KeySlots.size();
    if (_Keys.size() != count || _Chains.size() != count || FinalSprite2.size() != count)
        return WrongData("it needs as many _Keys, _Chains and FinalSprite2 as _KeySlots");
    for (size_t i = 0; i < count; i++)
        if (_KeySlots[i]->Owner()->Children().size() < 3 || _KeySlots[i]->Display()->Children().size() < 2 ||
            _Keys[i]->Owner()->Children().empty())
            return WrongData("slot {} needs 3 children, the first of them 2, and its key needs 1", i);
    for (int place = 0; const Ref<ChainScript>& chain : _Chains)
        mSwaps.Add(chain, place++);
    return mSwaps.SetUp(
        this, {.picking = {.on = PairPicker::On::Down, .again = PairPicker::Again::Pairs}, .glide = 0.5f, .dropSound = KeySwap});
}

void KeyPuzzleManager::LayOut() {
    for (size_t i = 0; i < _KeySlots.size(); i++) {
        const SlotScript& slot = *_KeySlots[i];
        _KeySlots[i]->Release();
        slot.Get<Collider>()->SetEnabled(true);
        slot.Owner()->Child(1)->SetActive(false);
        slot.Owner()->Child(2)->SetActive(false);
        _Keys[i]->HangUp();
        _Keys[i]->Get<Collider>()->SetEnabled(i == 0);
        _Chains[i]->Get<Collider>()->SetEnabled(false);
    }
    _Labels->SetActive(false);
    mSwaps.LayOut();
}

void KeyPuzzleManager::KeyPlaced() {
    size_t placed = std::ranges::count_if(_KeySlots, &SlotScript::PlacedKey);
    if (placed < _Keys.size())
        _Keys[placed]->Get<Collider>()->SetEnabled(true);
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
    for (const Ref<SlotScript>& slot : _KeySlots) {
        slot->Show(SlotScript::Mark::None);
        if (slot->IsRight())
            continue;
        slot->PlacedKey()->HangUp();
        slot->Release();
    }
}

void KeyPuzzleManager::BeginChains() {
    Finish(false);
    for (size_t i = 0; i < _KeySlots.size(); i++) {
        _KeySlots[i]->Get<Collider>()->SetEnabled(false);
        _Chains[i]->Get<Collider>()->SetEnabled(true);
    }
    if (mSwaps.AllRight())
        Completed();
}

void KeyPuzzleManager::Finish(bool skipped) {
    for (size_t i = 0; i < _KeySlots.size(); i++) {
        _KeySlots[i]->Finish(FinalSprite2[i], skipped);
        _Keys[i]->Owner()->SetActive(false);
    }
    _Labels->SetActive(true);
}

void KeyPuzzleManager::ShowSolved() {
    mSwaps.Unchoose();
    Finish(true);
}

void KeyPuzzleManager::HideClose(bool hidden) {
    if (hidden)
        mNoClose = Hide(Buttons::Close);
    else
        mNoClose = Lock();
}

} // namespace com::quarrow::kh2::keypuzzle
