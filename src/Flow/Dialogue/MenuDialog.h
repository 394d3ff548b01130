#pragma once
#include "Engine/UI/Control.h"

namespace Flow {

using namespace Engine;

// Lets the player choose. Its buttons, each with a label in it, show the choices in their order.
class MenuDialog : public LiveInput {
public:
    std::vector<Ref<Button>> FIELD(buttons);

    static Ref<MenuDialog> GetMenuDialog(); // the present game's; there may be none

    // False when there are more choices than buttons. The text is asked for in each frame, because the player may change the
    // language meanwhile.
    bool AddOption(std::function<std::string()> text, bool interactable, std::function<void()> choose);
    bool HasOptions() const { return !mChoices.empty(); }
    // False for the first half second. Who taps quickly through the lines before would choose without having seen the choices.
    bool TakesTaps() const;
    void Clear();

private:
    struct Choice {
        std::function<std::string()> text;
        std::function<void()> choose;
    };

    void Created() override;
    void Frame() override;
    void Choose(size_t index);

    std::vector<Choice> mChoices;
    double mOfferedAt = 0;
};

} // namespace Flow
