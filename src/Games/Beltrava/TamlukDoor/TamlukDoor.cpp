/*
 * Lets the player drag discs, joined by lines, between nine holders until they form the
 * arrangement of the level. Holders and discs are numbered separately: mHolders tells which disc
 * stands on which holder, and lines remember discs, so they follow them. A drag only moves
 * pictures; Snap books the new holder at its end, judges the lines again and tests the solution. A
 * solved level runs through OpenLock, which clears the pieces before the next level makes its own.
 * Routines that change the board hold a Busy lock meanwhile.
 */
#include "TamlukDoor.h"

namespace com::quarrow::bx::TamlukDoorPuzzle {

DATA_ASSET(TamlukDoorPuzzleScriptableObject)
COMPONENT(CircuitCircleTriggerScript)
COMPONENT(LineTriggerScript)
COMPONENT(TamlukDoorPuzzleManager)

static constexpr int cHolders = 9, cLevels = 3, cLinkHolder = 5; // the last line of a level leads from there to the lock
static constexpr float cSnapSeconds = 0.15f;
static constexpr float cReachOfOccupied = 2 / 3.0f; // the part of the way that a disc can be pulled to an occupied holder

void CircuitCircleTriggerScript::OnBeginDrag(PointerEvent& event) {
    // A drag that the manager refuses is cancelled here, since the other two handlers rely on the
    // mCurrentHolder that OnBeginDragManager sets.
    event.cancelDrag = !Game()->OnBeginDragManager(event.pressedWorld, _CircuitCircleID);
}
void CircuitCircleTriggerScript::OnDrag(PointerEvent& event) { Game()->OnDragManager(event.world); }
void CircuitCircleTriggerScript::OnEndDrag(PointerEvent& event) { Game()->OnEndDragManager(event.world, event.forced); }

void LineTriggerScript::ShowGlow(bool glows) const {
    SetShown(_GlowLine, glows);
    SetShown(_GreyLine, !glows);
}

// ---- The pieces ----

bool TamlukDoorPuzzleManager::SetUp() {
    const TamlukDoorPuzzleScriptableObject& data = *mPuzzleData;
    if (std::min(data._HoldersCoordinates.size(), data._HoldersAdjacencies.size()) < cHolders)
        return WrongData("it needs {} holders, each with its _HoldersAdjacencies", cHolders);
    // cNone is allowed as a filler in these lists, and HolderTowards drops it.
    for (const Column& neighbours : data._HoldersAdjacencies)
        if (std::ranges::any_of(neighbours.values, [](int holder) { return holder < cNone || holder >= cHolders; }))
            return WrongData("_HoldersAdjacencies names a holder that isn't there");
    // The tables are read before mLevels is set up, because InitLevel takes its pieces from them.
    // The first failure ends the chain.
    return ReadLevels(mStarts, data._LevelsInitHoldersOccupied, data._LevelsInitCircuitLinesIndex0,
                      data._LevelsInitCircuitLinesIndex1) &&
           ReadLevels(mSolutions, data._LevelsSolutionHoldersOccupied, data._LevelsSolutionCircuitLinesIndex0,
                      data._LevelsSolutionCircuitLinesIndex1) &&
           mLevels.SetUp(this, cLevels, [this] { InitLevel(mLevels.Current()); });
}

// Each disc needs a valid holder of its own, and each line has to end on holders with discs. With
// discs on 0, 2 and 5, a line from 2 to 5 passes, one from 2 to 4 doesn't. MakePieces relies on
// this when it looks up the disc at each end.
static bool IsSound(const Arrangement& arrangement) {
    auto isTaken = [&](int holder) { return std::ranges::count(arrangement.discs, holder) == 1; };
    return AreIndexes(arrangement.discs, cHolders) && std::ranges::all_of(arrangement.discs, isTaken) &&
           std::ranges::all_of(arrangement.lines | std::views::join, isTaken);
}

bool TamlukDoorPuzzleManager::ReadLevels(std::vector<Arrangement>& levels, const std::vector<Column>& discs,
                                         const std::vector<Column>& from, const std::vector<Column>& to) {
    if (std::min({discs.size(), from.size(), to.size()}) < cLevels)
        return WrongData("each of its tables needs {} levels", cLevels);
    for (int level = 0; level < cLevels; level++) {
        const std::vector<int>&first = from[level].values, &second = to[level].values;
        Arrangement arrangement = {discs[level].values, {}};
        for (size_t line = 0; line < std::min(first.size(), second.size()); line++)
            arrangement.lines.push_back({first[line], second[line]});
        if (first.size() > second.size() || !IsSound(arrangement))
            return WrongData("in level {}, a disc has no holder of its own, or a line ends where none stands", level);
        levels.push_back(arrangement);
    }
    return true;
}

// The old pieces go first, since InitLevel only adds new ones. Blink is started once here and
// serves the levels that follow as well.
void TamlukDoorPuzzleManager::LayOut() {
    DestroyObjects();
    mLevels.LayOut();
    Schedule(Blink());
}

void TamlukDoorPuzzleManager::ShowSolved() {
    DestroyObjects();
    DrawSolution(mLevels.Current());
}

void TamlukDoorPuzzleManager::InitLevel(int level) {
    mCurrentHolder = mTargetHolder = cNone;
    MakePieces(mStarts[level]);
    ShowLock(mLockClosed, false);
}

void TamlukDoorPuzzleManager::DrawSolution(int level) {
    MakePieces(mSolutions[level]);
    AddFinalLine();
    ShowLock(mLockOpen, true);
}

void TamlukDoorPuzzleManager::MakePieces(const Arrangement& arrangement) {
    Ref<Object> parent = mBG->Parent();
    mHolders = TokenPlaces(cHolders);
    // A disc's number is its index in arrangement.discs: with {4, 7}, disc 0 stands on holder 4
    // and disc 1 on holder 7. The number is raised in the name, so that has to stay its last use
    // in the loop.
    for (int circle = 0; int holder : arrangement.discs) {
        mHolders.Put(circle, holder);
        mCircles.push_back(Spawn(circleTemplate, parent, PlaceOf(holder)));
        mCircles.back()->_CircuitCircleID = circle;
        mCircles.back()->Owner()->SetName(fmt::format("Disc{}", circle++));
    }
    // The marks show where discs belong. They are made in the order of Solution().discs, by which
    // Blink finds the holder of a mark.
    for (int holder : Solution().discs)
        if (Ref<Object> glow = Spawn(glowTemplate, parent, PlaceOf(holder)))
            mGlows.push_back(glow);
    for (auto [from, to] : arrangement.lines) {
        Ref<LineTriggerScript> line = Spawn(lineTemplate, parent);
        line->Owner()->SetName(fmt::format("Line{}", mLines.size()));
        // Holders become disc numbers here, so the discs have to be in mHolders already. With
        // discs on {4, 7}, a line from 4 to 7 touches discs 0 and 1.
        line->_CircuitsTouched = {mHolders.TokenOn(from), mHolders.TokenOn(to)};
        PlaceLine(line, PlaceOf(from), PlaceOf(to));
        mLines.push_back(line);
    }
    UpdateGlow();
}

// The lists are emptied before their objects are destroyed, so Blink, which runs on between
// levels, finds no marks that are gone.
void TamlukDoorPuzzleManager::DestroyObjects() {
    for (const Ref<Object>& glow : std::exchange(mGlows, {}))
        glow->Destroy();
    for (const Ref<CircuitCircleTriggerScript>& circle : std::exchange(mCircles, {}))
        circle->Owner()->Destroy();
    for (const Ref<LineTriggerScript>& line : std::exchange(mLines, {}))
        line->Owner()->Destroy();
    if (mFinalLine)
        mFinalLine->Owner()->Destroy();
    ShowLock(nullptr, false);
}

// The line is centred between its ends, turned along them and stretched to their distance. From
// (0, 0) to (3, 4) with a _GreyLineLength of 2, it lies at (1.5, 2) with a scale of 2.5.
void TamlukDoorPuzzleManager::PlaceLine(const Ref<LineTriggerScript>& line, Vec2 from, Vec2 to) const {
    line->Owner()->SetLocalPosition(Lerp(from, to, 0.5f));
    line->Owner()->SetLocalAngle((to - from).Angle());
    line->Owner()->SetScale({Ratio(Distance(from, to), mPuzzleData->_GreyLineLength), 1});
}

void TamlukDoorPuzzleManager::AddFinalLine() {
    // This line isn't added to mLines, so neither UpdateGlow nor IsLevelSolved takes it into
    // account.
    mFinalLine = Spawn(lineTemplate, mBG->Parent());
    PlaceLine(mFinalLine, PlaceOf(cLinkHolder), mPuzzleData->_LockBGLeftCenterPoint);
    // Overrides the angle from PlaceLine: the line lies level even if its two ends differ in
    // height.
    mFinalLine->Owner()->SetLocalAngle(0);
    mFinalLine->ShowGlow(true);
    if (Ref<Object> glow = mFinalLine->_GlowLine; glow && glow->Get<SpriteRenderer>())
        glow->Get<SpriteRenderer>()->_Order = 1;
}

// With nullptr, as DestroyObjects calls it, neither of the two locks is shown.
void TamlukDoorPuzzleManager::ShowLock(const Ref<Object>& lock, bool glows) const {
    ShowOnly({mLockClosed, mLockOpen}, lock);
    SetShown(mUnlockGlow, glows);
}

// ---- A move ----

bool TamlukDoorPuzzleManager::OnBeginDragManager(Vec2 pressed, int circle) {
    if (!TakesInput())
        return false;
    mCurrentHolder = mHolders.PlaceOf(circle);
    mTargetHolder = cNone;
    // Keeps the disc from jumping to the finger. If its holder is at (2, 0) and the press at (1.8,
    // 0.1), the offset is (0.2, -0.1), and a finger at (2.8, 0.1) stands for a disc at (3, 0).
    mOffset = PlaceOf(mCurrentHolder) - mBG->ToLocal(pressed);
    Ref<Object> disc = mCircles[circle]->Owner();
    disc->SetSiblingIndex(disc->Parent()->ChildCount() - 1); // in front of the discs that it passes
    PlaySound(movement);
    return true;
}

// The first holder that the finger comes to is the target for the rest of the drag. A disc that has been pulled back home stays
// there until the next drag.
void TamlukDoorPuzzleManager::OnDragManager(Vec2 finger) {
    finger = mBG->ToLocal(finger);
    int holder = FindHolderID(finger);
    // The disc rests until the finger has left the radius of its own holder.
    if (mTargetHolder == cNone && holder == mCurrentHolder)
        return;
    // Over a third holder the disc stays where it was last drawn, because the target is already
    // fixed.
    if (mTargetHolder != cNone && holder != cNone && holder != mCurrentHolder && holder != mTargetHolder)
        return;
    if (holder != cNone)
        mTargetHolder = holder;
    HandleCircuitCirclePositionChange(finger);
}

void TamlukDoorPuzzleManager::OnEndDragManager(Vec2 finger, bool forced) {
    int circle = mHolders.TokenOn(mCurrentHolder);
    // A drag that is broken off puts the disc back at once, without Snap, so nothing is judged
    // again. mHolders needs no change, as it still has the disc on mCurrentHolder.
    if (forced)
        return MoveCircle(circle, PlaceOf(mCurrentHolder));
    finger = mBG->ToLocal(finger);
    int under = FindHolderID(finger), target = TargetOf(finger), goal = mCurrentHolder;
    // The disc changes its holder only if the target is free, the finger isn't over another
    // holder, and at least half of the way is done. At 0.45 it goes back home, though the sound
    // has been played; at 0.5 it goes on.
    if (target != cNone && (under == cNone || under == target) && mHolders.IsFree(target)) {
        PlaySound(placement);
        if (Progress(finger, target) >= 0.5f)
            goal = target;
    }
    Schedule(Snap(circle, goal));
}

int TamlukDoorPuzzleManager::FindHolderID(Vec2 finger) const {
    // The edge counts as inside. Where two holders overlap, the one with the lower number wins.
    for (int holder = 0; holder < cHolders; holder++)
        if (Distance(finger, PlaceOf(holder)) <= mPuzzleData->_HolderRadius)
            return holder;
    return cNone;
}

// The neighbour whose direction is the nearest to the way that the disc is pulled.
int TamlukDoorPuzzleManager::HolderTowards(Vec2 way) const {
    // A copy, because the fillers are erased from it; cNone has no place to measure an angle to.
    // With neighbours at 0 and 90 degrees, a pull at 30 is 30 and 60 off, so the first is taken.
    // Without neighbours the result is cNone, and the disc doesn't move.
    std::vector<int> neighbours = mPuzzleData->_HoldersAdjacencies[mCurrentHolder].values;
    std::erase(neighbours, cNone);
    auto turn = [&](int holder) {
        return std::abs(ShortestTurn((PlaceOf(holder) - PlaceOf(mCurrentHolder)).Angle(), way.Angle()));
    };
    auto nearest = std::ranges::min_element(neighbours, {}, turn);
    return nearest == neighbours.end() ? cNone : *nearest;
}

// As long as the finger hasn't come to a holder, the disc moves towards a neighbour of its own one.
int TamlukDoorPuzzleManager::TargetOf(Vec2 finger) const {
    if (mTargetHolder != cNone)
        return mTargetHolder;
    return HolderTowards(finger + mOffset - PlaceOf(mCurrentHolder));
}

// How much of the way to a holder the finger has pulled the disc.
float TamlukDoorPuzzleManager::Progress(Vec2 finger, int target) const {
    Vec2 home = PlaceOf(mCurrentHolder), way = PlaceOf(target) - home;
    return Ratio((finger + mOffset - home).Dot(way), way.Dot(way));
}

void TamlukDoorPuzzleManager::HandleCircuitCirclePositionChange(Vec2 finger) {
    int target = TargetOf(finger);
    if (target == cNone)
        return;
    float progress = Progress(finger, target);
    // Pulled back to its home or beyond, the disc gets its own holder as the target, which
    // TargetOf returns from then on.
    if (progress <= 0)
        mTargetHolder = mCurrentHolder;
    // A pull of 0.9 is drawn at 0.9 towards a free holder, but at two thirds towards an occupied
    // one.
    float reach = mHolders.IsFree(target) ? 1 : cReachOfOccupied;
    MoveCircle(mHolders.TokenOn(mCurrentHolder),
               Lerp(PlaceOf(mCurrentHolder), PlaceOf(target), std::clamp(progress, 0.0f, reach)));
}

void TamlukDoorPuzzleManager::MoveCircle(int circle, Vec2 place) const {
    mCircles[circle]->Owner()->SetLocalPosition(place);
    for (const Ref<LineTriggerScript>& line : mLines)
        if (line->EndsOn(circle)) {
            // Both ends are read from the discs as they are drawn now, not from their holders, so
            // the lines follow during a drag and in Snap.
            auto [from, to] = line->_CircuitsTouched;
            PlaceLine(line, mCircles[from]->Owner()->LocalPosition(), mCircles[to]->Owner()->LocalPosition());
        }
}

Routine TamlukDoorPuzzleManager::Snap(int circle, int holder) {
    // Held until the disc has landed and been judged, because mHolders still names the old holder
    // during the movement.
    Lock busy = Busy();
    Ref<Object> disc = mCircles[circle]->Owner();
    co_await Play(LocalMoveTo(disc, PlaceOf(holder), cSnapSeconds, {.ease = Ease::Linear, .update = [this, circle, disc] {
                                                                        MoveCircle(circle, disc->LocalPosition());
                                                                    }}));
    mHolders.Put(circle, holder);
    // Comes after the movement, since it tests which shapes touch where the pieces now lie. A disc
    // that only went back home is judged in the same way.
    UpdateGlow();
    if (IsLevelSolved())
        Schedule(OpenLock());
}

// ---- What it leads to ----

static std::vector<Ref<LineTriggerScript>> LinesOver(Ref<Collider> shape) {
    return shape ? Touching<LineTriggerScript>(*shape) : std::vector<Ref<LineTriggerScript>>();
}

// Lines that cross, and all lines of a disc that lies on a foreign one, are grey. All are judged while they glow, because their
// colliders may be on the pictures.
void TamlukDoorPuzzleManager::UpdateGlow() const {
    for (const Ref<LineTriggerScript>& line : mLines)
        line->ShowGlow(true);
    std::vector<Ref<LineTriggerScript>> crossed;
    for (const Ref<LineTriggerScript>& line : mLines) {
        // Lines that share a disc meet there anyway and don't count as crossing. For a line
        // between discs 0 and 1, one between 1 and 2 is ignored, one between 2 and 3 makes it
        // grey.
        auto isForeign = [&](const Ref<LineTriggerScript>& other) {
            return !other->EndsOn(line->_CircuitsTouched[0]) && !other->EndsOn(line->_CircuitsTouched[1]);
        };
        if (std::ranges::any_of(LinesOver(line->Area()), isForeign))
            crossed.push_back(line);
    }
    std::vector<int> covered; // discs
    for (int circle = 0; circle < std::ssize(mCircles); circle++) {
        auto isForeign = [&](const Ref<LineTriggerScript>& line) { return !line->EndsOn(circle); };
        if (std::ranges::any_of(LinesOver(mCircles[circle]->Area()), isForeign))
            covered.push_back(circle);
    }
    for (const Ref<LineTriggerScript>& line : crossed)
        line->ShowGlow(false);
    for (int circle : covered)
        DarkenCircuitLines(circle);
}

void TamlukDoorPuzzleManager::DarkenCircuitLines(int circle) const {
    for (const Ref<LineTriggerScript>& line : mLines)
        if (line->EndsOn(circle))
            line->ShowGlow(false);
}

// It doesn't matter which disc stands on which holder, only that the holders and the joined pairs
// are those of the solution. A line from 5 to 2 also matches 2 to 5. Whether lines glow isn't
// asked here.
bool TamlukDoorPuzzleManager::IsLevelSolved() const {
    const auto& [discs, lines] = Solution();
    for (int circle = 0; circle < std::ssize(mCircles); circle++)
        if (!std::ranges::count(discs, mHolders.PlaceOf(circle)))
            return false;
    for (const Ref<LineTriggerScript>& line : mLines) {
        const int from = mHolders.PlaceOf(line->_CircuitsTouched[0]), to = mHolders.PlaceOf(line->_CircuitsTouched[1]);
        if (!std::ranges::count(lines, std::array{from, to}) && !std::ranges::count(lines, std::array{to, from}))
            return false;
    }
    return true;
}

Routine TamlukDoorPuzzleManager::OpenLock() {
    // Held through the whole sequence of about 1.6 seconds, so that no disc can be dragged while
    // the pieces are being cleared.
    Lock busy = Busy();
    AddFinalLine();
    co_await Seconds(0.2);
    SetShown(mUnlockGlow, true);
    PlaySound(lockUnlock);
    co_await Seconds(0.2);
    ShowLock(mLockOpen, true);
    co_await Seconds(1);
    // MakePieces only appends to the lists, so the old pieces have to be gone before Win can lead
    // to another level.
    DestroyObjects();
    co_await Seconds(0.2);
    mLevels.Win(0, [this] { PlaySound(levelComplete); });
}

// The marks on empty holders blink once a second.
Routine TamlukDoorPuzzleManager::Blink() {
    while (!IsSolved()) {
        co_await Seconds(1);
        // The list is read afresh in each round, so the loop goes on with the marks of a new level
        // and does nothing while there are none.
        for (size_t index = 0; index < mGlows.size(); index++)
            if (mHolders.IsFree(Solution().discs[index]))
                mGlows[index]->SetTilt({45, 0});
        co_await Seconds(0.1);
        // Resets the marks without asking for free holders, because a disc may have landed on a
        // tilted one in the meantime.
        for (const Ref<Object>& glow : mGlows)
            glow->SetTilt({0, 0});
    }
}

} // namespace com::quarrow::bx::TamlukDoorPuzzle
