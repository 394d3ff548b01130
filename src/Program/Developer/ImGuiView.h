#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Input/Keyboard.h"

#include <deque>

struct ImGuiContext;

namespace Quarrow::App {

// A window of Dear ImGui that fills the rectangle of its object. It is drawn and fed by the engine, so it has its place among
// the canvases, shows in pictures, and can be played.
class ImGuiView : public Drawable, public PointerDownHandler, public PointerUpHandler, public TypingHandler {
public:
    Event<> Building; // each frame: the time to call ImGui

    ImGuiView();
    ~ImGuiView() override;
    void Draw(Painter& painter) const override;
    Box WorldBounds() const override { return Get<UIRect>()->WorldBounds(); }

private:
    void Created() override;
    void LateFrame() override;
    void Disabled() override;
    void OnPointerDown(PointerEvent&) override { mIsPressed = true; }
    void OnPointerUp(PointerEvent&) override { mIsPressed = false; }
    void OnType(const std::string& text) override { mTyped.push_back({text, {}}); }
    void OnKey(Key key) override;
    void FeedInput();

    struct Typed {
        std::string text;
        std::optional<Key> key;
    };
    std::deque<Typed> mTyped; // one a frame, which keeps them in order
    bool mIsPressed = false;
    ImGuiContext* mContext = nullptr;
    std::unique_ptr<Texture> mFont;
};

} // namespace Quarrow::App
