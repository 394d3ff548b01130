#include "Podium.h"

namespace com::quarrow::kh2::KH2_CH7_SC3_PZ8_Podium_Puzzle {

COMPONENT(AnimalScript)
COMPONENT(pointerScript)
COMPONENT(RotateBTNScripts)
COMPONENT(Podium_PuzzleManager, CheckForfinalGlow, CheckSolution)

constexpr int cSettings = 6;

void AnimalScript::Created() {
    origin = Owner()->LocalPosition();
    mPicture = Get<SpriteRenderer>()->_Sprite;
}

void AnimalScript::Reset() {
    currentID = initialID;
    Owner()->SetLocalPosition(origin);
    Get<SpriteRenderer>()->_Sprite = mPicture;
    ShowChildren(false);
}

void AnimalScript::ShowFinal(Ref<Sprite> picture) {
    Get<SpriteRenderer>()->_Sprite = picture;
    ShowChildren(true);
}

void AnimalScript::ShowChildren(bool final) {
    Owner()->Child(0)->SetActive(!final);
    Owner()->Child(1)->SetActive(final);
}

void pointerScript::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Schedule(Game()->SwapAlternate());
}

void RotateBTNScripts::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Schedule(Game()->TurnPointer(this));
}

bool Podium_PuzzleManager::SetUp() {
    for (const Ref<AnimalScript>& animal : Animals)
        if (!animal->Get<SpriteRenderer>() || animal->Owner()->ChildCount() < 2)
            return WrongData("{} needs a picture and two children", animal->Owner()->Name());
    if (!AreIndexes({count}, cSettings))
        return WrongData("count needs a setting from 0 to {}", cSettings - 1);
    std::vector<Ex> pairs = {{Pointer->Animal1, Pointer->Animal2}};
    for (const Ref<RotateBTNScripts>& arrow : Owner()->GetAllBelow<RotateBTNScripts>(true)) {
        if (arrow->StorePosition.size() != cSettings)
            return WrongData("{} needs two places for each of the {} settings", arrow->Owner()->Name(), cSettings);
        pairs.insert(pairs.end(), arrow->StorePosition.begin(), arrow->StorePosition.end());
    }
    for (Ex pair : pairs)
        for (int place : {pair.Pos1, pair.Pos2})
            if (!AreIndexes({place}, Glow.size()) || std::ranges::count(Animals, place, &AnimalScript::initialID) != 1)
                return WrongData("the pointer needs a Glow and an animal on place {}", place);
    return FinalObject.size() >= Animals.size() || WrongData("FinalObject needs a picture for each animal");
}

void Podium_PuzzleManager::LayOut() {
    std::ranges::for_each(Animals, &AnimalScript::Reset);
    for (const std::vector<Ref<Object>>* glows : {&Glow, &FinalGlow})
        ShowAll(*glows, false);
    Pointer->Get<SpriteRenderer>()->SetEnabled(true);
    for (const Ref<RotateBTNScripts>& arrow : Owner()->GetAllBelow<RotateBTNScripts>(true))
        arrow->ShowPressed(false);
    Turn(count, {Pointer->Animal1, Pointer->Animal2});
}

// All stay where they stand, and take the pictures of those that belong there.
void Podium_PuzzleManager::ShowSolved() {
    LayOut();
    ShowGlow(false);
    for (int i = 0; const Ref<AnimalScript>& animal : Animals)
        animal->ShowFinal(FinalObject[i++]);
}

void Podium_PuzzleManager::Turn(int setting, Ex places) {
    mSetting = setting;
    Pointer->Owner()->SetLocalAngle(std::abs(CorrectAngles[setting]));
    mPointedAt = places;
    ShowGlow(true);
}

void Podium_PuzzleManager::ShowGlow(bool shown) {
    for (int place : {mPointedAt.Pos1, mPointedAt.Pos2})
        SetShown(Glow[place], shown);
}

Routine Podium_PuzzleManager::TurnPointer(Ref<RotateBTNScripts> arrow) {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(ArrowButton);
    arrow->ShowPressed(true);
    ShowGlow(false);
    int next = (mSetting + (arrow->isRightArrow ? 1 : cSettings - 1)) % cSettings;
    Turn(next, arrow->StorePosition[next]);
    co_await Seconds(0.2);
    arrow->ShowPressed(false);
}

Ref<AnimalScript> Podium_PuzzleManager::AnimalOn(int place) const {
    return *std::ranges::find(Animals, place, &AnimalScript::currentID);
}

Routine Podium_PuzzleManager::SwapAlternate() {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(RotationButton);
    Ref<SpriteRenderer> picture = Pointer->Get<SpriteRenderer>();
    picture->SetEnabled(false);
    co_await Seconds(0.3);

    After(1, [picture] { picture->SetEnabled(true); });
    ShowGlow(false);
    Ref<AnimalScript> first = AnimalOn(mPointedAt.Pos1), second = AnimalOn(mPointedAt.Pos2);
    Play(BoardMoveTo(first->Owner(), second->Owner()->BoardPosition(), 1));
    co_await Play(BoardMoveTo(second->Owner(), first->Owner()->BoardPosition(), 1.1f));

    std::swap(first->currentID, second->currentID);
    CheckForfinalGlow();
    CheckSolution();
    ShowGlow(true);
    PlaySound(AnimalExchangeSound);
}

void Podium_PuzzleManager::CheckForfinalGlow() {
    for (size_t i = 0; i < FinalGlow.size() && i < Animals.size(); i++)
        SetShown(FinalGlow[i], Animals[i]->IsHome());
}

void Podium_PuzzleManager::CheckSolution() {
    if (std::ranges::all_of(Animals, &AnimalScript::IsHome))
        Completed();
}

} // namespace com::quarrow::kh2::KH2_CH7_SC3_PZ8_Podium_Puzzle
