#pragma once
// The mixing station of the bar. The player drags up to five portions onto the shaker, in any order, and then the lid.
// The shaker shakes, pours its mix into the customer's glass, and is empty again.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::djiboutibarminigamepuzzle {

class DjiboutiBarMiniGameManager;

// An ingredient's kind. The colour of an earlier one covers that of a later one.
enum class BarEntityColorPriority { None, Coffee, Rum, Beer, Berry, Leaves, Lime, Vodka, Milk, Ice, Salt };

// An ingredient, or the lid. It stays in its place, while its piece follows the finger.
class BarItems : public Piece<DjiboutiBarMiniGameManager, Draggable> {
public:
    Ref<Object> REQUIRED(_Piece); // a child with a collider
    // What one portion adds.
    int FIELD(_BlueBerry);
    int FIELD(_BasilLeaves);
    int FIELD(_Salt);
    int FIELD(_IceCubes);
    int FIELD(_Rum);
    int FIELD(_Beer);
    int FIELD(_LimeJuice);
    int FIELD(_Coffee);
    int FIELD(_Vodka);
    int FIELD(_Milk);
    BarEntityColorPriority FIELD(_BarEntity, BarEntityColorPriority::None);
    Ref<SpriteRenderer> FIELD(itemPouringSpR);
    Ref<SpriteRenderer> FIELD(itemPouringSpRForSalt); // a spoon
    Color FIELD(itemColor);
    bool FIELD(_ShowPouringSpR, true); // it is poured in a stream; otherwise it falls in
    bool FIELD(canShowParentWhileDragging);

    void ResetPouringAnimatingEntities();
    void ResetDragElement();
    bool CheckIfItemIsPourable() const;
    bool CheckIfValidItemPickedPlaced() const; // whether it is heard as it is picked and placed

private:
    void OnBeginDrag(PointerEvent& event) override;
    Ref<Object> Body() const override { return _Piece; }
    bool Grip() override;
    void LetGo(bool forced) override;
    bool IsLid() const;
    void HidePiece();
    Routine ShowPouringAnimation();
    Routine Pour();
    Routine Fall();
    Ref<SoundClip> DroppingSound() const;

    bool mIsItemPicked = false;
};

class Mixer : public Piece<DjiboutiBarMiniGameManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(_MixerTop);   // the lid on the counter
    Ref<Object> FIELD(_LocalMixerTop); // the lid on the shaker
    Ref<Object> FIELD(_Shadow);
    Ref<Animator> REQUIRED(mixerAnimator); // shakes while "isMixerShaking", and calls OnMixerShakingAnimationComplete
    std::vector<Ref<SpriteRenderer>> FIELD(mixerIndicators); // one for each filling height
    Ref<Object> FIELD(mixerIndicatorsParent);
    Vec2 FIELD(mDeafultMixerIndicatorParentPos, {0.312f, 0.45f});
    Ref<SpriteRenderer> FIELD(itemPouringSpR); // it can't be below the shaker, which is hidden while it pours
    Ref<SpriteRenderer> FIELD(mixerStateSpR);
    bool FIELD(_ShowPouringSpR, true); // the stream

    void Empty();
    void ResetMixer(); // also shows the mixer empty
    void AddingItems(int berries, int basil, int salt, int ice, int rum, int beer, int lime, int coffee, int vodka, int milk);
    void SetMixerFilledState(Color color, BarEntityColorPriority kind); // adds one more portion
    Routine ShakeAndPour(Color color);
    void OnMixerShakingAnimationComplete() { mIsShaking = false; }

    bool CheckIfMixerIsEmpty() const { return mCounts == decltype(mCounts){}; }
    bool IsFull() const { return mPortions == 5; }
    bool IsWorking() const { return _WaitForAnimation; }
    std::string GetMixerDetails() const; // "0BB0BL0S2I1R0BE1L0C0V0M"
    Color FillColor() const { return mFillColor; }

    bool _WaitForAnimation = false; // something is being poured

private:
    void OnPointerClick(PointerEvent&) override;
    Color GetColorAccordingToPriority(Color incoming, BarEntityColorPriority kind);
    Routine ShowDrinkPouringAnimation(Color color);
    void ShowShaking(bool shakes);

    std::array<int, 10> mCounts = {};
    int mPortions = 0;
    BarEntityColorPriority mStrongestKind = BarEntityColorPriority::None;
    Color mFillColor;
    bool mIsShaking = false;
};

} // namespace com::quarrow::ozc::djiboutibarminigamepuzzle
