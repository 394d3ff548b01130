/*
 * Places child rectangles in lines from top to bottom. Arrange breaks the children into lines,
 * measures them, may resize its own rectangle, and then sets each child's position. Since a resize
 * can report back through OnRectChanged, mIsArranging stops it from running inside itself.
 */
#include "Engine/UI/LayoutGroup.h"

#include <algorithm>

namespace Engine {

COMPONENT(LayoutGroup, Arrange)

void LayoutGroup::OnRectChanged() { Arrange(); }

namespace {
struct Line {
    std::vector<Ref<UIRect>> items;
    Vec2 size;
};
} // namespace

// Breaks the items into lines. Each line is as high as its highest item.
static std::vector<Line> LinesOf(const LayoutGroup& group, float room) {
    std::vector<Line> lines;
    for (const Ref<Object>& child : group.Owner()->Children()) {
        Ref<UIRect> item = child->IsActiveSelf() ? child->Get<UIRect>() : nullptr;
        if (!item)
            continue;
        // The size has to be set before it is read below, as it decides where lines break.
        if (group._Way == LayoutWay::Grid)
            item->SetSize(group._CellSize);
        Vec2 size = item->Size();
        // With cells of 100, a spacing of 10 and a room of 320, three cells take exactly 320 and a
        // fourth would need 430, so it begins a new line.
        float width = lines.empty() ? 0 : lines.back().size.x + group._Spacing.x + size.x; // of the last line, with this item
        if (lines.empty() || group._Way == LayoutWay::Column || (group._Way == LayoutWay::Grid && width > room + 0.01f))
            lines.emplace_back();
        Line& line = lines.back();
        line.size = {line.size.x + size.x + (line.items.empty() ? 0 : group._Spacing.x), std::max(line.size.y, size.y)};
        line.items.push_back(item);
    }
    return lines;
}

static Vec2 SizeOf(const std::vector<Line>& lines, float spacing) {
    Vec2 size;
    for (const Line& line : lines)
        size = {std::max(size.x, line.size.x), size.y + line.size.y + (&line == lines.data() ? 0 : spacing)};
    return size;
}

void LayoutGroup::Arrange() {
    Ref<UIRect> rect = Get<UIRect>();
    // The rectangle is tested first, so that a return without one doesn't leave the flag set.
    if (!rect || std::exchange(mIsArranging, true))
        return;
    const Vec2 padding = _LowPadding + _HighPadding;
    const std::vector<Line> lines = LinesOf(*this, rect->Size().x - padding.x);
    const Vec2 content = SizeOf(lines, _Spacing.y);
    // A grid keeps its width, because its line breaks were derived from it.
    if (_FitsContent)
        if (Vec2 size = content + padding; size != rect->Size())
            rect->SetSize({_Way == LayoutWay::Grid ? rect->Size().x : size.x, size.y});

    Box box = rect->LocalBox();
    Vec2 spare = box.Size() - padding - content;
    // With 200 to spare and _Align.y at 0.5, the first line begins 100 below the padded upper
    // edge.
    float top = box.max.y - _HighPadding.y - spare.y * (1 - _Align.y);
    for (const Line& line : lines) {
        // The bracket is the line's own spare width, so shorter lines are aligned separately.
        float left = box.min.x + _LowPadding.x + (spare.x + content.x - line.size.x) * _Align.x;
        for (const Ref<UIRect>& item : line.items) {
            Vec2 size = item->Size(), corner{left, top - line.size.y + (line.size.y - size.y) * _Align.y};
            // A position refers to the pivot, not to the lower left corner.
            item->Owner()->SetLocalPosition(corner + size * item->_Pivot);
            left += size.x + _Spacing.x;
        }
        top -= line.size.y + _Spacing.y;
    }
    mIsArranging = false;
}

} // namespace Engine
