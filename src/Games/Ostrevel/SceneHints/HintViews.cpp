/*
 * Picks the one hint that fits what the player has done so far. ShowHint builds a table of rows,
 * each a condition with a prepared call to the hint system, and ShowFirst runs the call of the
 * first row that holds. The rows stand in the order of play, so a finished step falls through to
 * the next. While a popup is open, views 1 and 2 turn to a table chosen by its name, and view 3
 * stays silent.
 */
#include "HintViews.h"

#include "Chapter/HUD/Hints/HintSystem.h"
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Chapter/Scene/GameScene.h"

namespace com::Quarrow::ozc::Chapter8 {

COMPONENT(HintView, ShowHint)
COMPONENT(HintView1, ShowHint)
COMPONENT(HintView2, ShowHint)
COMPONENT(HintView3, ShowHint)

// ---- What the checklists ask ----

bool HintView::WasInventoryCollected(const std::string& item) { return Inventory::Instance()->WasCollected(item); }
// The checklists count on a used item still being listed as collected: once the bulb is consumed,
// view 1 must go on from hint 5 to hint 6, and not back to hint 4, which asks whether it was
// collected.
bool HintView::WasInventoryConsumed(const std::string& item) { return Inventory::Instance()->WasConsumed(item); }
bool HintView::WasMiniGameCompleted(const std::string& id) { return GameScene::Instance()->WasMiniGameCompleted(id); }
bool HintView::IsPopupOpen() { return GameScene::Instance()->IsPopupOpen(); }
std::string HintView::OpenPopupName() { return GameScene::Instance()->GetOpenPopupName(); }

// ---- What they answer ----

void HintView::ShowFirst(std::initializer_list<Row> rows) {
    // The whole table is built before the search, so all its conditions have been read by now, but
    // only the hint that is found gets called.
    const Row* first = std::ranges::find_if(rows, &Row::holds);
    // A row that holds without a hint still ends the search, so no row below it can answer in its
    // place.
    if (first != rows.end() && first->hint)
        first->hint();
}

// Rows of one view that share a number share the id too, and with it the payment.
int HintView::IdOf(int number) const { return HintSystem::Instance()->GetID(m_ViewId, number); }

// The call is only prepared here. The id is worked out at once and the strings are copied, so the
// returned function needs neither the view nor the table's temporary strings.
HintView::Hint HintView::PointToObject(int number, const std::string& target, const std::string& text,
                                       const std::string& textId) const {
    return [=, id = IdOf(number)] { HintSystem::Instance()->PointToObject(id, target, text, textId); };
}

// While the player doesn't hold the item, nothing is shown or paid, as the tests expect. In the
// scene tables, an earlier row therefore sends him for the item first.
HintView::Hint HintView::PointInventoryToScene(int number, const std::string& target, const std::string& item) const {
    return [=, id = IdOf(number)] { HintSystem::Instance()->PointInventoryToScene(id, target, item, "", ""); };
}

HintView::Hint HintView::ShowGlowHint(int number, const std::string& target, const std::string& spot) const {
    return [=, id = IdOf(number)] { HintSystem::Instance()->ShowGlowHint(id, target, {spot}, "", ""); };
}

HintView::Hint HintView::PointToBackButton(int number, const std::string& text, const std::string& textId) const {
    return [=, id = IdOf(number)] { HintSystem::Instance()->PointToBackButton(id, text, textId); };
}

// ---- The checklists ----

void HintView1::ShowHint() {
    if (IsPopupOpen())
        return ShowHintInPopup(OpenPopupName());
    // Several items take two rows, one for where they are found and one for where they are used.
    // Hints 18 and 19 both wait for the usb: 18 while m_GlassDoorOpen isn't active, 19 once it is.
    // After usb_2, no row is left and nothing is shown.
    ShowFirst({
        {!WasInventoryCollected("shrug"), PointToObject(0, "shrug")},
        {!WasInventoryCollected("shrug_button"), PointToObject(1, "shrug_button")},
        {!WasInventoryCollected("phone"), PointToObject(2, "phone")},
        {IsActive(m_SofaTrigger), PointToObject(3, "phone")},
        {!WasInventoryCollected("bulb"), PointToObject(4, "focus_light")},
        {!WasInventoryConsumed("bulb"), PointToObject(5, "clock_painting")},
        {!WasMiniGameCompleted("Bay-Breeze-Ct-PainntingPuzzle"), PointToObject(6, "clock_painting")},
        {!WasMiniGameCompleted("Bay-St-FishTankCupboard"), ShowGlowHint(7, "clock_painting", "cupboard")},
        {!WasInventoryCollected("glass_cleaner"), PointToObject(8, "glass_cleaner")},
        {!WasInventoryConsumed("glass_cleaner"), PointToObject(9, "aquarium")},
        {!WasInventoryCollected("door_buttons_together"), PointToObject(10, "aquarium")},
        {!WasInventoryConsumed("door_buttons_together"), PointToObject(11, "admin_room_door")},
        {!WasMiniGameCompleted("Lebanon-DoorLockPuzzle"), PointToObject(12, "admin_room_door")},
        {!WasInventoryCollected("phone_box_puzzle_key"), PointToObject(13, "admin_room_door")},
        {!WasInventoryConsumed("phone_box_puzzle_key"), PointInventoryToScene(14, "phone_box_puzzle", "phone_box_puzzle_key")},
        {!WasMiniGameCompleted("Liberia-PhoneBoxLockPuzzle"), PointToObject(15, "phone_box_puzzle")},
        {!WasInventoryCollected("knobs"), PointToObject(16, "knobs")},
        {!WasInventoryCollected("glass_door_key"),
         PointToObject(17, "admin_room_door", "You need to collect glass door key.", "[8802]")},
        {!IsActive(m_GlassDoorOpen) && !WasInventoryCollected("usb"), PointToObject(18, "glass_door")},
        {!WasInventoryCollected("usb"), PointToObject(19, "recording_device")},
        {!WasInventoryConsumed("usb"), PointToObject(20, "admin_room_door")},
        {!WasInventoryCollected("usb_2"), PointToObject(21, "admin_room_door")},
    });
}

// A popup without a branch here gets no hint, even if rows of the scene table hold. The numbers
// start at 100 to stay clear of that table, except in the keyhole popup: it shares 18 with the
// glass door, so whoever has paid for one has paid for both.
void HintView1::ShowHintInPopup(const std::string& popup) const {
    // In the aquarium, the finished pair is looked for before the single buttons. With both
    // buttons but no pair yet, no row holds.
    if (popup == "Ralford-EmergencyBulbPopup")
        ShowFirst({
            {!WasInventoryCollected("shrug_button")},
            {!WasInventoryConsumed("shrug_button"), PointInventoryToScene(100, "bulb_glass", "shrug_button")},
            {!WasInventoryCollected("bulb"), PointToObject(101, "bulb_glass")},
        });
    else if (popup == "BirchWay-ClockPopup")
        ShowFirst({{!WasInventoryConsumed("bulb"), PointInventoryToScene(110, "view1_center", "bulb")}});
    else if (popup == "Beasley-AquariumPopup")
        ShowFirst({
            {!WasInventoryConsumed("glass_cleaner"), PointInventoryToScene(120, "view1_center", "glass_cleaner")},
            {WasInventoryCollected("door_buttons_together"), PointToObject(121, "aquarium_popup_close")},
            {!WasInventoryCollected("door_button_1"), PointToObject(122, "door_button_1")},
            {!WasInventoryCollected("door_button_2"), PointToObject(123, "door_button_2")},
        });
    else if (popup == "Lebanon-DoorLockPopup")
        ShowFirst({
            {!WasInventoryCollected("door_buttons_together"),
             PointToObject(130, "view1_center", "Look for the missing buttons in the aquarium.", "[8809]")},
            {!WasInventoryConsumed("door_buttons_together"), PointInventoryToScene(131, "view1_center", "door_buttons_together")},
        });
    else if (popup == "BakerIsland-KeyholePopup")
        ShowFirst({{true, PointInventoryToScene(18, "view1_center", "glass_door_key")}});
    else if (popup == "BellaWay-RecordingDevicePopup")
        ShowFirst({{!WasInventoryCollected("usb"), PointToObject(140, "usb_popup")}});
}

void HintView2::ShowHint() {
    if (IsPopupOpen())
        return ShowHintInPopup(OpenPopupName());
    // Two rows have the number 5. The one with the knobs must stand first, since the one below it
    // holds as long as the cupboard is locked, whether they are used or not.
    bool isCupboardLocked = !WasMiniGameCompleted("Baycoast-CupboardLockPuzzle");
    // Hints 6 and 9 come up again for later steps, with the same target each time. m_ServerFailed
    // is tested as a reference and not with IsActive, so hint 13 is passed over once the object is
    // destroyed, but not while it is merely hidden.
    ShowFirst({
        {!WasInventoryCollected("phone_box_puzzle_key"), PointToObject(0, "phone_box_puzzle_key")},
        {!WasInventoryCollected("glass_door_key"), PointToObject(1, "glass_door_key")},
        {!IsActive(m_WirePlugged), ShowGlowHint(2, "wire_hanging", "power_socket")},
        {!WasInventoryConsumed("phone_box_puzzle_key"), PointToBackButton(3, "Use this key on the phone box.", "[8803]")},
        {!WasInventoryCollected("knobs"), PointToBackButton(4, "Get the knobs to unlock this cupboard.", "[8804]")},
        {isCupboardLocked && !WasInventoryConsumed("knobs"), PointInventoryToScene(5, "cupboard_door", "knobs")},
        {isCupboardLocked, PointToObject(5, "cupboard_door")},
        {IsActive(m_IsPopupOpen), PointToObject(6, "cupboard_door")},
        {!WasInventoryConsumed("glass_door_key"), PointToBackButton(7, "Use this glass door key to unlock.", "[8805]")},
        {!WasInventoryCollected("access_card"), PointToObject(6, "cupboard_door")},
        {!WasInventoryConsumed("access_card"), PointInventoryToScene(8, "access_card_slot", "access_card")},
        {!WasMiniGameCompleted("Liechtenstein-CircuitSwitchBoxPuzzle"), PointToObject(9, "server_room")},
        {!WasInventoryCollected("blade"), PointToObject(6, "cupboard_door")},
        {!WasInventoryConsumed("blade"), PointToObject(9, "server_room")},
        {!WasInventoryCollected("usb"), PointToBackButton(10, "Use the USB flash drive.", "[8806]")},
        {!WasInventoryConsumed("usb"), PointInventoryToScene(11, "monitor", "usb")},
        {!WasMiniGameCompleted("Bayside-Kr-AdminSystemPasswordPuzzle"), PointToObject(12, "monitor")},
        {m_ServerFailed && !WasMiniGameCompleted("Madagascar-ServerHeckPuzzle"), PointToObject(13, "server_room")},
        {!WasMiniGameCompleted("Lithuania-FilesPuzzle"), PointToObject(14, "monitor")},
        {!WasInventoryCollected("usb_2"), PointToObject(15, "monitor")},
        {true, PointToBackButton(16)},
    });
}

void HintView2::ShowHintInPopup(const std::string& popup) const {
    if (popup == "BlueSprings-CupboardPopup")
        ShowFirst({
            {!WasInventoryCollected("evidence"), PointToObject(100, "owens_card")},
            {!WasInventoryCollected("blade"), PointToObject(101, "blade")},
            {!WasInventoryCollected("spare_server_box_key"), PointToObject(102, "spare_server_box_key")},
            {!WasInventoryCollected("access_card"), PointToObject(103, "access_card")},
        });
    else if (popup == "ThomasAve-MonitorScreenPopup")
        ShowFirst({{!WasInventoryCollected("usb_2"), PointToObject(110, "copy_button")}});
}

void HintView3::ShowHint() {
    if (IsPopupOpen())
        return;
    bool isSwitchBoxSolved = WasMiniGameCompleted("Liechtenstein-CircuitSwitchBoxPuzzle");
    // Hint 7 asks for more than hint 8 and so must stand above it: with the spare server used and
    // no wire yet, both rows hold, and the player gets the one with words. The last row holds in
    // any case, so this table doesn't run out.
    ShowFirst({
        {!IsActive(m_SwitchBoxOpen) && !isSwitchBoxSolved, PointToObject(0, "switch_box")},
        {!isSwitchBoxSolved, PointToObject(1, "switch_box")},
        {!WasInventoryCollected("spare_server_box_key"), PointToBackButton(2)},
        {!WasInventoryConsumed("spare_server_box_key"), PointInventoryToScene(3, "server_box", "spare_server_box_key")},
        {!WasInventoryCollected("spare_server"), PointToObject(4, "spare_server")},
        {!WasInventoryCollected("blade"), PointToBackButton(5, "Collect the blade to cut the box.", "[8807]")},
        {!WasInventoryConsumed("blade"), PointInventoryToScene(6, "wire_box", "blade")},
        {!WasInventoryCollected("wire") && WasInventoryConsumed("spare_server"),
         PointToObject(7, "wire_box", "Collect all the wires.", "[8808]")},
        {!WasInventoryCollected("wire"), PointToObject(8, "wire_box")},
        {IsActive(m_BrokenServer), PointToObject(9, "broken_server")},
        {!WasInventoryConsumed("spare_server"), PointInventoryToScene(10, "server_rack", "spare_server")},
        {!WasInventoryConsumed("wire"), PointInventoryToScene(11, "server_rack", "wire")},
        {!WasMiniGameCompleted("Madagascar-ServerHeckPuzzle"), PointToObject(12, "server_rack")},
        {true, PointToBackButton(13)},
    });
}

} // namespace com::Quarrow::ozc::Chapter8
