/*
 * Moves a glow over triangular tiles from a start tile to an end tile, level by level.
 * ShowThisLevel lays out the tiles and puts the glow on the first; ShowNearbyTriangles then lights
 * the neighbours whose open sides meet the glowing tile's. A tap on a lit tile sends the glow
 * there, the tile turns by a third, and the search starts again from it. With no way on, the level
 * restarts after a pause. Coroutines hold a lock while they run, so that taps don't overlap a
 * move.
 */
#include "SaintJohnFinalEditing.h"

#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::ozc::saintjohnfinaleditingpuzzle {

COMPONENT(Triangle)
COMPONENT(SaintJohnLevelManager)
COMPONENT(SaintJohnFinalEditingManager)

static constexpr int cSides = 3, cTurn = 360 / cSides; // degrees of a turn
static constexpr double cSecondsToReset = 2, cSecondsToNextLevel = 2;

// ---- A tile ----

// Where the turning part lies after each number of turns, because its picture is uneven. Under the glow, a tile sinks a little.
static constexpr std::array<Vec2, cSides> cResting = {{{0, -0.3f}, {-0.03f, -0.29f}, {-0.03f, -0.325f}}};
// Both tables are indexed by mTurns, so it has to be 0, 1 or 2.
static constexpr std::array<Vec2, cSides> cUnderGlow = {{{0, -0.335f}, {0, -0.265f}, {-0.06f, -0.3f}}};

void Triangle::Displace(bool hasGlow) { _TriangleOffset->SetLocalPosition((hasGlow ? cUnderGlow : cResting)[mTurns]); }

void Triangle::LayOut(bool unturned) {
    if (unturned)
        _TriangleOffset->SetLocalAngle(0);
    // Reads the turns from the tile's angle, within one degree: 240 gives 2, and an angle near
    // neither 120 nor 240 counts as 0. Displace needs the result, so it comes after.
    mTurns = FirstNearAngle(_TriangleOffset->LocalAngle(), {cTurn, 2 * cTurn}, 1).value_or(0) / cTurn;
    if (unturned)
        Displace(false);
    _HighLight->SetActive(false);
}

Routine Triangle::MoveAndRotateThisTriangle() {
    // Counted first, so that both tweens aim at the new state; after 2 comes 0. The shift isn't
    // awaited and runs beside the turn, which takes equally long.
    mTurns = (mTurns + 1) % cSides;
    Puzzle::PlaySound(Game()->_TriangleMovement);
    Play(LocalMoveTo(_TriangleOffset, cResting[mTurns], mTriangleDisplaceDuration));
    co_await Play(LocalTurnTo(_TriangleOffset, mTurns * cTurn, mTriangleDisplaceDuration));
}

OpenSides Triangle::Sides() const {
    std::vector<int> open;
    for (int side = 0; side < std::ssize(_PossiblePaths); side++)
        if (_PossiblePaths[side])
            open.push_back(side - mTurns);
    return {cSides, open};
}

std::vector<Ref<Triangle>> Triangle::Joined() const {
    std::vector<Ref<Triangle>> joined;
    // The neighbours are listed by fixed side, while Sides() follows the turns, so the answer
    // changes when either tile turns. A side without a neighbour is skipped.
    for (int side = 0; side < std::ssize(_NearbyTriangles); side++)
        if (const Ref<Triangle>& next = _NearbyTriangles[side]; next && Sides().Joins(side, next->Sides()))
            joined.push_back(next);
    return joined;
}

void Triangle::OnPointerClick(PointerEvent&) {
    // The highlight doubles as the mark of an allowed move.
    if (_HighLight->IsActiveSelf() && Game()->TakesInput())
        Game()->OnTileTapped(this);
}

// ---- The glow ----

void SaintJohnLevelManager::PutGlowOn(Ref<Triangle> tile) {
    _Glow->SetParent(tile->Owner());
    _Glow->SetLocalPosition(tile->_Center->LocalPosition());
}

TweenTicket SaintJohnLevelManager::SendGlowTo(Ref<Triangle> tile) {
    // The parent changes first, because the target position is local to the new tile.
    _Glow->SetParent(tile->Owner());
    return Play(LocalMoveTo(_Glow, tile->_Center->LocalPosition(), mGlowMovementSpeed));
}

// ---- A level ----

bool TrianglePath::SetUp() {
    return mRun.SetUp(this, _Levels.size(), [this] { ShowThisLevel(); });
}

void TrianglePath::ResetGame() {
    // A reset is ignored while the last one is still waiting to show the way on.
    if (!mResetting.IsRunning())
        Puzzle::ResetGame();
}

