/*
 * Pins wait in a pool, of which the first is seen, and a tap selects it. A tap on a box then
 * either connects the selected pin to the box's first free node or, with none selected, sends its
 * last pin back to the pool. Both ways end in ShowVoltage(), which works out the total from the
 * number of pins in each box, displays it and tests for the win. LayOut() brings the pins home and
 * has to run before ShowSolved() fills the boxes.
 */
#include "MuswellbrookGenerator.h"

namespace Quarrow::Puzzles::MuswellbrookGeneratorVoltagePuzzle {

COMPONENT(VoltagePin)
COMPONENT(WireNode)
COMPONENT(NodeBox)
COMPONENT(DisplayManager)
COMPONENT(MuswellbrookGeneratorVoltagePuzzleManager)

static constexpr std::array<size_t, 4> cSolution = {4, 3, 4, 4}; // pins by box, for a skip

// ---- Pins and boxes ----

void VoltagePin::Show(Look look) {
    mIsConnected = look == Look::Connected;
    spriteRender->_Sprite = look == Look::Ready ? defaultPin : look == Look::Selected ? selectedPin : connectedPin;
    Vec2 size = {defaultPinWidth, defaultPinHeight};
    if (Ref<BoxCollider> box = Owner()->GetBelow<BoxCollider>(true))
        box->SetSize(look == Look::Ready ? size : size * Vec2(selectedWidthScale, selectedHeightScale));
}

void VoltagePin::PutInto(Ref<Object> parent, Vec2 place) const {
    Owner()->SetParent(&*parent, Keep::LocalPlacement);
    Owner()->SetLocalPosition(place);
}

void VoltagePin::OnPointerClick(PointerEvent&) {
    // A connected pin ignores taps of its own; it comes out through its box.
    if (!mIsConnected)
        Game()->OnPinClick(this);
}

// Nodes fill from the front and empty from the back, so this count is also the index of the first
// free node. OnBoxClick() relies on that.
int NodeBox::Count() const { return std::ranges::count_if(nodes, &WireNode::pin); }

void NodeBox::OnPointerClick(PointerEvent&) { Game()->OnBoxClick(*this); }

void DisplayManager::DisplayVoltage(int value) const {
    SetShown(negativeSign, value < 0);
    int rest = std::abs(value);
    // The digits are taken from the right, and leading zeros are shown: 240 gives 0, 4, 2, 0 from
    // units to thousands. With the default fields the total lies between -625 and 3150, so four
    // digits are enough.
    for (const Ref<SpriteRenderer>& digit : {voltageUnitDigit, voltageTenDigit, voltageHundredDigit, voltageThousandDigit}) {
        SetPicture(digit, EntryOf(voltageDigits, rest % 10));
        rest /= 10;
    }
}

// ---- The board ----

bool MuswellbrookGeneratorVoltagePuzzleManager::SetUp() {
    // With the default sizes the nodes of a box stand at x = 0.1, 0.45, 0.8, 1.15 and 1.5, in the
    // order in which they fill.
    for (const Ref<NodeBox>& box : nodeGroups)
        for (int index = 0; index < nodeGroupNodeLimit; index++)
            box->nodes.push_back(Spawn(wireNodePrefab, box->nodeHolder, {nodeSize / 2 + index * nodeSpacing, -nodeSize / 2}));
    for (int index = 0; index < pinCount; index++)
        mPool.push_back(Spawn(pinPrefab, pinHolder, {}));
    return true;
}

void MuswellbrookGeneratorVoltagePuzzleManager::LayOut() {
    // Connected pins go back to the holder first, because the pool is then rebuilt from what is
    // below it. A pin that was merely selected has never left the holder, so it is found there
    // too.
    for (const Ref<NodeBox>& box : nodeGroups)
        for (const Ref<WireNode>& node : box->nodes)
            if (node->pin)
                ReturnToPool(std::exchange(node->pin, nullptr));
    mPool = pinHolder->GetAllBelow<VoltagePin>(true); // the pins in the order of their places
    for (const Ref<VoltagePin>& pin : mPool)
        pin->Show(VoltagePin::Look::Ready);
    ShowFirstPin();
    mSelectedPin = nullptr;
    displayMgr->ResetDisplay();
}

void MuswellbrookGeneratorVoltagePuzzleManager::ReturnToPool(Ref<VoltagePin> pin) {
    pin->PutInto(pinHolder);
    pin->Show(VoltagePin::Look::Ready);
    mPool.push_back(pin);
}

void MuswellbrookGeneratorVoltagePuzzleManager::ShowFirstPin() const { ShowOnly(mPool, 0); }

void MuswellbrookGeneratorVoltagePuzzleManager::OnPinClick(Ref<VoltagePin> pin) {
    if (!TakesInput())
        return;
    mSelectedPin = pin;
    pin->Show(VoltagePin::Look::Selected);
    PlaySound(cableSelect);
}

void MuswellbrookGeneratorVoltagePuzzleManager::OnBoxClick(NodeBox& box) {
    if (!TakesInput())
        return;
    PlaySound(cableAttachOrRemove);
    int count = box.Count();
    // With a pin in hand and a full box neither branch runs, and the pin stays selected.
    if (mSelectedPin && count < std::ssize(box.nodes)) // a box that the board doesn't name has none
        ConnectPinToNode(mSelectedPin, *box.nodes[count]);
    else if (!mSelectedPin && count > 0)
        RemovePinFromNode(*box.nodes[count - 1]);
}

void MuswellbrookGeneratorVoltagePuzzleManager::ConnectPinToNode(Ref<VoltagePin> pin, WireNode& node) {
    // The pin's middle is placed so that its top meets the node's lower edge: -(0.2 + 1.785) / 2 =
    // -0.9925, and half the pin's height above that is -0.1.
    pin->PutInto(node.Owner(), {0, -(nodeSize + pin->HangingHeight()) / 2});
    pin->Show(VoltagePin::Look::Connected);
    pin->Owner()->SetActive(true);
    node.pin = pin;
    // The pin has to leave the pool before ShowFirstPin(), so that the next one in line appears.
    std::erase(mPool, pin);
    mSelectedPin = nullptr;
    ShowFirstPin();
    ShowVoltage();
}

void MuswellbrookGeneratorVoltagePuzzleManager::RemovePinFromNode(WireNode& node) {
    // The node is emptied before ShowVoltage() counts the pins. Pulling a pin out can bring the
    // total to the solution as well.
    ReturnToPool(std::exchange(node.pin, nullptr));
    ShowFirstPin();
    ShowVoltage();
}

void MuswellbrookGeneratorVoltagePuzzleManager::ShowSolved() {
    LayOut();
    // With the default fields the first two boxes reach 625 + 15 = 640. The third changes nothing
    // while the fourth is empty, and each pin in the fourth then takes off 100: 540, 440, 340,
    // 240. So the win comes with the very last pin.
    for (size_t group = 0; group < cSolution.size(); group++)
        for (const Ref<WireNode>& node : nodeGroups.at(group)->nodes | std::views::take(cSolution[group]))
            if (!mPool.empty())
                ConnectPinToNode(mPool.front(), *node);
}

// Each pin in the first box multiplies the voltage, and each in the second one adds to it. The last two boxes lower it, but only
// together.
int MuswellbrookGeneratorVoltagePuzzleManager::CalculateVoltage() const {
    int factors = CountIn(0);
    // An empty first box needs its own case, since a power of zero would give 1 volt. The clamp
    // keeps a large power within the range of an int before the cast.
    int power = factors > 0 ? static_cast<int>(std::clamp(std::pow(pinVoltage, factors), -1e9, 1e9)) : 0;
    return power + pinVoltage * CountIn(1) - pinVoltage * pinVoltage * CountIn(2) * CountIn(3);
}

void MuswellbrookGeneratorVoltagePuzzleManager::ShowVoltage() {
    int totalVoltage = CalculateVoltage();
    displayMgr->DisplayVoltage(totalVoltage);
    if (totalVoltage != solnVoltage)
        return;
    SetShown(powerLight, true);
    Completed();
}

} // namespace Quarrow::Puzzles::MuswellbrookGeneratorVoltagePuzzle
