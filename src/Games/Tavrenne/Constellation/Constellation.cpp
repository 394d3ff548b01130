/*
 * Turns finger strokes over stars into a figure and compares it with the solution of the current
 * level. Each star passes its pointer events to StarManager, where Press, OnDragingObject and
 * Release share mSelectedStars, mIsDrawing and mLastStar. A stroke is judged only when a release
 * isn't forced. A match schedules GenerateNextLevel, or on the last level ClearSoon together with
 * Completed. mLevels holds the level number, and CurrentLevelData looks up the objects for it.
 */
#include "Constellation.h"

namespace com::quarrow::KH2::CH7::S3::PZ9::Constellation_Puzzle {

COMPONENT(ConstellationPuzzleManager)
COMPONENT(StarLight)
COMPONENT(LineController)
COMPONENT(RockManager, ResetStones)
COMPONENT(StarManager, PlaySound)

ConstellationPuzzleManager::ConstellationPuzzleManager() : Puzzle({.resetsToStart = false}) {}

bool ConstellationPuzzleManager::SetUp() {
    // The other overrides use mStars without a check, so a board without a StarManager has to fail
    // here.
    mStars = FindOnBoard<StarManager>(*Owner());
    return mStars ? mStars->Init() : WrongData("it needs a StarManager");
}

void ConstellationPuzzleManager::LayOut() { mStars->LayOut(); }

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
    SetDrawn(_SprRen, true);
    SetShown(starGlow, false);
    SetShown(starGlow_UponBeingLastTouched, false);
}

