#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/Text/TextLayout.h"

namespace Engine {

// Shows a text, which may have the tags of RichText.h. Its fields can be set at any time: whatever is read from it next
// agrees with them.
class Label : public Drawable {
public:
    std::string FIELD(_Text);
    bool FIELD(_HasTags, true);          // off: shown as it stands
    std::string FIELD(_Font, "Default"); // a family of content/fonts.json
    float FIELD(_FontSize, 0.4f);
    float FIELD(_SmallestFontSize, 0); // above 0: the text shrinks down to it until it fits into its box
    Vec2 FIELD(_Box);                  // lines are wrapped to its width; 0: as wide, or as high, as the text
    Vec2 FIELD(_Pivot, {0.5f, 0.5f});  // where in the box the object stands: 0, 0 is its bottom left
    Align FIELD(_Align, Align::Center);
    VerticalAlign FIELD(_VerticalAlign, VerticalAlign::Middle);
    float FIELD(_LineSpacing, 0); // more room between lines, and between paragraphs, in hundredths of the font's size
    float FIELD(_ParagraphSpacing, 0);
    int FIELD(_VisibleCharacters, -1); // that many from its beginning; -1: all
    Color FIELD(_OutlineColor, {0, 0, 0});
    float FIELD(_OutlineWidth, 0); // 1 is a tenth of the font's size; no wider than 5

    // In the object's own space. Glyphs may be moved and coloured in it, and stay so until the text or its style changes.
    TextLayout& Layout();
    const TextLayout& Layout() const { return const_cast<Label*>(this)->Layout(); }
    void LayOutAgain() { mIsLaidOut = false; } // undoes that

    int LinkAt(Vec2 world) const; // its index in Layout().links; -1: none

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;

private:
    float OutlineInEms() const;
    float LetterPixels(const Painter& painter) const;
    void DrawGlyphs(Painter& painter, float pixels, float outline) const;

    std::string mText;
    TextStyle mStyle;
    TextLayout mLayout;
    bool mIsLaidOut = false;
    mutable float mBoardScale = 0; // when it was last drawn
};

} // namespace Engine
