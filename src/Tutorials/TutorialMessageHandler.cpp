#include "Tutorials/TutorialMessageHandler.h"

#include "Engine/Data/Record.h"

namespace Tutorials {

COMPONENT(TutorialMessageHandler)

static constexpr float cInStoreShift = 150; // pixels to the right of its first place

Vec2 RectTransformPresetApplyUtils::ToViewportCoords(AnchorPreset preset) {
    int column = static_cast<int>(preset) % 3, row = static_cast<int>(preset) / 3;
    return {column * 0.5f, 1 - row * 0.5f};
}

// With a factor of 1 the rectangle would touch the parent's edge. A higher one gives it a margin.
Vec2 RectTransformPresetApplyUtils::PositionRelativeToParent(const UIRect& rect, Box parent, AnchorPreset preset, bool isWider) {
    Vec2 anchor = ToViewportCoords(preset);
    float factor = isWider ? 2 : 1 + 1 / 1.5f;
    bool isAtSide = preset == AnchorPreset::MiddleLeft || preset == AnchorPreset::MiddleRight;
    return parent.min + anchor * parent.Size() -
           Vec2(factor, isAtSide ? factor - 1 : factor) * rect.Size() * (anchor - rect._Pivot);
}

std::string TutorialMessageHandler::GetMessageText(TutorialTextItems item) const {
    const FieldInfo* field = FindField(Type().fields(), EnumName(item));
    const void* words = field ? field->In(static_cast<const Component*>(this)) : nullptr;
    return words ? static_cast<const LocaleString*>(words)->GetLocalized() : "";
}

TutorialTextItems TutorialMessageHandler::ItemOf(const std::string& nameOrNumber) const {
    int number = 0;
    for (const FieldInfo& field : Type().fields())
        if (field.type == &TypeOf<LocaleString>() && (std::to_string(number++) == nameOrNumber || field.name == nameOrNumber))
            return FromJson<TutorialTextItems>(fmt::format("\"{}\"", field.name)).value();
    if (nameOrNumber != "invalid" && nameOrNumber != "-1") // there is only to be a hand
        LogWarning("{} has no text {}", Who(), nameOrNumber);
    return TutorialTextItems::invalid;
}

void TutorialMessageHandler::DisableMessage(bool hidden) {
    mIsDisabled = hidden;
    Owner()->SetActive(false); // when it is to be seen, the tutorial shows it at the end of the frame
}

void TutorialMessageHandler::SetSeen(bool seen) { Owner()->SetActive(seen && !mIsDisabled); }

void TutorialMessageHandler::SetData(const TutorialMessage& message) {
    if (!mFirstX)
        mFirstX = rectRef->Owner()->LocalPosition().x;
    mMessage = message;
    messageText->_Text = GetMessageText(message.text);
    DisableMessage(messageText->_Text.empty());
    rectRef->Owner()->SetLocalPosition(Place());
}

Box TutorialMessageHandler::Area() const { return rectRef->Owner()->Parent()->Get<UIRect>()->LocalBox(); }

Vec2 TutorialMessageHandler::Place() const {
    if (auto own = places.find(mMessage.text); own != places.end() && own->second)
        return own->second->LocalPosition();
    Vec2 place = RectTransformPresetApplyUtils::PositionRelativeToParent(*rectRef, Area(), mMessage.anchor, mMessage.isWider);
    if (mMessage.isInStore)
        return {*mFirstX + cInStoreShift, place.y};
    if (mMessage.switchPos) { // its edges change sides, so the pivot lies on the other side of its middle
        float anchor = rectRef->Owner()->LocalPosition().x - rectRef->AnchoredPosition().x;
        place.x = 2 * anchor - place.x + (2 * rectRef->_Pivot.x - 1) * rectRef->Size().x;
    }
    return place;
}

// If the bubble would cover the box, it moves aside: the shortest way that leaves it on the screen.
void TutorialMessageHandler::KeepClearOf(Box box) {
    Ref<Object> parent = rectRef->Owner()->Parent();
    box = {parent->ToLocal(box.min), parent->ToLocal(box.max)};
    Vec2 wanted = Place(), place = wanted;
    Box own = rectRef->LocalBox(), barred{box.min - own.max, box.max - own.min},
        allowed{Area().min - own.min, Area().max - own.max};
    if (barred.Contains(wanted))
        for (Vec2 aside : {Vec2(wanted.x, barred.min.y), Vec2(wanted.x, barred.max.y), Vec2(barred.min.x, wanted.y),
                           Vec2(barred.max.x, wanted.y)})
            if (allowed.Contains(aside) && (place == wanted || Distance(aside, wanted) < Distance(place, wanted)))
                place = aside;
    rectRef->Owner()->SetLocalPosition(place);
}

} // namespace Tutorials
