/*
 * Decides where the ghost stands, which sign it carries and which signs are captured. Capture
 * takes the carried sign and Flee lets the ghost keep it or swap it; both then send it to another
 * place, except after the last capture. mPlace is where it stands and mSign the place whose sign
 * it carries, and the two part only when it flees with its last sign.
 */
#include "CameraHandler.h"

namespace com::quarrow::dq::ch6::cameraminigame {

COMPONENT(CameraMiniGameManager, OnClickPopupClose)

CameraMiniGameManager::CameraMiniGameManager()
    : Puzzle({.id = "DQ_CH6_SC2_PZ8_Camera_MiniGame", .completion = cButtonsBackFirst, .hides = Buttons::Both, .resets = false}) {
}

bool CameraMiniGameManager::SetUp() {
    mCamera = FindOnBoard<CameraHandler>(*Owner());
    isboxtutorialcompleted = isboxtutorialcompleted || !tutorialpopup;
    auto isOpen = [this](int place) { return !cameraminigameLevelDatas[place].issolved; };
    // When mPlace is still -1, OtherPlaces leaves out no place for being the present one.
    if (std::ranges::count_if(OtherPlaces(), isOpen) < cSigns)
        return WrongData("cameraminigameLevelDatas needs {} places for the ghost", cSigns);
    // currentBardata adds the number of captured signs to barlevel, so a barlevel of 2 needs
    // layouts 2 to 6, seven in all. A negative one has its own test, as -1 would pass the second
    // with four layouts.
    if (barlevel < 0 || barLevelDatas.size() < static_cast<size_t>(barlevel + cSigns))
        return WrongData("barLevelDatas needs {} layouts from barlevel on", cSigns);
    for (const BarLevelData& bar : barLevelDatas | std::views::drop(barlevel) | std::views::take(cSigns))
        if (!bar.startplaceforgreenbar || !bar.endplaceforgreenbar || !bar.startplaceforpointer ||
            !AreIndexes({bar.startpoint, bar.endpoint}, mCamera->start_end_points.size()))
            return WrongData("each of barLevelDatas needs a green zone, and places for the pointer among start_end_points");
    return true;
}

void CameraMiniGameManager::LayOut() {
    // Cleared before Oninit, which skips places whose signs are captured.
    mCapturedSigns.clear();
    SetShown(doorsymbolparent, true);
    Oninit();
    mCamera->OnInit();
}

void CameraMiniGameManager::ShowTexts() { SetText(mCamera->tutorial_feedback_text, tutorialfeedback.GetLocalized()); }

void CameraMiniGameManager::Ready() { mCamera->SetClampPosition(); }

void CameraMiniGameManager::ShowSolved() {
    SetShown(tutorialpopup, false);
    for (const CameraminigameLevelData& place : cameraminigameLevelDatas) {
        SetDrawn(place.camerasymbol, true);
        SetDrawn(place.doorrenderer, true);
    }
}

void CameraMiniGameManager::Solved() {
    SetShown(currentleveldata().ghost, false);
    Schedule(mCamera->AnimationTriggerforLastSymbol());
}

void CameraMiniGameManager::OnClickPopupClose() {
    SetShown(tutorialpopup, false);
    // Set before the camera resumes, since its CanSnap reads this flag.
    isboxtutorialcompleted = true;
    mCamera->ResumeOnTutorial();
}

std::string CameraMiniGameManager::FeedbackToMiss(TappedColors zone) const {
    // Green and NONE give an empty text, and so does yellow when it has no texts to choose from.
    if (zone == TappedColors::YELLOW && !yellowfeedback.empty())
        return Random::Pick(yellowfeedback).GetLocalized();
    return zone == TappedColors::RED ? redfeedback.GetLocalized() : "";
}

// ---- The ghost ----

std::vector<int> CameraMiniGameManager::OtherPlaces() const {
    std::vector<int> places;
    for (int place = 0; place < std::ssize(cameraminigameLevelDatas); place++)
        if (place != mPlace && cameraminigameLevelDatas[place].targettocapture)
            places.push_back(place);
    return places;
}

void CameraMiniGameManager::Oninit() {
    // With three signs captured and the ghost at a fourth place, one of the five places that SetUp
    // demands is still left to pick.
    std::vector<int> fitting = OtherPlaces();
    std::erase_if(fitting, [this](int place) {
        return cameraminigameLevelDatas[place].issolved || std::ranges::count(mCapturedSigns, place);
    });
    MoveGhostTo(Random::Pick(fitting));
    mSign = mPlace;
}

void CameraMiniGameManager::Capture() {
    SetDrawn(CarriedSign().camerasymbol, true);
    SetDrawn(CarriedSign().doorrenderer, true);
    mCapturedSigns.push_back(mSign);
    if (!HasAllSigns())
        Oninit();
}

// With its last sign the ghost may appear anywhere, so that the player can't wait for it at the only place that is left.
void CameraMiniGameManager::Flee() {
    // With just five open places, Oninit would find none here. MoveGhostTo alone leaves mSign
    // untouched, so the ghost keeps its sign wherever it appears.
    if (Captured() == cSigns - 1)
        MoveGhostTo(Random::Pick(OtherPlaces()));
    else
        Oninit();
}

void CameraMiniGameManager::MoveGhostTo(int place) {
    // The old ghost is hidden while mPlace still points to it. Before the first move mPlace is -1,
    // for which at() would throw.
    if (mPlace >= 0) {
        SetShown(currentleveldata().ghost, false);
        SetAlpha(currentleveldata().ghostrenderer, 1); // it has faded, but may come back
    }
    mPlace = place;
    SetShown(currentleveldata().ghost, true);
}

} // namespace com::quarrow::dq::ch6::cameraminigame
