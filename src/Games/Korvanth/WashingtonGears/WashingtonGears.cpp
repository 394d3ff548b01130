/*
 * Lets the player drag gears onto pins and, once every pin is valid, turns the whole train.
 * Gear::LetGo sends a dropped gear to a pin, to the tray or back. Gear::mPin and Pin::GearId are
 * two sides of one link and have to change together. Each placing raises GEAR_PLACED, on which
 * GearBox checks its pins and schedules Complete; a skip schedules it without that check.
 */
#include "WashingtonGears.h"

#include "App/PlayerData/UserGameData.h"
#include "App/Screens/AspectRatio.h"

namespace com::quarrow::ozc::washingtongearpuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Pin)
COMPONENT(GearLabel)
COMPONENT(Gear)
COMPONENT(GearBox)

static constexpr const char* cBehrampur = "Behrampur-GearPuzzle";

PuzzleStateController::PuzzleStateController()
    : StateController(
          {.id = "Washington-Gearbasepuzzle", .nimbrelId = cBehrampur, .idOnlyIn = GameMode::KH, .skipCompletes = false},
          {.replay = {PuzzleState::INIT}, .skip = PuzzleState::SKIPPED}) {}

bool PuzzleStateController::SetUp() { return FindOnBoard<GearBox>(*Owner()) || WrongData("it needs a GearBox"); }

void PuzzleStateController::Opened() {
    if (float ratio = ScreenAspectRatio(); objectToScale && ratio >= 1.5f && ratio < 1.6f) {
        // Has to come before SetScale, as it needs the old scale. From 1 to 0.8, gearScale is
        // multiplied by 0.8, and the circle in IsBlocked shrinks with it.
        gearScale *= Ratio(scaleValue.x, objectToScale->Scale().x);
        objectToScale->SetScale(scaleValue);
    }
}

void PuzzleStateController::Skip() {
    if (CurrentState() != PuzzleState::SKIPPED)
        StateController::Skip();
}

void PuzzleStateController::Solved() {
    if (pId() == cBehrampur)
        UserGameData::TriggerChapterCompleteEvent();
}

// ---- A stack's label ----

void GearLabel::OnPuzzleStateChanged(PuzzleState state) {
    // Adds only the difference, whatever was counted before; the 1 is the label itself. With 4
    // children and a count of 1, it adds 2 and shows 3.
    if (state == PuzzleState::INIT || state == PuzzleState::RESET)
        Add(static_cast<int>(Owner()->Parent()->Children().size()) - 1 - mGearCount);
    else if (state == PuzzleState::SKIPPED)
        Add(-mGearCount);
}

void GearLabel::Add(int gears) {
    mGearCount += gears;
    Get<Label>()->_Text = std::to_string(mGearCount);
}

// ---- A gear ----

void Gear::ResetGear() {
    Owner()->SetLocalAngle(0);
    PutOn(Vec2());
}

bool Gear::Grip() {
    if (!Game()->TakesInput() || IsGliding())
        return false;
    RaiseOrder(Picture(), 10);
    return true;
}

void Gear::LetGo(bool forced) {
    if (forced)
        return;
    Ref<Pin> pin = PinBelow();
    if (pin && pin->gearHolderId == gearId)
        return PutInTray();
    if (pin && gearId >= pin->gearLimit && !IsBlocked(*pin))
        return PutOnPin(pin);
    // The gear keeps its mPin, so one that came from a pin still holds it.
    GlideTo(TakenFrom(), 0.2f);
    Puzzle::PlaySound(gearPlaced);
}

Ref<Pin> Gear::PinBelow() const {
    ColliderList below = CollidersAt(Owner()->Position(), {pinLayer});
    auto nearest = std::ranges::min_element(below, {}, [this](const auto& pin) { return Distance(Place(), PlaceOf(pin)); });
    return nearest != below.end() ? PieceOf(**nearest)->Get<Pin>() : nullptr;
}

// The dropped gear lies over the pin itself, so it doesn't count. With pinRadius 0.7, gearScale
// 0.8 and a world scale of 2, the radius is 1.12.
bool Gear::IsBlocked(const Pin& pin) const {
    const float reach = pinRadius * Game()->gearScale * Owner()->Board()->WorldScale().x;
    return std::ranges::any_of(CollidersInCircle(pin.Owner()->Position(), reach), [this](const Ref<Collider>& collider) {
        Ref<Object> piece = PieceOf(*collider);
        return piece->Get<Gear>() && piece != Owner();
    });
}

