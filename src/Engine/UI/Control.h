#pragma once
#include "Engine/Core/Objects/ForPlays.h"
#include "Engine/Drawing/Drawable.h"
#include "Engine/Input/Pointer.h"

namespace Engine {

// The base of buttons, toggles, sliders and input fields. They can be disabled, and show whether they are pressed. A disabled
// control still blocks taps on what is behind it.
class Control : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    bool FIELD(_Interactable, true);
    Ref<Drawable> FIELD(_Picture);                   // gets the colours below. By default, the picture on the same object
    std::vector<Ref<Drawable>> FIELD(_MorePictures); // get the same colours, for example a text or an icon
    Color FIELD(_PressedColor, {0.78f, 0.78f, 0.78f});
    Color FIELD(_DisabledColor, {0.78f, 0.78f, 0.78f, 0.5f});
    float FIELD(_FadeDuration, 0.4f); // seconds to and from _DisabledColor

    bool IsInteractable() const; // false if it is disabled, by itself or by a CanvasGroup above it
    void SetInteractable(bool interactable) { _Interactable = interactable; }
    bool IsPressed() const { return mIsPressed; }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    void BaseCreated() override;
    void BaseDisabled() override;
    void BaseLateFrame() override;

private:
    void SetTint(Color tint);

    Color mTint; // of its pictures at present
    SHOWN(mTint);
    float mDarkness = 0; // from 0 to 1, which is _DisabledColor
    bool mIsPressed = false, mWasSeen = false;
};

class Button : public Control, public PointerClickHandler {
public:
    Event<> FIELD(_Clicked);

    void OnPointerClick(PointerEvent& event) override;
};

class ToggleGroup;

class Toggle : public Control, public PointerClickHandler {
public:
    bool FIELD(_IsOn, false);
    Ref<Object> FIELD(_Mark); // visible while the toggle is on
    Ref<ToggleGroup> FIELD(_Group);
    Event<bool> FIELD(_Changed);

    void SetOn(bool on);
    void OnPointerClick(PointerEvent& event) override;

private:
    void BaseEnabled() override;
    void FieldsChanged() final;
};

// Of the toggles with the same group, only one can be on, and a tap can't switch it off.
class ToggleGroup : public Component {
    friend class Toggle;
    Ref<Toggle> mOn;
};

enum class SliderWay { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

// The player chooses a value by dragging along the slider.
class Slider : public Control, public DragHandler {
public:
    float FIELD(_Value, 0);
    float FIELD(_Lowest, 0);
    float FIELD(_Highest, 1);
    bool FIELD(_WholeNumbers, false);
    SliderWay FIELD(_Way, SliderWay::LeftToRight);
    Ref<class UIRect> FIELD(_Fill);   // stretched from the beginning to the value
    Ref<class UIRect> FIELD(_Handle); // moves to the value
    Event<float> FIELD(_Changed);

    void SetValue(float value);
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override { Follow(event); }

private:
    void BaseEnabled() override { FieldsChanged(); }
    void FieldsChanged() final;
    void Follow(const PointerEvent& event);
};

Tween SlideTo(Ref<Slider> target, float value, float seconds, TweenOptions options = {});

} // namespace Engine
