#pragma once
#include "Engine/Drawing/Drawable.h"
#include "Engine/Text/TextLayout.h"

namespace Engine {

// Shows a text, which can contain the tags of RichText.h. The fields can be changed at any time.
class Label : public Drawable {
public:
    std::string FIELD(_Text);
    bool FIELD(_HasTags, true);          // if false, tags are shown as text
    std::string FIELD(_Font, "Default"); // the name of a family in content/fonts.json
    float FIELD(_FontSize, 0.4f);
    float FIELD(_SmallestFontSize, 0); // above 0: the text gets smaller, down to this size, until it fits into its box
    Vec2 FIELD(_Box);                  // lines are wrapped at its width. 0 means as wide, or as high, as the text
    Vec2 FIELD(_Pivot, {0.5f, 0.5f});  // the point of the box that is at the object: 0, 0 is the lower left corner
    Align FIELD(_Align, Align::Center);
    VerticalAlign FIELD(_VerticalAlign, VerticalAlign::Middle);
    float FIELD(_LineSpacing, 0); // additional space between lines, and between paragraphs, in hundredths of the font size
    float FIELD(_ParagraphSpacing, 0);
    int FIELD(_VisibleCharacters, -1); // how many characters are shown, from the beginning. -1 shows all
    Color FIELD(_OutlineColor, {0, 0, 0});
    float FIELD(_OutlineWidth, 0); // 1 is a tenth of the font size. At most 5

    // Where each letter is, in the units of the object. You can move and colour letters, until the text or its style changes.
    TextLayout& Layout();
    const TextLayout& Layout() const { return const_cast<Label*>(this)->Layout(); }
    void LayOutAgain() { mIsLaidOut = false; } // undoes such changes

    int LinkAt(Vec2 world) const; // its index in Layout().links, or -1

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
    mutable float mBoardScale = 0; // the scale of its board when it was last drawn
};

void SetText(Ref<Label> label, std::string text);
void SetText(Ref<Label> label, int number);

} // namespace Engine