void StarLight::StartBlinking() {
    StopBlinking();
    SetShown(starGlow_UponBeingLastTouched, true);
    mBlink =
        Play(FadeTo(starGlow_UponBeingLastTouched, 0, 0.5f, {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
}

void StarLight::StopBlinking() {
    // The killed fade leaves the glow at whatever alpha it had reached. Setting the colour gives
    // the next blink the same start.
    mBlink.Kill();
    SetColor(starGlow_UponBeingLastTouched, {});
}

void StarLight::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput() && Stars()->Press(this))
        Game()->PlayDraggingSound();
}

// Neither call asks TakesInput. StarManager ignores both while mIsDrawing is false, so a press
// refused while nothing is being drawn leads nowhere.
void StarLight::OnDrag(PointerEvent& event) { Stars()->OnDragingObject(event); }
void StarLight::OnPointerUp(PointerEvent& event) { Stars()->Release(event.forced); }

// ---- Lines ----

void LineController::SetUpLine(const std::vector<Ref<StarLight>>& stars) {
    ResetLine();
    for (const Ref<StarLight>& star : stars)
        Line()->_Points.push_back(Line()->Owner()->ToLocal(star->Owner()->Position()));
}

void LineController::UpdateLine(Vec2 from, Vec2 to) {
    Ref<Object> frame = Line()->Owner();
    Line()->_Points = {frame->ToLocal(frame->BoardToWorld(from)), frame->ToLocal(frame->BoardToWorld(to))};
}

// ---- Stones ----

Routine RockManager::StoneAnimation(int level) {
    // Takes the level just solved, so it has to run before mLevels moves on: it hides figure level
    // and later shows figure level + 1.
    SetShown(EntryOf(constellationList, level), false);
    const auto stones = EntryOf(StoneLevel, level);
    ShowAll(stones.stonePack, true);
    // The stones travel for 0.8 of pieceDuration, but the wait lasts all of it. With 1 second they
    // arrive after 0.8 and rest for 0.2 before the rock replaces them. A stone without a goal
    // stays where it is.
    for (size_t i = 0; i < stones.stonePack.size(); i++)
        if (Ref<Object> goal = EntryOf(stones.stonePack_Pos, i))
            Play(LocalMoveTo(stones.stonePack[i], goal->LocalPosition(), pieceDuration * 0.8f));
    co_await Seconds(pieceDuration);
    SetShown(rock, true);
    SetShown(EntryOf(constellationList, level + 1), true);
    ShowAll(stones.stonePack, false);
}

void RockManager::StarsOnSkip() {
    ShowOnly(constellationList, 2);
    for (const auto& level : StoneLevel)
        ShowAll(level.stonePack, false);
}

// ---- The levels ----

std::array<StarManager::Level, 3> StarManager::Levels() const {
    // The position in this array is the level number, counted from 0.
    return {{{conStar_1, conAllStar_1, contStarList_1},
             {conStar_2, conAllStar_2, contStarList_2},
             {conStar_3, conAllStar_3, contStarList_3}}};
}

bool StarManager::Init() {
    return mLevels.SetUp(&*Game(), Levels().size(), [this] { LayOutLevel(); });
}

void StarManager::LayOutLevel() {
    ResetSelectedStar();
    // During opening only the stroke is cleared; the constellations and the alpha of their stars
    // stay untouched.
    if (Game()->IsOpening())
        return;
    ShowOnly<Object>({conStar_1, conStar_2, conStar_3}, mLevels.Current());
    // A fade of zero seconds sets the alpha at once. Stars of a level won earlier were faded to 0
    // and would stay invisible after a restart.
    for (const Ref<SpriteRenderer>& star : CurrentLevelData().stars)
        Play(FadeTo(star, 1, 0));
}

void StarManager::ResetSelectedStar() {
    line->ResetLine();
    tempLine->ResetLine();
    // Has to come before Clear, because the stroke is the record of which stars are lit.
    for (const Ref<StarLight>& star : mSelectedStars.Points())
        star->Reset();
    mSelectedStars.Clear();
    mLastStar = nullptr;
    mIsDrawing = false;
}

void StarManager::PlaySound(Sounds sound) {
    // The order here has to follow the enumerators of Sounds.
    Puzzle::PlaySound(std::array{m_stoneSound, m_starSound, m_LevelChangeSound}.at(static_cast<size_t>(sound)));
}

// ---- The finger ----

bool StarManager::Press(const Ref<StarLight>& star) {
    // Once the finger has lifted, only the star where the stroke waits can take it up again.
    if (mIsDrawing || (mLastStar && mLastStar != star))
        return false;
    if (mLastStar) {
        star->StopBlinking();
        SetShown(star->starGlow_UponBeingLastTouched, false);
        mLastStar = nullptr;
    }
    mIsDrawing = true;
    // The way starts at the star's own position, not at the point of the touch.
    mFinger.Begin(star->Owner()->BoardPosition());
    StarSelect(star);
    return true;
}

void StarManager::OnDragingObject(const PointerEvent& finger) {
    for (Vec2 place : mIsDrawing ? mFinger.MoveTo(finger) : std::vector<Vec2>()) {
        // Leaving the circle counts as a normal release, so the stroke is judged. The return
        // matters: another UpdateLine would bring back the line that Release has just cleared.
        if (!IsInCircle(place)) {
            Release(false);
            return;
        }
        if (Ref<StarLight> star = StarAt(place))
            StarSelect(star);
        // Comes after StarSelect, so that the loose line starts at a star added in this very step.
        tempLine->UpdateLine(mSelectedStars.Points().back()->Owner()->BoardPosition(), place);
    }
}

bool StarManager::IsInCircle(Vec2 place) const {
    // Both points have to be in this object's space, so the centre is expected to be its direct
    // child. A distance equal to the radius is still inside.
    return Distance(Owner()->ToLocal(Owner()->BoardToWorld(place)), _CenterOfCIrcle->LocalPosition()) <= RadiusOfCircle;
}

Ref<StarLight> StarManager::StarAt(Vec2 place) const { return PieceAt<StarLight>(Owner()->BoardToWorld(place)); }

void StarManager::StarSelect(const Ref<StarLight>& star) {
    // Read before Extend, which may add the star.
    const bool isFirst = mSelectedStars.Points().empty();
    if (!mSelectedStars.Extend(star))
        return;
    SetShown(star->starGlow, true);
    line->SetUpLine(mSelectedStars.Points());
    if (!isFirst) // the press has its own sound
        Game()->PlayDraggingSound();
}

void StarManager::Release(bool forced) {
    // Makes a second release harmless to the stroke: after a drag out of the circle, the finger's
    // later lift finds mIsDrawing false and ends here.
    if (!std::exchange(mIsDrawing, false))
        return;
    tempLine->ResetLine();
    Game()->StopDraggingSound();
    mLastStar = mSelectedStars.Points().back();
    mLastStar->StartBlinking();
    if (!forced)
        CheckCondition();
}

void StarManager::CheckCondition() {
    if (!mSelectedStars.DrawsSameAs(Stroke(CurrentLevelData().solution)))
        return;
    // Reset ends the blinking but also hides starGlow, which is therefore shown again.
    mLastStar->Reset();
    SetShown(mLastStar->starGlow, true);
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
    // Both locks live as long as the routine. With the default times and a rockManager that is 1 +
    // 0.5 + 1 = 2.5 seconds.
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    if (rockManager)
        co_await rockManager->StoneAnimation(mLevels.Current());
    ResetSelectedStar();
    for (const Ref<SpriteRenderer>& star : CurrentLevelData().stars)
        Play(FadeTo(star, 0, fadeOutTime));
    co_await Seconds(fadeOutTime);
    mLevels.Win(0);
    // LayOutLevel gives stars full alpha, so they are set to 0 first and then faded in.
    for (const Ref<SpriteRenderer>& star : CurrentLevelData().stars) {
        Play(FadeTo(star, 0, 0));
        Play(FadeTo(star, 1, fadeInTime));
    }
    co_await Seconds(fadeInTime + 0.5);
}

Routine StarManager::ClearSoon() {
    co_await Seconds(0.8);
    ResetSelectedStar();
    // Skip lights these stars without putting them into mSelectedStars, so ResetSelectedStar
    // doesn't reach them.
    for (const Ref<StarLight>& star : contStarList_3)
        SetShown(star->starGlow, false);
}

void StarManager::Skip() {
    if (rockManager)
        rockManager->StarsOnSkip();
    mLevels.StartOver(2);
    // Laying out clears the line, so the figure has to be drawn after it.
    mLevels.LayOut();
    std::vector<Ref<StarLight>> figure = contStarList_3;
    // Repeats the first star to close the figure: A, B, C is drawn as A, B, C, A.
    figure.push_back(figure.front());
    line->SetUpLine(figure);
    for (const Ref<StarLight>& star : contStarList_3)
        SetShown(star->starGlow, true);
    Schedule(ClearSoon());
}

} // namespace com::quarrow::KH2::CH7::S3::PZ9::Constellation_Puzzle
