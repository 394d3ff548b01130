#pragma once
// A healer's story on the pages of a book, told in eight paragraphs. Each names things in coloured words, with the count of those
// that are left. The player taps them on the page: they glow, fade and are counted off. When all of a paragraph are found, the
// next one follows, or the page turns. Solved with the last paragraph.
// "KH2_CH5_SC1_PZ1_Healer_Story_Mini_Game"
#include "App/Localization/LocaleString.h"
#include "Flow/Block.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::chapter5::healerstoryminigame {

class HealerStoryMinigameManager;

// Named things of a paragraph, and how the text shows their name.
struct ItemData {
    int FIELD(numberofitem, 0);
    std::string FIELD(color);
    std::string FIELD(openbracket); // round their number
    std::string FIELD(closebracket);
    std::string FIELD(boldopen); // the tags round the name
    std::string FIELD(boldclose);
};

class Clickablesymbol : public Piece<HealerStoryMinigameManager>, public PointerClickHandler {
public:
    LocaleString FIELD(symbolname); // its name as its paragraph spells it
    Ref<SpriteRenderer> FIELD(glowsprite);
    int FIELD(whichindexinitemname, 0);        // its index in the paragraph's ItemDatas
    Ref<SpriteRenderer> FIELD(spriteRenderer); // its own, unless given

    Ref<SpriteRenderer> Picture() const override { return spriteRenderer ? spriteRenderer : Get<SpriteRenderer>(); }

    bool issymbolfinded = false;

private:
    void OnPointerClick(PointerEvent&) override;
};

struct Leveldata {
    std::vector<Ref<Clickablesymbol>> FIELD(clickableSymbol);
    // The text. {0} stands for the colour of the first of ItemDatas, {1} and {2} for its two bold tags, and {3} for its number.
    // Three paragraphs differ. The second has the colours and tags of three items, {0} to {8}, and then the third one's number.
    // The fourth has all four of one item and then of another, {0} to {7}. The fifth has the colours and tags of two, {0} to {5}.
    LocaleString FIELD(defaultvalue);
    std::vector<ItemData> FIELD(ItemDatas);
    bool FIELD(havedifferentpage, false); // the next paragraph is on nextpage
    Ref<Object> FIELD(nextpage);
    Ref<Object> FIELD(currentpage);
};

// What happens when the board closes, and at a control that calls it.
class healerBackManager : public Component {
public:
    Ref<Flow::Block> FIELD(m_backRef);

    void Backfuntion();
};

class HealerStoryMinigameManager : public Puzzle {
public:
    Ref<healerBackManager> FIELD(m_backmanager);
    std::vector<Leveldata> FIELD(currentleveldatas); // the eight paragraphs
    Ref<Label> REQUIRED(cluetext);
    Ref<Object> FIELD(cluetextbox);
    Ref<Object> FIELD(pageleftmoveposition);   // where a page goes when it leaves
    Ref<Object> FIELD(pagecentremoveposition); // where the next page stops
    Ref<Sprite> FIELD(finalSprite);            // the picture of scroll4 at the end
    Ref<Object> FIELD(lightRay);
    Ref<SpriteRenderer> FIELD(scroll4);
    Ref<SoundClip> FIELD(correctSound);
    Ref<SoundClip> FIELD(pageSlidingsound);
    float FIELD(speed, 0); // seconds in which the next page comes

    HealerStoryMinigameManager();

    void Tap(Ref<Clickablesymbol> symbol);
    void Leave(); // called by the board's own back control, since the bar has none

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void ShowSolved() override;
    void Closed() override;

    void InitLevels();
    void SetClueTextAccordingtoPage();
    bool FindWordsinthepage(const Leveldata& paragraph, const std::string& word) const;
    Routine FadeAway(Ref<Clickablesymbol> symbol);
    void CheckCurrenPageOver();
    Routine CheckPageChange();
    Routine FadeToNextText();
    Routine TurnPage();
    Routine ShowEnd();

    const Leveldata& Paragraph() const { return currentleveldatas[mParagraph]; }

    size_t mParagraph = 0;
    std::vector<ItemData> mItems; // the items of the paragraph, with the numbers that are left
};

} // namespace com::quarrow::kh2::chapter5::healerstoryminigame