void Gear::PutOnPin(const Ref<Pin>& pin) {
    PutOn(pin);
    RestoreOrder();
    // LeavePin has to run before the new link is written, or a gear dropped on its own pin would
    // leave GearId at -1. Only a gear from the tray lowers the count, not one that changes pins.
    if (!LeavePin() && gearLabel)
        gearLabel->Add(-1);
    mPin = pin;
    pin->GearId = gearId;
    Puzzle::PlaySound(gearPlaced);
    Game()->Raise(PuzzleState::GEAR_PLACED);
}

void Gear::PutInTray() {
    PutOn(Vec2());
    RestoreOrder();
    if (LeavePin() && gearLabel)
        gearLabel->Add(1);
    Puzzle::PlaySound(gearReturn);
}

bool Gear::LeavePin() {
    Ref<Pin> pin = std::exchange(mPin, nullptr);
    if (pin)
        pin->GearId = -1;
    return pin;
}

// ---- The board ----

void GearBox::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case PuzzleState::INIT: return EmptyPins();
    case PuzzleState::RESET: EmptyPins(); return ResetBoard();
    case PuzzleState::GEAR_PLACED:
        if (std::ranges::all_of(pins, &Pin::IsValidGear))
            Schedule(Complete(GearsByPin()));
        return;
    case PuzzleState::SKIPPED:
        Schedule(Complete(gears));
        PutOnSolution();
        return;
    case PuzzleState::COMPLETED: return;
    }
}

// Clears both sides of the link. With an old mPin left, the next PutOnPin would take the gear for
// one from a pin and not lower the count.
void GearBox::EmptyPins() const {
    std::ranges::for_each(gears, &Gear::ForgetPin);
    for (const Ref<Pin>& pin : pins)
        pin->GearId = -1;
}

void GearBox::ResetBoard() const {
    for (const Ref<Object>& end : {startGear, endGear})
        if (end)
            end->SetLocalAngle(0);
    std::ranges::for_each(gears, &Gear::ResetGear);
}

void GearBox::PutOnSolution() const {
    for (size_t i = 0; i < std::min(gears.size(), _UseNewArray ? solutionPins.size() : pins.size()); i++)
        if (Ref<Object> place = _UseNewArray ? solutionPins[i] : pins[i]->Owner())
            gears[i]->PutOn(place);
}

// The sort key is the position of the gear's pin in pins. Gears without a pin have to go, as each
// gear in the train reverses the next.
std::vector<Ref<Gear>> GearBox::GearsByPin() const {
    std::vector<Ref<Gear>> sorted = gears;
    std::erase_if(sorted, [](const auto& gear) { return !gear->CurrentPin(); }); // spare ones, in the tray
    std::ranges::sort(sorted, {}, [this](const auto& gear) { return std::ranges::find(pins, gear->CurrentPin()); });
    return sorted;
}

// Neighbours turn against each other, and the smaller one turns further.
Routine GearBox::Complete(std::vector<Ref<Gear>> driven) {
    Puzzle::Lock busy = Game()->Busy();
    std::vector<Ref<Object>> train = {startGear};
    for (const Ref<Gear>& gear : driven)
        train.push_back(gear->Owner());
    train.push_back(endGear);
    auto size = [](const Ref<Object>& gear) {
        Ref<SpriteRenderer> picture = gear ? gear->GetBelow<SpriteRenderer>() : nullptr;
        return picture && picture->_Sprite ? picture->_Sprite->Size().x : 1;
    };
    // Dividing by its size moves each rim equally far. With 180 degrees and sizes 2 and 1, angle
    // starts at -360: the first gear turns by -180, the next by 360.
    float angle = -solveRotationAngle * size(startGear);
    for (const Ref<Object>& gear : train) {
        Play(LocalTurnTo(gear, angle / size(gear), solveRotationDuration, {}, Turn::Additive));
        angle = -angle;
    }
    // Runs from the start of the turning, which isn't awaited: with the defaults, COMPLETED comes
    // 1 second into a turn of 10.
    co_await Seconds(delayInComplete);
    Raise(PuzzleState::COMPLETED);
}

} // namespace com::quarrow::ozc::washingtongearpuzzle
