/*
 * Runs a puzzle in which three presses fill three layers and the finished drink is then judged. A
 * press goes from the button to CoffeePouringAnimation, which appends the ingredient to mLayers,
 * pours, and after the third layer awaits Serve. mLayers is at once the count of presses, the
 * index into layerOrder and the answer that Serve compares with the recipe. ShowReset and
 * ShowSolved set outright what the animations reach step by step, so a change to a movement has to
 * be matched there.
 */
#include "CoffeeMachine.h"

namespace com::quarrow::ch1::coffeemachinepuzzle {

COMPONENT(CoffeeMachineButton)
COMPONENT(CoffeeMachineManager, OpenCluePopup, OnResetPuzzle)

static constexpr size_t cLayers = 3;
static constexpr float cPowderNarrowing = 0.0334f; // how much of its x scale the powder loses with one espresso

// SetUp checks the results of this once, so the pouring code can use them without a test of its
// own.
static Ref<SpriteRenderer> LiquidOf(Ref<Object> part) { return part->Child(0) ? part->Child(0)->Get<SpriteRenderer>() : nullptr; }

void CoffeeMachineButton::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesAPress())
        return;
    Game()->PlaySound(Game()->ButtonClickSound);
    // Not awaited: the picture takes 1.8 seconds to fade out and back while the pour already runs.
    Play(Sequence().Append(FadeTo(Picture(), 0, 0.8f)).Append(FadeTo(Picture(), 1, 1)));
    Schedule(Game()->CoffeePouringAnimation(machineButtonType, ingridientColor));
}

CoffeeMachineManager::CoffeeMachineManager()
    : Puzzle({.id = "DQ_CH1_SC3_PZ7_Coffee_Machine_Puzzle", .completion = cButtonsBackBetween, .pausesUnder = cAnyCover}) {}

bool CoffeeMachineManager::SetUp() {
    // The recipe needs exactly three entries because Serve compares whole vectors. layerOrder may
    // be longer, but presses fill just its first three.
    if (machineButtonAnswerTypes.size() != cLayers || layerOrder.size() < cLayers)
        return WrongData("machineButtonAnswerTypes and layerOrder need three entries");
    if (!LiquidOf(coffeepouring) || !std::ranges::all_of(layerOrder | std::views::take(cLayers), &LiquidOf))
        return WrongData("coffeepouring and each of layerOrder need a picture as their first child");
    return true;
}

void CoffeeMachineManager::LayOut() {
    ResetCluePopup();
    mLayers.clear();
    mIsAnimating = false;
}

void CoffeeMachineManager::ShowReset() {
    StopTheMachine();
    Coffeepowder->SetScale(1);
    milkTank->SetScale({milkTank->Scale().x, 1});
    for (const Ref<Object>& layer : layerOrder)
        layer->SetScale(0);
    ShowChocolate(false, false, false);
    cupback->SetActive(true);
}

void CoffeeMachineManager::ShowSolved() {
    ResetCluePopup();
    StopTheMachine();
    // These are the levels after one espresso and two milk presses. With the default offsets the
    // powder ends at a height of 0.8 and the milk at 0.6, so a recipe with another mix needs other
    // figures here.
    Coffeepowder->SetScale({1 - cPowderNarrowing, 1 - ingridientCoffeePowderDecreaseoffset});
    milkTank->SetScale({milkTank->Scale().x, 1 - 2 * ingridientmilKDecreaseoffset});
    for (const Ref<Object>& layer : layerOrder)
        layer->SetScale(1);
    // The layers must belong to the cup before it is moved, or they would stay behind in the
    // machine.
    GiveLayersToTheCup();
    cuptoMove->SetLocalPosition(plate->LocalPosition());
    ShowChocolate(false, false, true);
}

// ---- What the player does ----

void CoffeeMachineManager::OpenCluePopup() {
    if (!mIsAnimating && cluePopup)
        mClue.Toggle(this, Clue());
}

ClueCard::Parts CoffeeMachineManager::Clue() const {
    return {.card = clueTriggerObject,
            .popup = cluePopup,
            .start = start,
            .target = target,
            .sound = _PopupTapSound,
            .hidesWhileOpen = Buttons::Both,
            .stopsSceneInput = true};
}

void CoffeeMachineManager::ResetCluePopup() {
    if (!cluePopup || !clueTriggerObject)
        return;
    mClue.Reset(Clue());
    if (start)
        clueTriggerObject->SetLocalPosition(start->LocalPosition());
}

