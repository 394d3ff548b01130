/*
 * Turns pointer events into presses, clicks, toggle states and slider values, and shows the state
 * through tints, marks and anchors. A press only sets a flag, which BaseLateFrame turns into a
 * tint together with the fade to the disabled colour. Toggle and Slider change through a setter
 * that ignores an equal value, then lets FieldsChanged update the visuals, and raises _Changed
 * last, so listeners find the new state in place.
 */
#include "Engine/UI/Control.h"

#include "Engine/Core/Objects/Showing.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/UI/Canvas.h"

#include <algorithm>

namespace Engine {

INTERFACE(Control)
COMPONENT(Button)
COMPONENT(Toggle, SetOn)
COMPONENT(ToggleGroup)
COMPONENT(Slider, SetValue)

// ---- All controls ----

void Control::BaseCreated() {
    if (!_Picture)
        _Picture = Get<Drawable>();
}

bool Control::IsInteractable() const { return _Interactable && IsActive() && CanvasGroup::IsInteractable(Owner()); }

void Control::OnPointerDown(PointerEvent&) { mIsPressed = IsInteractable(); }
void Control::OnPointerUp(PointerEvent&) { mIsPressed = false; }

// Its pictures may stay visible, for example if they lie beside a button that disappears with the tap. They mustn't stay dark.
void Control::BaseDisabled() {
    mIsPressed = mWasSeen = false;
    SetTint({});
}

// Many moves on a board disable buttons for less than half a second. They mustn't flicker, so a control that is seen goes dark
// gradually, and hardly at first.
void Control::BaseLateFrame() {
    float goal = IsInteractable() ? 0 : 1;
    // In the first frame in which it is seen, the control takes its goal at once; only later
    // changes fade. BaseDisabled resets mWasSeen, so this also holds after it is enabled again.
    bool isGradual = std::exchange(mWasSeen, CanvasGroup::IsSeen(Owner())) && _FadeDuration > 0;
    mDarkness = isGradual ? MoveTowards(mDarkness, goal, World::Current().UnscaledFrameTime() / _FadeDuration) : goal;
    // Squaring gives the slow start: halfway through the fade, mDarkness is 0.5 but the colour is
    // only a quarter of the way to _DisabledColor.
    SetTint(Lerp(mIsPressed ? _PressedColor : Color(), _DisabledColor, mDarkness * mDarkness));
}

void Control::SetTint(Color tint) {
    if (tint == std::exchange(mTint, tint))
        return;
    if (_Picture)
        _Picture->SetTint(tint);
    for (const Ref<Drawable>& picture : _MorePictures)
        if (picture)
            picture->SetTint(tint);
}

// ---- Buttons and toggles ----

void Button::OnPointerClick(PointerEvent&) {
    if (IsInteractable())
        _Clicked.Raise();
}

void Toggle::BaseEnabled() {
    // The group's mOn can still name a toggle that SetOn(false) has switched off, so its _IsOn is
    // checked too.
    if (Ref<Toggle> first = _Group ? _Group->mOn : nullptr; first && first != this && first->_IsOn)
        _IsOn = false; // only one of a group is on
    FieldsChanged();
}

void Toggle::OnPointerClick(PointerEvent&) {
    bool mustStay = _IsOn && _Group;
    if (IsInteractable() && !mustStay)
        SetOn(!_IsOn);
}

void Toggle::SetOn(bool on) {
    if (on == _IsOn)
        return;
    _IsOn = on;
    FieldsChanged();
    _Changed.Raise(on);
}

void Toggle::FieldsChanged() {
    // The group gets its new toggle before the old one is switched off. The nested call then finds
    // _IsOn false and leaves mOn alone. When this comes from SetOn, the old toggle raises _Changed
    // before the new one.
    if (_Group && _IsOn)
        if (Ref<Toggle> other = std::exchange(_Group->mOn, this); other && other != this)
            other->SetOn(false);
    SetShown(_Mark, _IsOn);
}

// ---- Slider ----

void Slider::SetValue(float value) {
    if (_WholeNumbers)
        value = static_cast<float>(RoundToInt(value));
    // std::clamp needs ordered limits, so _Lowest may also be the larger one.
    value = std::clamp(value, std::min(_Lowest, _Highest), std::max(_Lowest, _Highest));
    if (value == _Value)
        return;
    _Value = value;
    FieldsChanged();
    _Changed.Raise(value);
}

void Slider::OnPointerDown(PointerEvent& event) {
    Control::OnPointerDown(event);
    Follow(event);
}

static bool IsUpright(SliderWay way) { return way == SliderWay::BottomToTop || way == SliderWay::TopToBottom; }
static bool IsBackwards(SliderWay way) { return way == SliderWay::RightToLeft || way == SliderWay::TopToBottom; }

void Slider::Follow(const PointerEvent& event) {
    if (!IsInteractable() || event.forced)
        return;
    Ref<UIRect> rect = Get<UIRect>();
    Box box = rect->LocalBox();
    Vec2 way = Owner()->ToLocal(event.world) - box.min, size = box.Size();
    // For example, a press at a quarter of the width gives 0.25. With RightToLeft and limits 0 and
    // 100, that becomes 0.75 and the value 75.
    float part = IsUpright(_Way) ? Ratio(way.y, size.y) : Ratio(way.x, size.x);
    SetValue(Lerp(_Lowest, _Highest, IsBackwards(_Way) ? 1 - part : part));
}

void Slider::FieldsChanged() {
    // Equal limits would divide by zero, so the slider then stands at its beginning.
    float part = _Highest != _Lowest ? (_Value - _Lowest) / (_Highest - _Lowest) : 0;
    bool upright = IsUpright(_Way), backwards = IsBackwards(_Way);
    // At 0.3 of the range, the fill covers 0 to 0.3, or 0.7 to 1 if the way is backwards.
    float at = backwards ? 1 - part : part, from = backwards ? at : 0, to = backwards ? 1 : at;
    if (_Fill)
        _Fill->SetAnchors(upright ? Anchors{{0, from}, {1, to}} : Anchors{{from, 0}, {to, 1}}, _Fill->_Pivot);
    if (_Handle)
        _Handle->SetAnchors(upright ? Anchors{{0.5f, at}, {0.5f, at}} : Anchors{{at, 0.5f}, {at, 0.5f}}, _Handle->_Pivot);
}

Tween SlideTo(Ref<Slider> target, float value, float seconds, TweenOptions options) {
    // Goes through SetValue, so each step that changes the value raises _Changed.
    return PropertyTo(
        target, [target] { return target->_Value; }, [target](float at) { target->SetValue(at); }, value, seconds, options);
}

} // namespace Engine
