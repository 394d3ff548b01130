#pragma once
// Customers come to the bar one after another, and a bubble shows the drink that each wants. An order page, which grows at a
// tap, tells the recipes. The player mixes the drink in the shaker. For a wrong one the customer complains, and waits on.
// It is solved when the last customer has been served; a reset keeps those served. Its id is "Djibouti-BarMiniGamePuzzle".
#include "BarLady.h"
#include "Flow/Flowchart.h"
#include "Games/Mechanics/ClueCard.h"
#include "Mixer.h"

namespace com::quarrow::ozc::djiboutibarminigamepuzzle {

class DjiboutiBarMiniGameManager : public Puzzle {
public:
    Ref<BarLady> REQUIRED(_BarLady);
    Ref<Mixer> REQUIRED(_Mixer);
    std::vector<std::string> FIELD(outputMixedString); // the orders, as Mixer::GetMixerDetails writes them
    Ref<Flow::Flowchart> FIELD(flowchart);             // has a block for each customer
    std::string FIELD(mBlockEndText, "_Minigame_Feedback");
    std::string FIELD(_FeedbackText); // unless it is empty, the story is told of a drop on a full shaker

    Ref<Object> FIELD(_OrderPage);
    Ref<Object> FIELD(_OrderPageTargetTransform);
    Ref<Object> FIELD(_OrderPageToTransform);
    Ref<BoxCollider> FIELD(_OrderPageCloseTrigger);
    Vec2 FIELD(mOrderPageCloseTriggerSize1, {1, 1});      // its size while the page is closed
    Vec2 FIELD(mOrderPageCloseTriggerSize2, {16.5f, 10}); // its size while the page is open
    Vec2 FIELD(mOrderPageCloseTriggerOffset, {-0.65f, -1});
    Ref<Object> FIELD(_OrderPopupBlackOverlayImage);

    Ref<SpriteRenderer> FIELD(_PouringSpR);      // the stream of an ingredient
    Ref<SpriteRenderer> FIELD(_DrinkPouringSpR); // that of the shaker
    Ref<Object> FIELD(_ItemDropPointTransform);
    Ref<Object> FIELD(_ItemStartPointTransform);

    // The layout on wide screens.
    Ref<Object> FIELD(drinksIconBubbleHolder);
    Vec2 FIELD(mCharacterPositionOnResolutionChange, {0, 3.15f});
    Vec2 FIELD(mCharacterScaleOnResolutionChange, {0.825f, 0.825f});
    Vec2 FIELD(mCharacterPosition_2_OnResolutionChange, {6.25f, -0.47f});
    Vec2 FIELD(mDrinksIconBubblePositionOnResolutionChange, {1.5f, 3.6f});
    Vec2 FIELD(mDrinksIconBubbleScaleOnResolutionChange, {0.75f, 0.75f});

    std::vector<Ref<SoundClip>> FIELD(_PouringDrinkSounds); // one of the first two is heard
    Ref<SoundClip> FIELD(_ObjectPickingSound);
    Ref<SoundClip> FIELD(_ObjectPlacingSound);
    Ref<SoundClip> FIELD(_ShakerBottleShaking);
    Ref<SoundClip> FIELD(_PouringMixedDrinkSound);
    Ref<SoundClip> FIELD(_DroppingIceCubesSound);
    Ref<SoundClip> FIELD(_DroppingBasilLeavesSound);
    Ref<SoundClip> FIELD(_DroppingBerriesSound);
    Ref<SoundClip> FIELD(_DroppingSaltSound);

    DjiboutiBarMiniGameManager();
    void ResetGame() override;

    void OnOrderPageClicked();
    void OnOrderPageCloseTriggerClicked();
    bool TakesMoves() const { return TakesInput() && !mOrderPage.IsOut(); }
    Routine MixAndServe();
    void StartDialogsCoroutine() { Schedule(StartCharacterDialogs({})); }
    void StopExcecutingDialogBlock();

    bool CheckIfDrinkMixedIsRight(const std::string& input) const;
    bool CheckForPuzzleComplete() const { return mCurrentSlipIndex >= std::ssize(outputMixedString); }

private:
    enum class Line { Greeting, Thanks, Complaint }; // the story reads the number

    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { ClearCounter(); }
    void Solved() override;
    void Closed() override { mOrderPage.PutAway(); }

    void FitWideScreen();
    void ClearCounter();
    void ToggleOrderPage();
    void ShowOrderPageStage(ClueCard::Stage stage);
    Routine StartCharacterDialogs(Lock deadButtons);
    Routine GreetAgain();
    Routine ShowDialogFeedbackMessage(Line line, int customer);

    ClueCard mOrderPage;
    Ref<Flow::Block> mCurrentBlock;
    int mCurrentSlipIndex = 0;
    int mGreetedAgain = 0; // the customer whose greeting a reset has last repeated; the first has none to repeat
};

} // namespace com::quarrow::ozc::djiboutibarminigamepuzzle
