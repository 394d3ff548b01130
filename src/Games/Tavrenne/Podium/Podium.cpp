/*
 * Turns taps into routines that run on the manager: an arrow steps mSetting round its six values
 * and looks up the two places pointed at, and the pointer swaps the currentID of the animals on
 * these places. mSetting and mPointedAt change together, in LayOut, ShowReset and TurnPointer
 * alike. ShowGlow reads mPointedAt, so the old glow is hidden before a turn and the new one lit
 * after it.
 */
#include "Podium.h"

namespace com::quarrow::kh2::KH2_CH7_SC3_PZ8_Podium_Puzzle {

COMPONENT(AnimalScript)
COMPONENT(pointerScript)
COMPONENT(RotateBTNScripts)
COMPONENT(Podium_PuzzleManager, CheckForfinalGlow, CheckSolution)

constexpr int cSettings = 6;

void AnimalScript::ShowFinal(Ref<Sprite> picture) {
    SetShown(Owner()->Child(0), false);
    SetShown(Owner()->Child(1), true);
    SetPicture(Get<SpriteRenderer>(), picture);
}

void pointerScript::OnPointerDown(PointerEvent&) {
    // A tap that comes while no input is taken is dropped, not kept for later.
    if (Game()->TakesInput())
        Game()->Schedule(Game()->SwapAlternate());
}

void RotateBTNScripts::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Schedule(Game()->TurnPointer(this));
}

bool Podium_PuzzleManager::SetUp() {
    if (!AreIndexes({count}, cSettings))
        return WrongData("count needs a setting from 0 to {}", cSettings - 1);
    // TurnPointer indexes StorePosition with a setting from 0 to 5 and has no check of its own, so
    // a shorter list is refused here.
    for (const Ref<RotateBTNScripts>& arrow : Owner()->GetAllBelow<RotateBTNScripts>())
        if (arrow->StorePosition.size() < cSettings)
            return WrongData("{} needs two places for each of the {} settings", arrow->Owner()->Name(), cSettings);
    std::ranges::transform(Animals, std::back_inserter(mStartPlaces), &AnimalScript::currentID);
    return true;
}

void Podium_PuzzleManager::LayOut() {
    for (int i = 0; const Ref<AnimalScript>& animal : Animals)
        animal->currentID = mStartPlaces[i++];
    mSetting = count;
    mPointedAt = {Pointer->Animal1, Pointer->Animal2};
}

void Podium_PuzzleManager::ShowReset() {
    for (const Ref<AnimalScript>& animal : Animals)
        animal->currentID = animal->initialID;
    // Setting 5, the places 1 and 6 and the angle 0 belong together: by default CorrectAngles[5]
    // is 0.
    mSetting = cSettings - 1;
    mPointedAt = {1, 6};
    Pointer->Owner()->SetLocalAngle(0);
    ShowAll(FinalGlow, false);
    ShowAll(Glow, false);
    ShowGlow(true);
}

// All go back to where they stood, and take the pictures of those that belong there.
void Podium_PuzzleManager::ShowSolved() {
    RestoreLook();
    ShowReset();
    // ShowReset has just lit the two places pointed at, and the solved board shows none.
    ShowAll(Glow, false);
    for (int i = 0; const Ref<AnimalScript>& animal : Animals)
        animal->ShowFinal(FinalObject.at(i++));
}

void Podium_PuzzleManager::ShowGlow(bool shown) {
    for (int place : {mPointedAt.Pos1, mPointedAt.Pos2})
        SetShown(EntryOf(Glow, place), shown);
}

Routine Podium_PuzzleManager::TurnPointer(Ref<RotateBTNScripts> arrow) {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(ArrowButton);
    arrow->ShowPressed(true);
    ShowGlow(false);
    // Adding 5 steps back by one without going below zero: the left arrow takes 0 to (0 + 5) % 6 =
    // 5, and the right one takes 5 to 6 % 6 = 0.
    mSetting = (mSetting + (arrow->isRightArrow ? 1 : cSettings - 1)) % cSettings;
    mPointedAt = arrow->StorePosition[mSetting];
    const int angle = CorrectAngles[mSetting];
    Pointer->Owner()->SetLocalAngle(arrow->isRightArrow ? angle : std::abs(angle));
    ShowGlow(true);
    co_await Seconds(0.2);
    arrow->ShowPressed(false);
}

Routine Podium_PuzzleManager::SwapAlternate() {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(RotationButton);
    Ref<SpriteRenderer> picture = Pointer->Picture();
    SetDrawn(picture, false);
    co_await Seconds(0.3);

    After(1, [picture] { SetDrawn(picture, true); });
    ShowGlow(false);
    std::vector<Ref<AnimalScript>> pair;
    std::ranges::copy_if(Animals, std::back_inserter(pair), [this](const Ref<AnimalScript>& animal) {
        return animal->currentID == mPointedAt.Pos1 || animal->currentID == mPointedAt.Pos2;
    });
    if (pair.size() == 2) { // it may also point at an empty place
        Play(BoardMoveTo(pair[0]->Owner(), pair[1]->Owner()->BoardPosition(), 1));
        // Both moves run at once, and the awaited one is the longer, 1.1 seconds against 1, so
        // both animals have arrived before their numbers change places.
        co_await Play(BoardMoveTo(pair[1]->Owner(), pair[0]->Owner()->BoardPosition(), 1.1f));
        std::swap(pair[0]->currentID, pair[1]->currentID);
    }
    CheckForfinalGlow();
    CheckSolution();
    ShowGlow(true);
    PlaySound(AnimalExchangeSound);
}

void Podium_PuzzleManager::CheckForfinalGlow() {
    // An animal that was swapped away from its home loses its glow again.
    for (size_t i = 0; i < FinalGlow.size() && i < Animals.size(); i++)
        SetShown(FinalGlow[i], Animals[i]->IsHome());
}

void Podium_PuzzleManager::CheckSolution() {
    if (std::ranges::all_of(Animals, &AnimalScript::IsHome))
        Completed();
}

} // namespace com::quarrow::kh2::KH2_CH7_SC3_PZ8_Podium_Puzzle
