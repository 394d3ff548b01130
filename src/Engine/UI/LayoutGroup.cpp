#include "Engine/UI/LayoutGroup.h"

#include <algorithm>

namespace Engine {

COMPONENT(LayoutGroup, Arrange)

void LayoutGroup::OnRectChanged() { Arrange(); }

void LayoutGroup::Arrange() {
    Ref<UIRect> rect = Get<UIRect>();
    if (!rect || std::exchange(mIsArranging, true))
        return;
    std::vector<Ref<UIRect>> items;
    for (const Ref<Object>& child : Owner()->Children())
        if (Ref<UIRect> item = child->IsActiveSelf() ? child->Get<UIRect>() : nullptr)
            items.push_back(item);

    // Breaks the items into lines. Each line is as high as its highest item.
    float room = rect->Size().x - _LowPadding.x - _HighPadding.x;
    struct Line {
        std::vector<Ref<UIRect>> items;
        Vec2 size;
    };
    std::vector<Line> lines;
    for (const Ref<UIRect>& item : items) {
        if (_Way == LayoutWay::Grid)
            item->SetSize(_CellSize);
        Vec2 size = item->Size();
        bool isFull = _Way == LayoutWay::Column ||
                      (_Way == LayoutWay::Grid && !lines.empty() && lines.back().size.x + _Spacing.x + size.x > room + 0.01f);
        if (lines.empty() || isFull)
            lines.emplace_back();
        Line& line = lines.back();
        line.size = {line.size.x + size.x + (line.items.empty() ? 0 : _Spacing.x), std::max(line.size.y, size.y)};
        line.items.push_back(item);
    }
    Vec2 content;
    for (const Line& line : lines)
        content = {std::max(content.x, line.size.x), content.y + line.size.y + (&line == lines.data() ? 0 : _Spacing.y)};

    if (_FitsContent)
        if (Vec2 size = content + _LowPadding + _HighPadding; size != rect->Size())
            rect->SetSize({_Way == LayoutWay::Grid ? rect->Size().x : size.x, size.y});

    Box box = rect->LocalBox();
    Vec2 spare = box.Size() - _LowPadding - _HighPadding - content;
    float top = box.max.y - _HighPadding.y - spare.y * (1 - _Align.y);
    for (const Line& line : lines) {
        float left = box.min.x + _LowPadding.x + (spare.x + content.x - line.size.x) * _Align.x;
        for (const Ref<UIRect>& item : line.items) {
            Vec2 size = item->Size(), corner{left, top - line.size.y + (line.size.y - size.y) * _Align.y};
            item->Owner()->SetLocalPosition(corner + size * item->_Pivot);
            left += size.x + _Spacing.x;
        }
        top -= line.size.y + _Spacing.y;
    }
    mIsArranging = false;
}

} // namespace Engine
