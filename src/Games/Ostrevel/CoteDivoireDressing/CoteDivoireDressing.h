#pragma once
// A guest of a ball, who is to be dressed from head to toe. The player opens a category, and taps one of its items. When every
// category has one, he is told how many are wrong, and all come off again. Solved when all are right.
// "CoteDivoire-DressingMiniGame"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SpriteTable.h"

#include <algorithm>

using FaceSelectedIcon = Games::SpriteRecord;
using DressSelectedIcon = Games::SpriteRecord;
using NonSelectedIcon = Games::SpriteRecord;

// The looks of the category buttons: chosen, by their places in their panel, and not chosen, by their places in icons.
class CoteDivoirePuzzleDatabase : public Engine::DataAsset {
public:
    std::vector<FaceSelectedIcon> FIELD(_FaceSpriteData);
    std::vector<DressSelectedIcon> FIELD(_DressSpriteData);
    std::vector<NonSelectedIcon> FIELD(_NonSpriteData);
};

namespace com::quarrow::ozc::cotedivoiredressingminigamepuzzle {

class CoteDivoireDressingMiniGameManager;
class DressingGamePanel;
class DressingGamePopup;

class PopupItems : public Piece<CoteDivoireDressingMiniGameManager>, public PointerClickHandler {
public:
    Ref<DressingGamePopup> REQUIRED(_ParentPanel);
    int FIELD(_Index); // in it

private:
    void OnPointerClick(PointerEvent&) override;
};

// A category. One that is named "Dress" counts as empty while it has item 6, the undergarment.
class DressingGamePopup : public Component {
public:
    Ref<DressingGamePanel> REQUIRED(_DressingGamePanel);
    std::vector<Ref<Object>> REQUIRED(_PopupItems); // the first child of each shows that it is chosen
    int FIELD(_CorrectIndex);
    int FIELD(popupIndex);       // its place in its panel
    int FIELD(refreshIndex, -1); // the item at the start; -1: none

    void Choose(int index, bool isMarked = true);
    void Refresh() { Choose(refreshIndex, false); }
    void Rewind() { mCurrentIndex = refreshIndex; } // it looks so already
    bool IsRight() const { return mCurrentIndex == _CorrectIndex; }
    bool HasChoice() const;
    int CurrentIndex() const { return mCurrentIndex; }

private:
    int mCurrentIndex = -1;
};

// An area: some categories, of which one is open.
class DressingGamePanel : public Piece<CoteDivoireDressingMiniGameManager> {
public:
    std::vector<Ref<DressingGamePopup>> REQUIRED(_Popups);
    std::vector<Ref<Object>> FIELD(modelOutfits);        // by category: its children are the items as they are worn
    std::vector<Ref<Object>> FIELD(modelCloseUpOutfits); // the same items on a close-up. Some may be missing
    std::vector<Ref<SpriteRenderer>> FIELD(buttonTriggers);
    int FIELD(panelSwitchIndex); // where its back button leads

    void ShowPopup(int index);
    void BackClicked();

    void Open(int index);
    void Close();
    void RefreshOutfit(int category);
    void RefreshAll();

private:
    void ShowSelectedState(int index);
};

class CoteDivoireDressingMiniGameManager : public Puzzle {
public:
    Ref<CoteDivoirePuzzleDatabase> FIELD(_PuzzleDatabase);
    std::vector<Ref<SpriteRenderer>> FIELD(icons); // every category button
    Ref<Object> FIELD(basePanel);
    std::vector<Ref<DressingGamePanel>> REQUIRED(dressingGamePanels); // the face, the dress
    std::vector<Ref<DressingGamePopup>> REQUIRED(dressingGamePopups); // the popups of both
    Ref<Label> FIELD(interactionText);
    Ref<Object> FIELD(feedbackPanel);
    LocaleString FIELD(_FeedbackLocaleText_0); // said about one mistake. Contains {0} for the number
    LocaleString FIELD(_FeedbackLocaleText_1); // said about several mistakes
    LocaleString FIELD(_FeedbackLocaleText_2); // said if there are no mistakes
    Ref<SoundClip> FIELD(_ButtonSelecting);

    // A reset takes all off, and leaves the area open that is.
    CoteDivoireDressingMiniGameManager() : Puzzle({.id = "CoteDivoire-DressingMiniGame", .resetsToStart = false}) {}

    void OnBasePanelClicked(int index); // 0 face, 1 dress
    void SwitchPanel(int index);
    void RefreshAllPanel();
    void CheckForWinCondition();

private:
    bool SetUp() override;
    void LayOut() override { std::ranges::for_each(dressingGamePopups, &DressingGamePopup::Rewind); }
    void ShowReset() override { TakeAllOff(); }
    void ShowSolved() override;
    void Closed() override;

    void TakeAllOff();
    Routine ShowResults(int wrong);

    RoutineTicket mResults;
};

} // namespace com::quarrow::ozc::cotedivoiredressingminigamepuzzle