// A failed drink leaves three entries in mLayers, so presses stay refused until LayOut clears
// them. The limit also keeps the index into layerOrder in range.
bool CoffeeMachineManager::TakesAPress() const { return TakesInput() && mLayers.size() < cLayers; }

Routine CoffeeMachineManager::CoffeePouringAnimation(MachineButtonType type, Color color) {
    // Held until the routine ends, and so through Serve as well, which is awaited below.
    Lock busy = Busy();
    // Picked before the push, so the first press gets layerOrder[0].
    Ref<Object> layer = layerOrder[mLayers.size()];
    mLayers.push_back(type);
    sounds.Play(pouringSound);
    UseUp(type);
    LiquidOf(coffeepouring)->_Color = LiquidOf(layer)->_Color = color;
    co_await Play(ScaleYTo(coffeepouring, LengthOfStream(*layer), 0.8f));
    Play(ScaleXTo(layer, 1, 0.65f));
    co_await Play(ScaleYTo(layer, 1, 1));
    coffeepouring->SetScale({coffeepouring->Scale().x, 0});
    if (mLayers.size() == cLayers)
        co_await Serve();
}

// The length as a y scale. For a layer at y 0 it can't be measured, and there is no stream.
float CoffeeMachineManager::LengthOfStream(const Object& layer) const {
    float y = layer.LocalPosition().y;
    // A stream at y 3 above a layer at y 1, with an offset of 1, gets the scale 3 / 1 - 1 = 2.
    return y == 0 ? 0 : coffeepouring->LocalPosition().y / y - offset;
}

void CoffeeMachineManager::UseUp(MachineButtonType type) {
    // The targets are reckoned from the present scale, so an earlier tween must be over by the
    // next press. It is: these last a second at most, the pour 1.8.
    if (type == MachineButtonType::ESPRESSO)
        Play(ScaleTo(Coffeepowder, Coffeepowder->Scale() - Vec2(cPowderNarrowing, ingridientCoffeePowderDecreaseoffset), 0.5f));
    else
        Play(ScaleYTo(milkTank, milkTank->Scale().y - ingridientmilKDecreaseoffset, 1));
}

Routine CoffeeMachineManager::Serve() {
    sounds.Play(coffeepreparedsound);
    ResetCluePopup();
    GiveLayersToTheCup();
    co_await Play(LocalMoveTo(cuptoMove, plate->LocalPosition(), 0.5f, {.delay = 0.5f}));
    sounds.Play(chocolatePowderpouringSound);
    // The shaker pours first, then the chocolate falls, then it lies on the drink, each half a
    // second after the last.
    for (int stage = 0; stage < 3; stage++) {
        co_await Seconds(0.5);
        ShowChocolate(true, stage >= 1, stage >= 2);
    }
    co_await Seconds(1);
    ShowChocolate(false, false, true);
    // Order counts too: the right ingredients in the wrong order fail.
    if (mLayers == machineButtonAnswerTypes)
        co_return Completed();
    SetShown(retryScreen, true);
    sounds.Play(failSound);
}

// ---- Looks ----

void CoffeeMachineManager::StopTheMachine() {
    SetShown(retryScreen, false);
    coffeepouring->SetScale({coffeepouring->Scale().x, 0});
    // A press that was broken off can leave its button half faded.
    for (const Ref<CoffeeMachineButton>& button : Owner()->GetAllBelow<CoffeeMachineButton>())
        button->Picture()->_Color.a = 1;
}

void CoffeeMachineManager::GiveLayersToTheCup() {
    mIsAnimating = true;
    cupback->SetActive(false);
    for (const Ref<Object>& layer : layerOrder)
        layer->SetParent(cuptoMove);
}

void CoffeeMachineManager::ShowChocolate(bool pours, bool falls, bool lies) {
    // The last entry is the shaker at rest, which is the opposite of the shaker pouring, so the
    // two don't show together. A shorter coffeepowder list just leaves out the later pictures.
    const bool shown[] = {pours, falls, lies, !pours};
    for (size_t i = 0; i < std::min(coffeepowder.size(), std::size(shown)); i++)
        SetShown(coffeepowder[i], shown[i]);
}

void CoffeeMachineManager::ShowDrink() {
    // The poured liquids give way to the ready-made pictures of the drink.
    for (const Ref<Object>& layer : layerOrder)
        SetDrawn(LiquidOf(layer), false);
    for (const Ref<SpriteRenderer>& picture : solutionRender | std::views::take(2))
        SetShown(picture, true);
}

} // namespace com::quarrow::ch1::coffeemachinepuzzle
