/*
 * Drags loose tools within their area, snaps them to the hollows when they are let go and then
 * judges the whole box. SetUp hands each tool its entry of the data, which LayOut and the later
 * checks read. A tool first asks the box for its resting place and then has it validated, in that
 * order, since only exact places count.
 */
#include "ColumbusToolbox.h"

DATA_ASSET(ToolData)
COMPONENT(Tool)
COMPONENT(ToolBoxManager)

static constexpr float cReach = 0.5f, cExactly = 1e-5f;

// ---- A tool ----

void Tool::LayOut() {
    PutOn(info.isFixed ? info.solnPosn1 : info.defaultPosn);
    SetOrder(Picture(), info.defaultLayer);
}

bool Tool::IsOnItsPlace() const { return IsNear(info.solnPosn1, cExactly) || IsNear(info.solnPosn2, cExactly); }

void Tool::OnPointerDown(PointerEvent&) {
    if (!Grip())
        return;
    Puzzle::PlaySound(itemDragSound);
    // Each pick takes a higher order than the one before: 10 after a layout, then 11.
    Picture()->_Order = Game()->m_TopLayer++;
}

bool Tool::Grip() { return !info.isFixed && Game()->TakesInput(); }

// The area shrinks by half the drawn size, measured in the parent's space, so that the edges stay
// inside and not just the middle: between 0 and 10, a tool 2 wide keeps its middle from 1 to 9.
Vec2 Tool::Limit(Vec2 place) const {
    Box area = AreaBetween({yMax, xMax, yMin, xMin}), drawn = Picture()->WorldBounds();
    Vec2 half = (Owner()->Parent()->ToLocal(drawn.max) - Owner()->Parent()->ToLocal(drawn.min)) / 2;
    return Clamped(place, {area.min + half, area.max - half});
}

void Tool::LetGo(bool forced) {
    if (forced)
        return;
    Puzzle::PlaySound(itemSettleSound);
    PutOn(Game()->GetPositionForEntity(*this));
    Game()->ValidateSolution();
}

// ---- The box ----

bool ToolBoxManager::SetUp() {
    if (toolDict->tools.size() < toolObjects.size())
        return WrongData("toolDict needs an entry for each of toolObjects");
    for (int i = 0; const Ref<Tool>& tool : toolObjects) {
        tool->info = toolDict->tools[i++];
        if (!tool->info.isFixed && !(tool->Picture() && tool->xMin && tool->xMax && tool->yMin && tool->yMax))
            return WrongData("{} needs a picture, and the markers of its area", tool->Who());
        mHollows.push_back(tool->info.solnPosn2);
    }
    return true;
}

void ToolBoxManager::LayOut() {
    m_TopLayer = 10;
    for (const Ref<Tool>& tool : toolObjects)
        tool->LayOut();
}

void ToolBoxManager::ShowSolved() {
    for (const Ref<Tool>& tool : toolObjects)
        tool->PutOn(tool->info.solnPosn1);
}

Vec2 ToolBoxManager::GetPositionForEntity(const Tool& tool) const {
    return tool.FirstInReach(mHollows, cReach).value_or(tool.Place());
}

// Two of a kind may lie either way round, but not on top of each other.
bool ToolBoxManager::SharesAHollow(const Tool& tool) const {
    // The tool counts itself, hence more than one. If two of a kind both lie on the same hollow,
    // each passes IsOnItsPlace, but the count of 2 keeps the box unsolved.
    auto liesThere = [&](const Ref<Tool>& other) { return other->IsNear(tool.Place(), cExactly); };
    return tool.info.solnPosn1 != tool.info.solnPosn2 && std::ranges::count_if(toolObjects, liesThere) > 1;
}

void ToolBoxManager::ValidateSolution() {
    if (std::ranges::all_of(toolObjects, [&](const Ref<Tool>& tool) { return tool->IsOnItsPlace() && !SharesAHollow(*tool); }))
        Completed();
}
