/*
 * Plays the closing of the jaws and the scrolling of the symbols in their slots. A swap button
 * makes its slot step and scroll; the Move button runs TeethDrop, which shuts the teeth, judges
 * them, opens the right ones and sends the stick on through MoveStick. Slots, teeth and button
 * lights share one index, with the upper teeth at 0 to 3 and their lower partners four further on.
 * SetUp checks the list sizes that this indexing relies on.
 */
#include "StoneJaws.h"

namespace com::quarrow::KH2::CH8::Teeth_Puzzle {

COMPONENT(SwapSlot)
COMPONENT(SwapBtn)
COMPONENT(TeethManager)
COMPONENT(TeethPuzzleManager)

static constexpr size_t cPairs = 4, cTeeth = 2 * cPairs;
static constexpr float cOpen = 1.2f; // how far from the middle a tooth stands

// ---- A slot ----

void SwapSlot::ShowFace() {
    // While the puzzle is opening, the symbol is only switched on. Later calls also hide the
    // others and centre this one, which clears up after a scroll.
    if (Game()->IsOpening())
        return symList[Face()]->SetActive(true);
    ShowOnly(symList, Face());
    symList[Face()]->SetLocalPosition({0, 0});
}

Routine SwapSlot::SwitchSlots(int steps) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    // The old symbol must be fetched before Step changes the face, or Scroll would get the same
    // object twice.
    Ref<Object> out = symList[Face()];
    Step(steps);
    co_await Scroll(out, steps > 0);
}

Routine SwapSlot::ResetSlot() {
    Ref<Object> out = symList[Face()];
    // Steps by the difference: from face 3 to a start at 1 that is -2. A slot that already shows
    // its start symbol doesn't scroll.
    Step(initalIndex - Face());
    if (symList[Face()] != out)
        co_await Scroll(out, true);
}

Routine SwapSlot::Scroll(Ref<Object> out, bool upwards) {
    constexpr float below = -1.75f, above = 1.8f, scrollDuration = 0.2f;
    Ref<Object> in = symList[Face()];
    // The new symbol is placed outside before it is switched on, so it doesn't flash up at an old
    // position. Upwards, it comes from -1.75 to 0 while the old one leaves for 1.8.
    in->SetLocalPosition({0, upwards ? below : above});
    in->SetActive(true);
    Play(LocalMoveYTo(out, upwards ? above : below, scrollDuration));
    co_await Play(LocalMoveYTo(in, 0, scrollDuration));
    ShowFace();
}

// ---- A button ----

void SwapBtn::OnPointerDown(PointerEvent&) { SetShown(btnPressedState, Game()->TakesInput()); }

void SwapBtn::OnPointerUp(PointerEvent& event) {
    SetShown(btnPressedState, false);
    // A forced release only lifts the button and triggers nothing.
    if (event.forced || !Game()->TakesInput())
        return;
    Ref<TeethManager> teeth = Game()->teeth;
    teeth->PlaySound(Sounds::Stone);
    if (btntype == Btntype::Move)
        teeth->Schedule(teeth->TeethDrop());
    else
        teeth->SwapSymbol(buttonIndex);
}

// ---- The jaws ----

void TeethManager::PlaySound(Sounds sound) const {
    Puzzle::PlaySound(std::array{m_stoneSound, m_teethSound, m_stickSound}[static_cast<int>(sound)]);
}

bool TeethManager::IsComplete() const {
    auto scrollsATooth = [](const Ref<SwapBtn>& button) {
        return button->btntype == SwapBtn::Btntype::Move || AreIndexes({button->buttonIndex}, cTeeth);
    };
    // MoveStick needs six stops: the rest position, one before each of the four pairs, and one
    // past them. Button indexes are tested because SwapSymbol uses them on slotList unchecked.
    return slotList.size() >= cTeeth && teethList.size() >= cTeeth && stickPosList.size() >= cPairs + 2 &&
           std::ranges::all_of(Owner()->Board()->GetAllBelow<SwapBtn>(), scrollsATooth);
}

void TeethManager::ResetGame() {
    stick->SetLocalPosition(stickPosList.front()->LocalPosition());
    for (size_t tooth = 0; tooth < cTeeth; tooth++) {
        ShowMatch(tooth, false);
        Open(tooth, 0);
    }
}

