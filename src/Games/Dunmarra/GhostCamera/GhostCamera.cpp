#include "CameraHandler.h"

namespace com::quarrow::dq::ch6::cameraminigame {

COMPONENT(CameraMiniGameManager, OnClickPopupClose)

CameraMiniGameManager::CameraMiniGameManager()
    : Puzzle({.id = "DQ_CH6_SC2_PZ8_Camera_MiniGame", .completion = cButtonsBackFirst, .hides = Buttons::Both, .resets = false}) {
}

bool CameraMiniGameManager::SetUp() {
    cameraHandler = Owner()->GetBelow<CameraHandler>(true);
    if (std::ranges::count(cameraminigameLevelDatas, false, &CameraminigameLevelData::issolved) < cSigns)
        return WrongData("cameraminigameLevelDatas needs {} places for the ghost", cSigns);
    if (barlevel < 0 || barLevelDatas.size() < static_cast<size_t>(barlevel + cSigns))
        return WrongData("barLevelDatas needs {} layouts from barlevel on", cSigns);
    for (const BarLevelData& bar : barLevelDatas)
        if (!AreIndexes({bar.startpoint, bar.endpoint}, cameraHandler->start_end_points.size()))
            return WrongData("startpoint and endpoint of barLevelDatas have to be among start_end_points");
    if (yellowfeedback.empty() || cameraHandler->each_particle_start_pos.size() < trailParticle.size())
        return WrongData("it needs a line of yellowfeedback, and a place in each_particle_start_pos for each trailParticle");
    return true;
}

void CameraMiniGameManager::LayOut() {
    m_solvedLeveldatas.clear();
    for (const CameraminigameLevelData& place : cameraminigameLevelDatas) {
        place.ghost->SetActive(false);
        place.camerasymbol->SetEnabled(false);
        place.doorrenderer->SetEnabled(false);
    }
    for (const Ref<SpriteRenderer>& picture : {halfdoorrender, dooropenrenderer, closedrendere})
        picture->SetEnabled(false);
    doorsymbolparent->SetActive(true);
    tutorialpopup->SetActive(false);
    Oninit();
    cameraHandler->OnInit();
}

void CameraMiniGameManager::ShowTexts() { cameraHandler->tutorial_feedback_text->_Text = tutorialfeedback.GetLocalized(); }

void CameraMiniGameManager::Ready() { cameraHandler->SetClampPosition(); }

void CameraMiniGameManager::ShowSolved() {
    tutorialpopup->SetActive(false);
    for (const CameraminigameLevelData& place : cameraminigameLevelDatas) {
        place.camerasymbol->SetEnabled(true);
        place.doorrenderer->SetEnabled(true);
    }
}

void CameraMiniGameManager::Solved() {
    currentleveldata().ghost->SetActive(false);
    Schedule(cameraHandler->AnimationTriggerforLastSymbol());
}

void CameraMiniGameManager::OnClickPopupClose() {
    tutorialpopup->SetActive(false);
    isboxtutorialcompleted = true;
    cameraHandler->ResumeOnTutorial();
}

// ---- The ghost ----

void CameraMiniGameManager::Oninit() {
    std::vector<int> fitting;
    for (int place = 0; place < static_cast<int>(cameraminigameLevelDatas.size()); place++)
        if (!cameraminigameLevelDatas[place].issolved && !std::ranges::count(m_solvedLeveldatas, place) && place != mPlace)
            fitting.push_back(place);
    MoveGhostTo(Random::Pick(fitting));
    mSign = mPlace;
}

// With its last sign the ghost may appear anywhere, so that the player can't wait for it at the only place that is left.
void CameraMiniGameManager::Level5() {
    const int others = static_cast<int>(cameraminigameLevelDatas.size()) - 1, place = Random::Int(0, others);
    MoveGhostTo(place < mPlace ? place : place + 1);
}

void CameraMiniGameManager::MoveGhostTo(int place) {
    if (mPlace >= 0)
        currentleveldata().ghost->SetActive(false);
    mPlace = place;
    currentleveldata().ghostrenderer->_Color.a = 1;
    currentleveldata().ghost->SetActive(true);
}

} // namespace com::quarrow::dq::ch6::cameraminigame
