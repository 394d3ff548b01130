#pragma once
// A pinboard with nine camera shots, four of which are evidence. A tap opens a second view, where the player browses the shots
// and marks some. With the fourth they are judged on the pinboard. Solved when all four are evidence.
// "Harare-CameraEvidencePuzzle"
#include "App/Localization/LocaleString.h"
#include "Engine/UI/ScrollView.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SpriteTable.h"

namespace quarrow::com::ozc::hararecameraevidencepuzzle {

class HarareManager;
class HarareSelectionManager;

enum class PuzzleState { initialState, selectionState };

using HarareSpriteData = SpriteRecord;

class HararePuzzleDatabase : public DataAsset {
public:
    // "0" to "8" are small shots, "0_large" to "8_large" large ones; "selectionSprite" marks one, "highlightSprite" shows which
    // is seen.
    std::vector<HarareSpriteData> FIELD(_HarareSpriteDatas);
    Ref<Sprite> FIELD(_GreenBorder), FIELD(_RedBorder);
};

// A border on the pinboard that tells whether a shot is evidence, or the area that opens the second view.
class HarareClue : public Piece<HarareManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(myRenderer);
    bool FIELD(isLevelSelect, false); // the area
    bool FIELD(isCorrectClue, false);

    void SetUp();
    void Show(Ref<Sprite> border) { SetPicture(myRenderer, border); }
    void ShowStart() { Show(mInitSprite); }

private:
    void OnPointerClick(PointerEvent&) override;

    Ref<Sprite> mInitSprite;
};

class HarareSelectionWidgetItem : public Piece<HarareSelectionManager> {
public:
    int FIELD(index);
    Ref<Button> FIELD(selectionButton);
    Ref<SpriteRenderer> FIELD(itemImage), FIELD(selectionImage), FIELD(highlightImage);

    void SetData(Ref<Sprite> item, Ref<Sprite> highlight, Ref<Sprite> selection);
    void SetSelection(bool on) { SetShown(selectionImage, on); }
    void SetHighlight(bool on) { SetShown(highlightImage, on); }

private:
    void Created() override;
};

// The second view.
class HarareSelectionManager : public Piece<HarareManager> {
public:
    Ref<Button> FIELD(rightArrowButton), FIELD(leftArrowButton), REQUIRED(selectItemButton);
    Ref<SpriteRenderer> FIELD(ItemImageLarge), FIELD(ItemImageLargeSelection);
    Ref<Label> FIELD(locationText), FIELD(dateText);
    Ref<Label> FIELD(tapText);
    std::vector<Ref<HarareSelectionWidgetItem>> REQUIRED(harareSelectionWidgetItemList); // by shot
    Ref<ScrollView> FIELD(itemsScrollRect);
    std::vector<LocaleString> FIELD(_LocationLocaleTexts); // by shot; none is shown unless there are nine
    std::vector<LocaleString> FIELD(_DateLocaleTexts);     // the weekdays of the first, the third and the fourth day
    LocaleString FIELD(_DayLocaleText), FIELD(_TapLocaleText);

    void Init();
    void SetText();
    void OnWidgetSelectd(int index);

private:
    void Created() override;
    void ShowNext();
    void ShowPrevious();
    void OnSelectItem();

    int LastShot() const { return static_cast<int>(harareSelectionWidgetItemList.size()) - 1; }
    void SetSelectedFromScroll(int index);
    float Scrolled() const { return itemsScrollRect ? itemsScrollRect->Position().x : 0; }
    void ScrollStrip(float position) { Play(ScrollTo(itemsScrollRect, {position, 0}, 0.5f)); }

    std::vector<int> mMarkedShots; // in the order in which they were marked
    int mShownShot = 0;
};

class HarareManager : public Puzzle {
public:
    Ref<HararePuzzleDatabase> FIELD(_PuzzleDatabase);
    Ref<HarareSelectionManager> REQUIRED(harareSelectionManager);
    std::vector<Ref<HarareClue>> REQUIRED(initialStateObjects); // by shot
    Ref<Object> REQUIRED(initialState), REQUIRED(selectionState);
    Ref<Label> FIELD(correctSelectionCountText);
    LocaleString FIELD(_AllWrongFeedbackText), FIELD(_OneWrongFeedbackText), FIELD(_AllCorrectFeedbackText);
    LocaleString FIELD(_NWrongFeedbackText); // contains {0} for their number
    Ref<SoundClip> FIELD(_correctSelectionSound), FIELD(_wrongSelectionSound);

    HarareManager() : Puzzle({.id = "Harare-CameraEvidencePuzzle", .resetsToStart = false}) {}
    void ResetGame() override;

    // ---- For stories ----
    void OnPuzzleComplete() { Completed(); }
    void CallFunctionFromFlowchart(); // takes the verdict away in a second, if the pinboard is still seen

    void ShowPuzleState(PuzzleState state);
    void CheckForWinningCondition(const std::vector<int>& marked);
    Ref<Sprite> GetSpriteFromList(const std::string& id) const;

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override { TellStory("ShowCameraEvidenceDialogs"); }
    void ShowTexts() override;
    void ShowSolved() override;

    void ClearVerdict();
    void SetCorrectItemsText(int wrong);

    int mWrongPicks = -1; // in the last verdict. -1 if there is none
};

} // namespace quarrow::com::ozc::hararecameraevidencepuzzle
