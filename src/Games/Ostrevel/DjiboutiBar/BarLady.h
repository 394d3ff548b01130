#pragma once
#include "Games/Base/Puzzle.h"

namespace com::quarrow::ozc::djiboutibarminigamepuzzle {

enum class CharacterNames { None = -1, Mallory, Ava, Lucas, Nora, Owen }; // the order in which they come

// The customers, their order bubble and their glass. An index is the number of an order; one that a list lacks is skipped.
// A customer fades as a still picture, and waits as an animated figure. The first one stays at the side after her drink.
class BarLady : public Piece<Puzzle>, public PointerClickHandler {
public:
    std::vector<Ref<SpriteRenderer>> FIELD(_CharacterSpr);
    std::vector<Ref<Skeleton>> FIELD(_SkeletonAnimations);
    Ref<Object> FIELD(_CharacterOnSideSprite); // hidden when the first customer is back at the bar
    Ref<Sprite> FIELD(_CharacterOnSideSp);
    Ref<Object> FIELD(_PosToMove);
    std::string FIELD(_FeedbackText); // unless it is empty, the story is told of a tap

    Ref<SpriteRenderer> FIELD(_OrderedDrinkBubble);
    std::vector<Ref<SpriteRenderer>> FIELD(_OrderedDrinkIcons);
    std::vector<std::string> FIELD(_OrderedDrinkBubbleColorCode);

    Ref<SpriteRenderer> FIELD(_DefaultDrink); // the empty glass
    Ref<SpriteRenderer> FIELD(_ServedDrink);  // the served glass
    std::vector<Ref<SpriteRenderer>> FIELD(_OutputDrinks);
    std::vector<Color> FIELD(_ServedDrinkColor);
    Ref<SpriteRenderer> FIELD(_DefaultServedDrinkSpR); // what is in the glass during a pour
    float FIELD(mTweenDuration, 1);                    // seconds, for bubble and glasses

    void SetUp();
    void ShowWaiting(int index); // after a reset
    Routine FadeOutCharacter(int index, float seconds);
    Routine FadeInCharacter(int index, float seconds);

    void SetOrderBubbleState(int index, bool isReset);
    void SetOrderBubbleColor(int index);
    void EnableDisableOrderBubble(int index, float fadeValue);
    void SelectGlass(int index); // -1: the empty one
    void EnableDisableSelectGlass(int index, float fadeValue);
    Color GetServedDrinkColor(int index) const { return EntryOf(_ServedDrinkColor, index); }
    void ResetServedDrink();

private:
    void OnPointerClick(PointerEvent&) override;
    void ResetCharacterImages(int index);
    void ShowFigure(int index, bool animated);
    void PutFirstAside();

    Ref<Sprite> mDefaultSprite;
};

} // namespace com::quarrow::ozc::djiboutibarminigamepuzzle
