#include "IdCardBox.h"

namespace com::quarrow::kh2::KH2_CH6_SC2_PZ5_ID_card_Box_Puzzle {

COMPONENT(IDCardscrollScript)
COMPONENT(IDCard_Button)
COMPONENT(ID_CardManager)

void IDCardscrollScript::ShowFace() { mPicture->_Sprite = Game()->Scrolls[Face()]; }

void IDCard_Button::OnPointerClick(PointerEvent&) {
    if (Game()->StepAndJudge(*ScrollObjectScript, Game()->SoundOf(ButtonID), isUp ? 1 : -1))
        Schedule(PressDelay());
}

Routine IDCard_Button::PressDelay() {
    Puzzle::Lock busy = Game()->Busy();
    co_await ShowFor(Child, 0.4);
}

bool ID_CardManager::SetUp() {
    if (ScrollObjectScript.size() != Solution.size() || ScrollObjectSprites.size() != Solution.size())
        return WrongData("needs a scroll and a picture for each number of the Solution");
    for (size_t i = 0; i < Solution.size(); i++) {
        if (!AreIndexes({ScrollObjectScript[i]->ScrollID}, Scrolls.size()))
            return WrongData("the ScrollID of {} is none of Scrolls", ScrollObjectScript[i]->Who());
        ScrollObjectScript[i]->mPicture = ScrollObjectSprites[i];
        Add(ScrollObjectScript[i],
            {.count = static_cast<int>(Scrolls.size()), .start = ScrollObjectScript[i]->ScrollID, .target = Solution[i]});
    }
    return NeedsAllRight();
}

void ID_CardManager::LayOut() {
    PutAtStart();
    ReleaseButtons();
    if (!IsOpening())
        for (const Ref<IDCardscrollScript>& scroll : ScrollObjectScript)
            scroll->Put(0);
}

void ID_CardManager::ShowSolved() {
    PutAtTarget();
    ReleaseButtons();
}

void ID_CardManager::ReleaseButtons() {
    for (const Ref<IDCard_Button>& button : Owner()->GetAllBelow<IDCard_Button>())
        button->Child->SetActive(false);
}

Ref<SoundClip> ID_CardManager::SoundOf(int buttonId) const {
    switch (buttonId) {
    case 0:
    case 1: return DialSound1;
    case 2:
    case 3: return DialSound2;
    case 4:
    case 5: return DialSound3;
    case 6:
    case 7: return DialSound4;
    default: return nullptr;
    }
}

} // namespace com::quarrow::kh2::KH2_CH6_SC2_PZ5_ID_card_Box_Puzzle
