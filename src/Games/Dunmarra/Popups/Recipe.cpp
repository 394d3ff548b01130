// Two faded pages. The player rubs over them until both can be read.
#include "Engine/Colliders/Query.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Text/Label.h"
#include "Parts.h"

namespace Quarrow::DQ::Popups::RecipePopup {

class RecipeReveal : public TapOrDrag {
public:
    Ref<Flow::Block> FIELD(Blockref); // when both are readable
    Ref<Object> REQUIRED(m_Page1);    // each has a collider and a picture
    Ref<Object> REQUIRED(m_Page2);
    Ref<SpriteRenderer> FIELD(M_page1BottomLine);
    std::vector<Ref<Label>> FIELD(m_page1_texts);
    std::vector<Ref<Label>> FIELD(m_page2_texts);
    float FIELD(m_rate); // opacity gained in a second of rubbing

private:
    void Started() override;
    void Tapped() override {}
    bool Grip() override { return true; }
    Vec2 Limit(Vec2 place) const override;
    void Dragged() override;
    void LetGo(bool) override { PutOn(mInitialPosition); }
    bool Reveal(Ref<Object> page, const std::vector<Ref<Label>>& texts, Ref<SpriteRenderer> line) const;

    Vec2 mInitialPosition;
    bool mIsPage1Readable = false, mIsPage2Readable = false;
};

COMPONENT(RecipeReveal)

void RecipeReveal::Started() {
    mInitialPosition = Place();
    Owner()->SetLocalDepth(-1.5f);
}

// The middle of the screen, beside and below the buttons.
Vec2 RecipeReveal::Limit(Vec2 place) const {
    Vec2 middle = Camera::Main()->Owner()->Position();
    float half = Camera::Main()->SeenWorld().max.y - middle.y;
    Box area{middle + Vec2{-7.4f, 3 - half}, middle + Vec2{7.5f, half - 2}};
    Ref<Object> parent = Owner()->Parent();
    return parent->ToLocal(Clamped(parent->ToWorld(place), area));
}

void RecipeReveal::Dragged() {
    bool wereReadable = mIsPage1Readable && mIsPage2Readable;
    for (const Ref<Collider>& under : CollidersAt(Owner()->Position()))
        if (under->Owner() == m_Page1)
            mIsPage1Readable |= Reveal(m_Page1, m_page1_texts, M_page1BottomLine);
        else if (under->Owner() == m_Page2)
            mIsPage2Readable |= Reveal(m_Page2, m_page2_texts, nullptr);
    if (mIsPage1Readable && mIsPage2Readable && !wereReadable)
        RunBlock(Blockref);
}

// Whether it can be read now.
bool RecipeReveal::Reveal(Ref<Object> page, const std::vector<Ref<Label>>& texts, Ref<SpriteRenderer> line) const {
    Color& color = page->Get<SpriteRenderer>()->_Color;
    color.a = std::min(1.0f, color.a + m_rate * World::Current().FrameTime());
    SetColor(line, color);
    for (const Ref<Label>& text : texts)
        text->_Color.a = color.a;
    return color.a >= 1;
}

} // namespace Quarrow::DQ::Popups::RecipePopup