void TeethManager::Skip() {
    for (size_t tooth = 0; tooth < cTeeth; tooth++) {
        ShowMatch(tooth, true);
        Open(tooth, cMoveSeconds);
    }
    Play(LocalMoveXTo(stick, stickPosList.back()->LocalPosition().x, 0.8f));
}

// Neighbours scroll in opposite directions.
void TeethManager::SwapSymbol(int slot) { slotList[slot]->Schedule(slotList[slot]->SwitchSlots(slot % 2 == 0 ? 1 : -1)); }

Routine TeethManager::TeethDrop() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    for (const Ref<Object>& tooth : teethList | std::views::take(cTeeth))
        Play(LocalMoveYTo(tooth, 0, cMoveSeconds));
    co_await Seconds(0.1);
    std::vector<size_t> right, wrong;
    for (size_t tooth = 0; tooth < cTeeth; tooth++)
        (slotList[tooth]->IsRight() ? right : wrong).push_back(tooth);
    for (size_t tooth : right)
        ShowMatch(tooth, true);
    PlaySound(Sounds::Teeth);
    if (!right.empty())
        co_await Seconds(0.8);
    for (size_t tooth : right) {
        ShowMatch(tooth, false);
        Open(tooth, cMoveSeconds);
    }
    // The wrong teeth stay shut until the stick has run against them and returned. If all pairs
    // are whole, there are no wrong ones left to open.
    co_await MoveStick();
    for (size_t tooth : wrong)
        Open(tooth, cMoveSeconds);
}

Routine TeethManager::MoveStick() {
    co_await Seconds(0.6);
    size_t stop = 1; // before the first pair that isn't whole
    // Slots 0 and 4 form the first pair. If two pairs are whole and the third isn't, stop ends at
    // 3, the place before the third pair, and the slide takes 0.32 seconds.
    while (stop <= cPairs && slotList[stop - 1]->IsRight() && slotList[stop - 1 + cPairs]->IsRight())
        stop++;
    PlaySound(Sounds::StickSliding);
    TweenTicket slide =
        Play(LocalMoveXTo(stick, stickPosList[stop]->LocalPosition().x, 0.08f * (stop + 1), {.ease = Ease::Linear}));
    // Stop 5 lies past the last pair. The puzzle completes while the stick still slides, and the
    // recoil and return are left out.
    if (stop > cPairs) {
        Game()->Completed();
        co_return;
    }
    co_await slide;
    co_await Play(PunchAngle(stick, 4, 0.8f, {.back = 0.8f}));
    co_await Play(LocalMoveXTo(stick, stickPosList.front()->LocalPosition().x, 0.8f));
}

void TeethManager::ShowMatch(size_t tooth, bool shown) {
    SetShown(teethList[tooth]->Child(0), shown);
    // The list of buttons may be shorter than the teeth or have gaps, so a light there is
    // optional.
    if (tooth < btnsList.size() && btnsList[tooth])
        SetShown(btnsList[tooth]->glowState, shown);
}

void TeethManager::Open(size_t tooth, float seconds) {
    // Upper teeth open to 1.2 and lower ones to -1.2; both close at 0.
    Play(LocalMoveYTo(teethList[tooth], tooth < cPairs ? cOpen : -cOpen, seconds));
}

// ---- The entry ----

bool TeethPuzzleManager::SetUp() {
    teeth = FindOnBoard<TeethManager>(*Owner());
    if (!teeth || !teeth->IsComplete())
        return WrongData("needs a TeethManager with six stickPosList, and eight teeth with their slots and buttons");
    for (const Ref<SwapSlot>& slot : teeth->slotList | std::views::take(cTeeth)) {
        if (!AreIndexes({slot->initalIndex}, slot->symList.size()))
            return WrongData("the initalIndex of {} is none of its symList", slot->Who());
        Add(slot, {.count = static_cast<int>(slot->symList.size()), .start = slot->initalIndex, .target = slot->correntIndex});
    }
    return NeedsAllRight();
}

void TeethPuzzleManager::LayOut() {
    // On opening, the symbols are set without a scroll. A later reset also puts back the stick and
    // teeth, and lets all eight slots scroll at the same time.
    if (IsOpening())
        return PutAtStart();
    teeth->ResetGame();
    for (const Ref<SwapSlot>& slot : teeth->slotList | std::views::take(cTeeth))
        slot->Schedule(slot->ResetSlot());
}

void TeethPuzzleManager::ShowSolved() {
    PutAtTarget();
    teeth->Skip();
}

} // namespace com::quarrow::KH2::CH8::Teeth_Puzzle
