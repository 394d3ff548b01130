/*
 * Gathers tapped strings in mSelectedStrings and compares them with the level's sequence once
 * there are as many, so a wrong tap isn't told before the last one. A right order leads to Cut(),
 * which shows the knife; the clip on it calls back through Knife and finishes in EndCut(). Places,
 * pictures and sequences are chosen by mLevel, which runs from 1 to 3 and becomes 4 with the third
 * cut.
 */
#include "VineStrings.h"

namespace com::quarrow::DQ::DQ_CH7_SC4_PZ7_Vine_Removing_Puzzle {

DATA_ASSET(VineRemovingPuzzleData)
COMPONENT(StringButton)
COMPONENT(Knife, DisableInput, EnableInput, PlayVineCuttingAudio, SetAnimLevelId)
COMPONENT(VineRemovingPuzzleManager)

constexpr int cLevels = 3;
constexpr float cLastCut = 1.55f; // seconds by which the board stays open longer, so that the last cut can be seen

void StringButton::OnPointerClick(PointerEvent&) { Game()->Tap(this); }

void Knife::DisableInput() { Game()->DisableInput(); }
void Knife::EnableInput() { Game()->EnableInput(); }
void Knife::PlayVineCuttingAudio() { Puzzle::PlaySound(Game()->VineCutting_Clip); }
// Sets no level, whatever its name says: Cut() has already raised mLevel when the clip gets here.
void Knife::SetAnimLevelId() { Game()->EndCut(); }

VineRemovingPuzzleManager::VineRemovingPuzzleManager()
    : Puzzle({.id = "DQ_CH7_SC4_PZ7_Vine_Removing_Puzzle",
              .completion = cButtonsBackFirst,
              .hides = Buttons::Reset,
              .resets = false}) {}

bool VineRemovingPuzzleManager::SetUp() {
    if (_VineRemovingPuzzleData->CorrectSequence.size() < cLevels)
        return WrongData("each of the {} levels needs a sequence", cLevels);
    const std::vector<Ref<StringButton>> buttons = Buttons();
    for (const auto& [sequence] : _VineRemovingPuzzleData->CorrectSequence | std::views::take(cLevels)) {
        // An id may occur in a sequence no more often than there are buttons with it. With buttons
        // 1, 2 and 3 the sequence 1, 2, 1 is refused: Tap() ignores a string that is already
        // selected, so it could never be completed.
        auto hasButton = [&](int id) {
            return std::ranges::count(sequence, id) <= std::ranges::count(buttons, id, &StringButton::Button_ID);
        };
        if (sequence.empty() || !std::ranges::all_of(sequence, hasButton))
            return WrongData("each CorrectSequence needs ids of buttons, each of them once");
    }
    // Kept because Cut() overwrites the view's delay for the third vine, and ShowSolved() puts
    // this value back.
    if (_MiniGameView)
        mAutoCloseDelay = _MiniGameView->_AutoCloseDelay;
    return true;
}

void VineRemovingPuzzleManager::LayOut() {
    EnableInput(); // a skip may have come during a cut
    mNoSceneInput = {};
    mLevel = 1;
    SetShown(KnifeParent, true);
    SetKnifeParticlePosition();
    knifeAnimator->Owner()->SetActive(false);
    SetShown(WrongStateCircle, false);
    ClearSelection();
    SetVine();
    SetStringsToSelectSprite();
}

void VineRemovingPuzzleManager::ShowSolved() {
    if (_MiniGameView)
        _MiniGameView->_AutoCloseDelay = mAutoCloseDelay;
    knifeAnimator->Owner()->SetActive(false);
    ClearSelection();
    mLevel = cLevels + 1;
    SetVine();
    SetStringsToSelectSprite();
}

void VineRemovingPuzzleManager::Tap(Ref<StringButton> button) {
    if (!TakesInput() || std::ranges::count(mSelectedStrings, button))
        return;
    PlaySound(ButtonTapping_Clip);
    button->Select(true);
    mSelectedStrings.push_back(button);
    if (mSelectedStrings.size() < Sequence().size())
        return;
    if (std::ranges::equal(mSelectedStrings, Sequence(), {}, &StringButton::Button_ID))
        Cut();
    else
        Schedule(WrongState());
}

Routine VineRemovingPuzzleManager::WrongState() {
    // Held until the routine ends, so no tap can lengthen mSelectedStrings before it is cleared.
    Lock busy = Busy();
    PlaySound(PuzzleFail_Clip);
    co_await ShowFor(WrongStateCircle, 1);
    ClearSelection();
}

void VineRemovingPuzzleManager::Cut() {
    // The third cut is reported before it is seen, and the steps below still play it. A view that
    // closes after 2 seconds gets 3.55.
    if (mLevel == cLevels) {
        if (_MiniGameView)
            _MiniGameView->_AutoCloseDelay = mAutoCloseDelay + cLastCut;
        Completed();
    }
    PlaySound(LevelComplete_Clip);
    mNoSceneInput = SceneInputOff();
    DisableInput();
    // Has to come before mLevel++, or the knife would go to the next vine, and after the third
    // there is no place to read.
    SetKnifeParticlePosition();
    Schedule(ShowParticals());
    knifeAnimator->Owner()->SetActive(true);
    // The cut vine stays visible for now, as SetVine() isn't called before EndCut().
    mLevel++;
    SetStringsToSelectSprite();
}

void VineRemovingPuzzleManager::EndCut() {
    mNoSceneInput = {};
    EnableInput();
    ClearSelection();
    SetVine();
    knifeAnimator->Owner()->SetActive(false);
}

Routine VineRemovingPuzzleManager::ShowParticals() {
    // Hidden first so that the burst appears anew, even if the cut before left it shown.
    SetShown(VineBurstPartical, false);
    co_await Seconds(1.23);
    SetShown(VineBurstPartical, true);
}

void VineRemovingPuzzleManager::SetKnifeParticlePosition() {
    const VineRemovingPuzzleData& data = *_VineRemovingPuzzleData;
    const Vec2 knife[] = {data.Level01_Knife_Pos, data.Level02_Knife_Pos, data.Level03_Knife_Pos};
    const Vec2 burst[] = {data.Level01_Particle_Pos, data.Level02_Particle_Pos, data.Level03_Particle_Pos};
    if (KnifeParent)
        KnifeParent->SetLocalPosition(knife[mLevel - 1]);
    if (VineBurstPartical)
        VineBurstPartical->SetLocalPosition(burst[mLevel - 1]);
}

void VineRemovingPuzzleManager::SetVine() {
    // With mLevel 2, vine 1 is hidden and 2 and 3 are shown; with 4, none is left.
    for (int vine = 1; const Ref<Object>& image : VineImages | std::views::take(cLevels))
        SetShown(image, vine++ >= mLevel);
}

void VineRemovingPuzzleManager::SetStringsToSelectSprite() { ShowOnly(StringsToSelectSprites, mLevel - 1); }

void VineRemovingPuzzleManager::ClearSelection() {
    mSelectedStrings.clear();
    for (const Ref<StringButton>& button : Buttons())
        button->Select(false);
}

} // namespace com::quarrow::DQ::DQ_CH7_SC4_PZ7_Vine_Removing_Puzzle
