#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::App {

// The link of a text that the finger is on: darker for as long as it is.
class PressedLink {
public:
    // Both give the link's id; empty when there is none.
    std::string Press(Ref<Label> text, Vec2 world) {
        mText = text;
        mLinkIndex = text->LinkAt(world);
        return Paint(ParseColor("#9A4B32"));
    }
    std::string Release(std::optional<Color> color = {}) { // if there is no colour, the text's own
        std::string id = Paint(color);
        mLinkIndex = -1;
        return id;
    }

private:
    std::string Paint(std::optional<Color> color) {
        if (mLinkIndex < 0 || mLinkIndex >= std::ssize(mText->Layout().links))
            return "";
        TextLayout& layout = mText->Layout();
        layout.SetColor(layout.links[mLinkIndex], color);
        return layout.links[mLinkIndex].id;
    }

    Ref<Label> mText;
    int mLinkIndex = -1;
};

} // namespace Quarrow::App