// A level that is reached by a win stands as the designer has turned it.
void TrianglePath::ShowThisLevel() {
    // The level counts as reset when it is the one shown last and the puzzle isn't just opening.
    // The exchange comes first in the condition, so mShownLevel is updated in either case.
    const bool isReset = std::exchange(mShownLevel, mRun.Current()) == mRun.Current() && !IsOpening();
    ShowOnly(_Levels, Level());
    // Has to run before mClickedTriangle is set to the start tile, as it gives the tile where the
    // glow stood its normal picture back.
    if (isReset)
        ShowGlowingTile(Look::Normal);
    for (const Ref<Triangle>& tile : Level()->_TriangleList)
        tile->LayOut(isReset || (IsOpening() && Rules().afreshEachOpening));
    mBaseTriangle = mClickedTriangle = Level()->_StartTriangle;
    Level()->PutGlowOn(mClickedTriangle);
    mResetting = Schedule(ShowWayOn(isReset ? Level()->mGlowMovementSpeed : 0));
}

Routine TrianglePath::ShowWayOn(float wait) {
    Lock busy = Busy();
    if (wait > 0)
        co_await Seconds(wait);
    ShowNearbyTriangles();
}

void TrianglePath::ShowNearbyTriangles() {
    // At the start of a level both are the same tile, and the second call decides where it lies.
    mClickedTriangle->Displace(true);
    mBaseTriangle->Displace(false);
    const std::vector<Ref<Triangle>> joined = mClickedTriangle->Joined();
    // The tile that the glow came from isn't left out: it counts as a way on if its sides still
    // meet.
    const bool canGoOn = std::ranges::any_of(joined, &Triangle::IsActive);
    ShowGlowingTile(canGoOn ? Look::Blue : Look::Red);
    if (!canGoOn) {
        PlaySound(Level()->levelFail);
        After(cSecondsToReset, [this] { Restart(); });
        return;
    }
    for (const Ref<Triangle>& next : joined)
        next->_HighLight->SetActive(true);
}

void TrianglePath::HideNearbyTriangles() {
    mClickedTriangle->Displace(false);
    ShowGlowingTile(Look::Normal);
    // Finds the same tiles that were lit, because no tile turns between showing and hiding. It has
    // to be called while mClickedTriangle is still the old tile.
    for (const Ref<Triangle>& next : mClickedTriangle->Joined())
        next->_HighLight->SetActive(false);
}

void TrianglePath::ShowGlowingTile(Look look) {
    // The end tile keeps its own picture, and a missing picture changes nothing.
    if (Ref<Sprite> picture = PictureOf(look); picture && mClickedTriangle != Level()->_EndTriangle)
        mClickedTriangle->_TriangleRenderer->_Sprite = picture;
}

// ---- A move ----

void TrianglePath::OnTileTapped(Ref<Triangle> tile) {
    PlaySound(_TapSound);
    Schedule(MoveGlow(tile));
}

Routine TrianglePath::MoveGlow(Ref<Triangle> tile) {
    Lock busy = Busy();
    HideNearbyTriangles();
    mBaseTriangle = std::exchange(mClickedTriangle, tile);
    After(SecondsToOrbSound(), [this] { PlaySound(Level()->orbMovement); });
    TweenTicket flight = Level()->SendGlowTo(tile);
    // The end tile is neither waited for nor turned.
    if (tile == Level()->_EndTriangle) {
        SwitchToNextLevel();
        co_return;
    }
    // The order matters: the glow arrives, the tile turns, and then the ways on are sought, since
    // they depend on the turn.
    co_await flight;
    co_await tile->MoveAndRotateThisTriangle();
    ShowNearbyTriangles();
}

// Called while the glow is still on its way to the last tile.
void TrianglePath::SwitchToNextLevel() {
    LevelWon();
    // Read before Win moves the run on: 0 is the first level, and its win tells the story of the
    // second.
    if (mRun.Current() == 0)
        TellStory("level_02");
    else if (mRun.Current() == 1)
        TellStory("level_03");
    mRun.Win(PauseBetweenLevels());
}

Routine TrianglePath::PauseBetweenLevels() {
    // Held until the pause ends, which keeps both buttons hidden that long.
    Lock noButtons = Hide(Buttons::Both);
    co_await Seconds(cSecondsToNextLevel);
}

Ref<Sprite> SaintJohnFinalEditingManager::PictureOf(Look look) const {
    switch (look) {
    case Look::Blue: return _BlueGlowTriangle;
    case Look::Red: return _RedGlowTriangle;
    default: return _NormalTriangle;
    }
}

} // namespace com::quarrow::ozc::saintjohnfinaleditingpuzzle
