/*
 * Builds each sign from its level data and lets the finger light it in one stroke. mStroke holds
 * the dots passed so far; a drag stretches an open line from the last of them, and reaching a
 * valid neighbour fixes that line and extends the stroke. The level is won once every dot has all
 * its lines. Dots and dark lines are kept from level to level, while the player's lines are
 * destroyed.
 */
#include "LauncestonNeon.h"

namespace Quarrow::Puzzles::Launceston_LightPuzzle {

DATA_ASSET(LightLevelData)
COMPONENT(Dot)
COMPONENT(LightManager, ResetPuzzle)

static constexpr size_t cLevels = 3;

void Dot::SetUp(int index, Vec2 place) {
    mIndex = index;
    Owner()->SetName(fmt::format("BlueDot{}", index));
    Owner()->SetLocalPosition(place);
    Owner()->SetActive(true);
}

void Dot::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->PressDot(mIndex);
}

LightManager::LightManager() : Puzzle({.id = "Launceston-Lightpuzzle", .resetsToStart = false}) {}

bool LightManager::SetUp() {
    if (levelDict.size() < cLevels)
        return WrongData("levelDict needs {} levels", cLevels);
    // Every level is checked, even beyond the needed ones, because the indexes are later used on
    // the dots without a test.
    for (const Ref<LightLevelData>& level : levelDict)
        for (const LightLevelData::DotData& dot : level->dotDict)
            if (!AreIndexes(dot.connectedDotIndexes, level->dotDict.size()))
                return WrongData("connectedDotIndexes names a dot that its level hasn't");
    return mLevels.SetUp(this, cLevels, [this] { InitializePuzzle(); }, currentPuzzleLevel);
}

// ---- A level ----

void LightManager::InitializePuzzle() {
    mStroke.Clear();
    mIsDrawing = false;
    for (const Ref<SpriteRenderer>& line : mDrawnLines)
        line->Owner()->Destroy();
    mDrawnLines.clear();
    MoveMark();
    // Dots are reused: all are hidden, and SetUp shows those that this level needs. After a level
    // of 5 dots, one of 7 spawns only 2 more.
    ShowAll(mDots, false);
    for (size_t dot = 0; dot < Dots().size(); dot++) {
        if (dot == mDots.size())
            mDots.push_back(Spawn(dotTemplate, _EntitiesParent));
        mDots[dot]->SetUp(static_cast<int>(dot), PlaceOf(dot));
    }
    DrawPattern();
}

void LightManager::DrawPattern() {
    ShowAll(mDarkLines, false);
    size_t used = 0;
    for (int dot = 0; dot < std::ssize(Dots()); dot++)
        for (int other : Dots()[dot].connectedDotIndexes) {
            // A line is listed at both of its dots, so it is drawn from the lower one only: 0 to 3
            // is drawn at 0 and passed over at 3.
            if (other <= dot)
                continue;
            if (used == mDarkLines.size())
                mDarkLines.push_back(Spawn(darkLineTemplate, _EntitiesParent));
            SetShown(mDarkLines[used], true);
            DrawLineBetweenDots(mDarkLines[used++], PlaceOf(dot), PlaceOf(other));
        }
}

void LightManager::DrawLineBetweenDots(const Ref<SpriteRenderer>& line, Vec2 from, Vec2 to) const {
    line->Owner()->SetLocalPosition(Lerp(from, to, 0.5f));
    // Stretches the picture along x: dots 1.8 apart with a picture of 3.6 give a scale of 0.5.
    line->Owner()->SetScale({Distance(from, to) / connectLineLength, 1});
    line->Owner()->SetLocalAngle((to - from).Angle());
}

// ---- The finger ----

void LightManager::PressDot(int dot) {
    if (mStroke.Points().empty()) // from now on, the stroke begins here
        mStroke.Extend(dot);
    MoveMark();
}

void LightManager::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !TakesInput();
    if (event.cancelDrag)
        return;
    PlaySound(_Click);
    mFinger.Begin(event.pressedBoard);
    if (mStroke.Points().empty())
        return;
    const int start = mStroke.Points().back();
    const Ref<Dot> dot = event.hit->GetAbove<Dot>();
    const bool takesUpLine = mOpenLine && !dot && event.hit->IsBelow(_EntitiesParent);
    // Drawing goes on only from the stroke's last dot or by taking up an open line between dots,
    // and not from a dot whose lines are all lit.
    mIsDrawing = !IsFull(start) && (takesUpLine || dot == mDots[start]);
}

void LightManager::OnDrag(PointerEvent& event) {
    for (Vec2 place : mFinger.MoveTo(event)) {
        // Asked again for each place, because completing a line may end the stroke or win the
        // level halfway through the loop.
        if (!mIsDrawing || !TakesInput())
            return;
        Ref<Dot> dot = DotAt(place);
        if (dot && IsValid(dot->Index()))
            CompleteCurrentLine(dot->Index());
        else if (!dot || dot->Index() != mStroke.Points().back())
            DrawPendingLine(place);
    }
}

Ref<Dot> LightManager::DotAt(Vec2 place) const { return PieceAt<Dot>(Owner()->BoardToWorld(place)); }

bool LightManager::IsValid(int dot) const {
    const int start = mStroke.Points().back();
    // The dot has to be a neighbour whose line isn't lit yet. The stroke may pass a dot again, but
    // not a line.
    return std::ranges::count(Dots()[start].connectedDotIndexes, dot) && !mStroke.Has(start, dot);
}

bool LightManager::IsFull(int dot) const {
    // A dot without lines counts as full, so it doesn't keep the level from being won.
    return std::ranges::all_of(Dots()[dot].connectedDotIndexes, [&](int other) { return mStroke.Has(dot, other); });
}

void LightManager::DrawPendingLine(Vec2 place) {
    if (!mOpenLine)
        mDrawnLines.push_back(mOpenLine = Spawn(userLineTemplate, _EntitiesParent));
    // Dots are placed within _EntitiesParent but the finger on the board, so the finger's place is
    // converted first.
    DrawLineBetweenDots(mOpenLine, PlaceOf(mStroke.Points().back()), _EntitiesParent->ToLocal(Owner()->BoardToWorld(place)));
}

void LightManager::CompleteCurrentLine(int dot) {
    // Has to come before Extend, since the line starts at the stroke's last dot. It also spawns
    // the line if the finger reached the dot before any was open.
    DrawPendingLine(mDots[dot]->Owner()->BoardPosition());
    mOpenLine->_Sprite = validLine;
    // The line stays in mDrawnLines, which is how the next InitializePuzzle finds and destroys it.
    mOpenLine = nullptr;
    mStroke.Extend(dot);
    mIsDrawing = !IsFull(dot);
    MoveMark();
    ValidateSolution();
}

void LightManager::MoveMark() {
    SetShown(strokeMark, !mStroke.Points().empty());
    if (strokeMark && !mStroke.Points().empty())
        strokeMark->SetLocalPosition(PlaceOf(mStroke.Points().back()));
}

void LightManager::ValidateSolution() {
    // In a triangle, the stroke 0, 1, 2 leaves dots 0 and 2 unfilled; going back to 0 fills both.
    for (int dot = 0; dot < std::ssize(Dots()); dot++)
        if (!IsFull(dot))
            return;
    mLevels.Win(1, PlayNextLevelAudio);
}

} // namespace Quarrow::Puzzles::Launceston_LightPuzzle
