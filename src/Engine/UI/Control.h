#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/Input/Pointer.h"

namespace Engine {

// What buttons, toggles, sliders and fields have in common: they can be switched off, and show whether they are pressed. A
// dead control still blocks what lies behind it.
class Control : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    bool FIELD(_Interactable, true);
    Ref<Drawable> FIELD(_Picture);                   // takes the colours below; the one on its own object when none is given
    std::vector<Ref<Drawable>> FIELD(_MorePictures); // take them too: its text, its icon
    Color FIELD(_PressedColor, {0.78f, 0.78f, 0.78f});
    Color FIELD(_DisabledColor, {0.78f, 0.78f, 0.78f, 0.5f});

    bool IsInteractable() const; // as far as the groups above it allow, too
    void SetInteractable(bool interactable) { _Interactable = interactable; }
    bool IsPressed() const { return mIsPressed; }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    void BaseCreated() override;
    void BaseDisabled() override { mIsPressed = false; }
    void BaseLateFrame() override;

private:
    enum class Look { Normal, Pressed, Disabled };
    Look mLook = Look::Normal;
    std::vector<std::pair<Ref<Drawable>, Color>> mColors; // the pictures' own, while they have others
    bool mIsPressed = false;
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
    Ref<Object> FIELD(_Mark); // seen while it is on
    Ref<ToggleGroup> FIELD(_Group);
    Event<bool> FIELD(_Changed);

    void SetOn(bool on);
    void OnPointerClick(PointerEvent& event) override;

private:
    void BaseEnabled() override;
    void Show();
};

// Of the toggles that name it at most one is on.
class ToggleGroup : public Component {
public:
    bool FIELD(_MayBeEmpty, false); // the one that is on can be switched off by a tap

private:
    friend class Toggle;
    Ref<Toggle> mOn;
};

enum class SliderWay { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

// A value that is dragged along the slider's rectangle.
class Slider : public Control, public DragHandler {
public:
    float FIELD(_Value, 0);
    float FIELD(_Lowest, 0);
    float FIELD(_Highest, 1);
    bool FIELD(_WholeNumbers, false);
    SliderWay FIELD(_Way, SliderWay::LeftToRight);
    Ref<class UIRect> FIELD(_Fill);   // stretched as far as the value reaches
    Ref<class UIRect> FIELD(_Handle); // stands at the value
    Event<float> FIELD(_Changed);

    void SetValue(float value);
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override { Follow(event); }

private:
    void BaseEnabled() override { Show(); }
    void Follow(const PointerEvent& event);
    void Show();
};

Tween SlideTo(Ref<Slider> target, float value, float seconds, TweenOptions options = {});

} // namespace Engine
