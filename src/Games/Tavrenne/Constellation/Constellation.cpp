#include "Constellation.h"

namespace com::quarrow::KH2::CH7::S3::PZ9::Constellation_Puzzle {

COMPONENT(ConstellationPuzzleManager)
COMPONENT(StarLight)
COMPONENT(LineController)
COMPONENT(RockManager, ResetStones)
COMPONENT(StarManager, PlaySound)

ConstellationPuzzleManager::ConstellationPuzzleManager() : Puzzle({.resetsToStart = false}) {}

bool ConstellationPuzzleManager::SetUp() {
    mStars = Owner()->GetBelow<StarManager>(true);
    return mStars ? mStars->Init() : WrongData("it needs a StarManager");
}

void ConstellationPuzzleManager::LayOut() {
    if (IsOpening())
        mStars->rockManager->StartOver();
    mStars->LayOut();
}

void ConstellationPuzzleManager::ResetGame() {
    Puzzle::ResetGame();
    if (!IsSolved())
        Announce(Announce::ButtonsBack);
}

void ConstellationPuzzleManager::ShowSolved() { mStars->Skip(); }
void ConstellationPuzzleManager::Solved() { mStars->StartOver(); }

// ---- A star ----

Ref<StarManager> StarLight::Stars() const { return Game()->Owner()->GetBelow<StarManager>(); }

void StarLight::Reset() {
    StopBlinking();
    _SprRen->SetEnabled(true);
    starGlow->SetActive(false);
    SetShown(starGlow_UponBeingLastTouched, false);
}

void StarLight::StartBlinking() {
    StopBlinking();
    SetShown(starGlow_UponBeingLastTouched, true);
    mBlink =
        Play(FadeTo(starGlow_UponBeingLastTouched, 0, 0.5f, {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
}

void StarLight::StopBlinking() {
    mBlink.Kill();
    starGlow_UponBeingLastTouched->_Color = {};
}

void StarLight::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput() && Stars()->Press(this))
        Game()->PlayDraggingSound();
}

void StarLight::OnDrag(PointerEvent& event) { Stars()->OnDragingObject(event); }
void StarLight::OnPointerUp(PointerEvent& event) { Stars()->Release(event.forced); }

// ---- Lines ----

void LineController::SetUpLine(const std::vector<Ref<StarLight>>& stars) {
    ResetLine();
    for (const Ref<StarLight>& star : stars)
        Get<LineRenderer>()->_Points.push_back(Owner()->ToLocal(star->Owner()->Position()));
}

void LineController::UpdateLine(Vec2 from, Vec2 to) {
    Get<LineRenderer>()->_Points = {Owner()->ToLocal(Owner()->BoardToWorld(from)), Owner()->ToLocal(Owner()->BoardToWorld(to))};
}

// ---- Stones ----

void RockManager::StartOver() {
    SetShown(rock, false);
    ResetStones();
    for (const auto& level : StoneLevel)
        for (const Ref<Object>& stone : level.stonePack) {
            SetShown(stone, false);
            stone->SetLocalPosition(mStartPlaces.try_emplace(&*stone, stone->LocalPosition()).first->second);
        }
}

Routine RockManager::StoneAnimation(int level) {
    SetShown(constellationList.at(level), false);
    const std::vector<Ref<Object>> stones =
        level < std::ssize(StoneLevel) ? StoneLevel[level].stonePack : std::vector<Ref<Object>>();
    for (size_t stone = 0; stone < stones.size(); stone++) {
        SetShown(stones[stone], true);
        Play(LocalMoveTo(stones[stone], StoneLevel[level].stonePack_Pos.at(stone)->LocalPosition(), pieceDuration * 0.8f));
    }
    co_await Seconds(pieceDuration);
    SetShown(rock, true);
    SetShown(constellationList.at(level + 1), true);
    ShowAll(stones, false);
}

void RockManager::ShowFigure(int level) const { ShowOnly(constellationList, level); }

void RockManager::StarsOnSkip() {
    ShowFigure(2);
    for (const auto& level : StoneLevel)
        ShowAll(level.stonePack, false);
}

// ---- The levels ----

std::array<StarManager::Level, 3> StarManager::Levels() const {
    return {{{conStar_1, conAllStar_1, contStarList_1},
             {conStar_2, conAllStar_2, contStarList_2},
             {conStar_3, conAllStar_3, contStarList_3}}};
}

bool StarManager::Init() {
    for (const Level& level : Levels()) {
        for (const Ref<SpriteRenderer>& star : level.stars)
            if (!star || !star->Get<StarLight>())
                return Game()->WrongData("each star of its conAllStar lists needs a StarLight");
        if (level.solution.empty())
            return Game()->WrongData("each of its contStarList lists needs stars");
    }
    if (rockManager->constellationList.size() < Levels().size())
        return Game()->WrongData("constellationList needs the figures of three levels");
    for (const auto& level : rockManager->StoneLevel)
        if (level.stonePack_Pos.size() < level.stonePack.size())
            return Game()->WrongData("stonePack_Pos needs a place for each stone");
    return mLevels.SetUp(&*Game(), Levels().size(), [this] { LayOutLevel(); });
}

void StarManager::LayOutLevel() {
    for (const Level& level : Levels())
        level.shown->SetActive(level.shown == CurrentLevelData().shown);
    ResetSelectedStar();
    for (const Ref<SpriteRenderer>& star : CurrentLevelData().stars) {
        star->_Color.a = 1;
        star->Get<StarLight>()->Reset();
    }
}

void StarManager::ResetSelectedStar() {
    line->ResetLine();
    tempLine->ResetLine();
    for (const Ref<StarLight>& star : selectedStars.Points())
        star->starGlow->SetActive(false);
    selectedStars.Clear();
    lastStarTouched = nullptr;
    isValidDragGoingOn = false;
}

void StarManager::PlaySound(Sounds sound) {
    Puzzle::PlaySound(std::array{m_stoneSound, m_starSound, m_LevelChangeSound}.at(static_cast<size_t>(sound)));
}

// ---- The finger ----

bool StarManager::Press(const Ref<StarLight>& star) {
    if (isValidDragGoingOn || (lastStarTouched && lastStarTouched != star))
        return false;
    if (lastStarTouched) {
        star->StopBlinking();
        SetShown(star->starGlow_UponBeingLastTouched, false);
        lastStarTouched = nullptr;
    }
    isValidDragGoingOn = true;
    mFinger.Begin(star->Owner()->BoardPosition());
    StarSelect(star);
    return true;
}

void StarManager::OnDragingObject(const PointerEvent& finger) {
    for (Vec2 place : isValidDragGoingOn ? mFinger.MoveTo(finger.board) : std::vector<Vec2>()) {
        if (!IsInCircle(place)) {
            Release(false);
            return;
        }
        if (Ref<StarLight> star = StarAt(place))
            StarSelect(star);
        tempLine->UpdateLine(selectedStars.Points().back()->Owner()->BoardPosition(), place);
    }
}

bool StarManager::IsInCircle(Vec2 place) const {
    return Distance(Owner()->ToLocal(Owner()->BoardToWorld(place)), _CenterOfCIrcle->LocalPosition()) <= RadiusOfCircle;
}

Ref<StarLight> StarManager::StarAt(Vec2 place) const { return PieceAt<StarLight>(Owner()->BoardToWorld(place)); }

void StarManager::StarSelect(const Ref<StarLight>& star) {
    const bool isFirst = selectedStars.Points().empty();
    if (!selectedStars.Extend(star))
        return;
    star->starGlow->SetActive(true);
    line->SetUpLine(selectedStars.Points());
    if (!isFirst) // the press has its own sound
        Game()->PlayDraggingSound();
}

void StarManager::Release(bool forced) {
    if (!std::exchange(isValidDragGoingOn, false))
        return;
    tempLine->ResetLine();
    Game()->StopDraggingSound();
    lastStarTouched = selectedStars.Points().back();
    lastStarTouched->StartBlinking();
    if (!forced)
        CheckCondition();
}

void StarManager::CheckCondition() {
    if (!selectedStars.DrawsSameAs(Stroke(CurrentLevelData().solution)))
        return;
    lastStarTouched->Reset();
    lastStarTouched->starGlow->SetActive(true);
    Game()->PlayConstellationCompletionSound();
    if (!mLevels.IsLast()) {
        Schedule(GenerateNextLevel());
        return;
    }
    Schedule(ClearSoon());
    Game()->Completed();
}

// ---- After a level ----

Routine StarManager::GenerateNextLevel() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    co_await rockManager->StoneAnimation(mLevels.Current());
    ResetSelectedStar();
    for (const Ref<SpriteRenderer>& star : CurrentLevelData().stars)
        Play(FadeTo(star, 0, fadeOutTime));
    co_await Seconds(fadeOutTime);
    mLevels.Win(0);
    for (const Ref<SpriteRenderer>& star : CurrentLevelData().stars) {
        star->_Color.a = 0;
        Play(FadeTo(star, 1, fadeInTime));
    }
    co_await Seconds(fadeInTime + 0.5);
}

Routine StarManager::ClearSoon() {
    co_await Seconds(0.8);
    ResetSelectedStar();
    for (const Ref<StarLight>& star : contStarList_3)
        star->starGlow->SetActive(false);
}

void StarManager::Skip() {
    rockManager->StarsOnSkip();
    mLevels.StartOver(2);
    mLevels.LayOut();
    std::vector<Ref<StarLight>> figure = contStarList_3;
    figure.push_back(figure.front());
    line->SetUpLine(figure);
    for (const Ref<StarLight>& star : contStarList_3)
        star->starGlow->SetActive(true);
    Schedule(ClearSoon());
}

} // namespace com::quarrow::KH2::CH7::S3::PZ9::Constellation_Puzzle
