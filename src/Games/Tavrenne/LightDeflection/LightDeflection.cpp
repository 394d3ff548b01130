/*
 * Traces one light across two grids of mirrors and decides whether it ends at a large mirror after
 * a reflection. SetUp spawns the cells and tells mirrors where they start, so it has to come
 * before LayOut, which stands them there. A drag, a tap or a turn of the projector changes places
 * or angles and then has ReflectionMethod draw the whole beam anew and leave its verdict in
 * isBlueReflected. CheckForCompletion merely reads that flag, so a trace must come before it.
 */
#include "LightDeflection.h"

namespace Quarrow::DQ::Puzzles::CH1::PZ4::LightDeflectionPuzzle {

COMPONENT(MirrorGrids)
COMPONENT(Mirrormanager)
COMPONENT(GridManager)
COMPONENT(LightManager)
COMPONENT(LightDeflectionPuzzleManager)

static constexpr float cSnapReach = 0.75f, cRayLength = 20;
// The distance from where the light meets a mirror to where it leaves, along the y axis of the mirror and in its units.
static constexpr float cFaceOfMirror = 0.35f;
static constexpr float cGlowAngle = 45.58071f; // the angle at which the picture of a large mirror's glow lies
static constexpr int cMostReflections = 64;    // between two mirrors, the light might never end
static constexpr float cPieceDepth = -6, cLightDepth = -4;

// ---- A mirror ----

void Mirrormanager::StandOn(Ref<MirrorGrids> cell) {
    // The old cell is freed before the new one is taken. In the other order, a mirror put on the
    // cell that it already holds would leave it marked as free.
    if (mCurrentGrid)
        mCurrentGrid->isOccupied = false;
    mCurrentGrid = cell;
    if (mCurrentGrid)
        mCurrentGrid->isOccupied = true;
}

// Sets just the direction count and the cell; the object itself is neither moved nor turned here.
void Mirrormanager::SetInitState() {
    mDirection = 0;
    StandOn(initialGrid);
}

void Mirrormanager::SKipMirror() {
    Owner()->SetLocalPosition(targetPos);
    // TargetAngle is an index into the angle lists, as mDirection is, and not a number of degrees.
    TurnTo(TargetAngle);
}

void Mirrormanager::ChangeReflectorZ() const { Reflector->SetDepth(cLightDepth); }

// The two lists are checked apart, and one that is too short leaves its object at the angle it
// has. With two mirror angles, directions 2 and 3 turn nothing, yet mDirection counts on. The
// lower end isn't checked, so direction must not be negative.
void Mirrormanager::TurnTo(int direction) {
    mDirection = direction;
    if (direction < std::ssize(m_MirrorAngles))
        Owner()->SetLocalAngle(m_MirrorAngles[direction][2]);
    if (m_blueLight && direction < std::ssize(m_LightAngels))
        m_blueLight->SetLocalAngle(m_LightAngels[direction][2]);
}

void Mirrormanager::ThrowLightOn(Ref<Object> statue, Vec2 from) const {
    SetShown(m_blueLight, true);
    if (!m_blueLight)
        return;
    // The place comes before the angle, which is measured from it. A statue that lies at 90
    // degrees from there gives the glow an angle of 90 - 45.58071 = 44.41929.
    m_blueLight->SetPosition(from);
    if (statue)
        m_blueLight->SetLocalAngle((statue->PositionIn(Owner()) - m_blueLight->LocalPosition()).Angle() - cGlowAngle);
}

bool Mirrormanager::CanMove() const { return !isLargeMirror && Game()->TakesInput(); }

bool Mirrormanager::Grip() { return CanMove(); }

Vec2 Mirrormanager::Limit(Vec2 place) const {
    // With one of the two bounds missing, the place isn't limited at all.
    return m_minBound && m_MaxBound ? Clamped(place, {PlaceOf(m_minBound), PlaceOf(m_MaxBound)}) : place;
}

// Redraws the beam under the moving mirror without a check, so sweeping the light over a large
// mirror in mid-drag solves nothing.
void Mirrormanager::Dragged() { Game()->m_blueLightSource->ReflectionMethod(); }

void Mirrormanager::LetGo(bool forced) {
    // A forced end neither looks for a cell nor checks for the solution; it just brings the beam
    // up to date.
    if (forced)
        return Dragged();
    checkforSnap();
    Schedule(Judge());
}

void Mirrormanager::Pressed() {
    if (CanMove())
        Puzzle::PlaySound(Game()->m_tapSound);
}

void Mirrormanager::Tapped() {
    if (!CanMove())
        return;
    Puzzle::PlaySound(Game()->m_RotateSound);
    // Directions run from 0 to 3 and then start over: after 3 comes (3 + 1) % 4 = 0.
    TurnTo((mDirection + 1) % 4);
    Schedule(Judge());
}

void Mirrormanager::checkforSnap() {
    float reach = FromBoardUnits(cSnapReach);
    // The mirror's own cell still counts as occupied here, so it isn't among the free ones. Let go
    // near it, or near no free cell, the mirror goes back to where it was taken from.
    std::optional<Ref<MirrorGrids>> cell = FirstInReach(Game()->FreeCells(), Vec2(reach, reach));
    if (!cell)
        return Owner()->SetLocalPosition(TakenFrom());
    // Sounds when the cell differs from the one the mirror was last put on. A reset doesn't clear
    // mLastGrid, so the same cell chosen again after it stays silent.
    if (std::exchange(mLastGrid, *cell) != *cell)
        Puzzle::PlaySound(Game()->m_tapSound);
    PutOn(*cell);
    StandOn(*cell);
}

Routine Mirrormanager::Judge() {
    co_await Seconds(0.1);
    // The trace sets the flag that the check reads. Swapped, the check would judge the beam as it
    // was before the mirror came to rest.
    Game()->m_blueLightSource->ReflectionMethod();
    Game()->CheckForCompletion();
}

// ---- The cells ----

void GridManager::initializegrid() {
    for (int row = 0; row < GridYSize; row++)
        for (int column = 0; column < GridXSize; column++) {
            // With five columns, the cell in row 1 and column 2 becomes Grids[1 * 5 + 2] =
            // Grids[7], at startPoint + (2 * xDist, yDist).
            Ref<MirrorGrids> cell = Spawn(m_gridPrefab, Owner(), startPoint + Vec2(xDist * column, yDist * row));
            cell->Owner()->SetDepth(cLightDepth);
            // Blocked cells share the flag of occupied ones, so FreeCells drops both with one
            // test. No mirror may start on a blocked cell, because StandOn would free it once the
            // mirror leaves.
            cell->isOccupied = std::ranges::any_of(
                ArrayGridToBlock, [&](const BlockedPoints& blocked) { return blocked.x == row && blocked.y == column; });
            // An empty entry leaves its column without a mirror. SetInitState later reads
            // initialGrid.
            if (row == 0 && M_Mirrors[column])
                M_Mirrors[column]->initialGrid = cell;
            Grids.push_back(cell);
        }
}

// ---- The light ----

void LightManager::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Turn());
}

Routine LightManager::Turn() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    Area()->SetEnabled(false); // until a reset
    // The beam is traced at each update, so it sweeps through the hall with the projector, but the
    // solution is checked just once, at the end of the turn.
    co_await Play(LocalTurnTo(Owner(), 0, 0.75f, {.update = [this] { ReflectionMethod(); }}));
    Game()->CheckForCompletion();
}

void LightManager::ChangeReflectorZ() const {
    Owner()->SetDepth(cPieceDepth);
    rayOrigin->SetDepth(cLightDepth);
    if (mLightBoundary)
        mLightBoundary->SetDepth(cLightDepth);
}

// Starts from nothing: beam, flag and glows are cleared first, so it can be called at any moment
// and as often as needed. If the loop runs out after 64 mirrors, the flag stays false.
void LightManager::ReflectionMethod() {
    mBeam.Clear();
    isBlueReflected = false;
    for (const Ref<Mirrormanager>& mirror : m_largeMirrors)
        SetShown(mirror->m_blueLight, false);
    ColliderFilter seen = {layer, static_cast<float>(val), static_cast<float>(val2)};
    // The variable from is where the next ray starts, and corner is where the last drawn segment
    // ended. They part at the first mirror, because the ray goes on from its other face while the
    // picture joins the points where it was hit.
    Vec2 from = rayOrigin->BoardPosition(), way = -Beam::OnBoard(*rayOrigin, rayOrigin->Up()), corner = from;
    for (int count = 0; count < cMostReflections; count++) {
        std::optional<RayHit> hit = Beam::Cast(*rayOrigin, from, way, cRayLength, seen);
        Ref<Object> met = hit ? hit->collider->Owner() : nullptr;
        Ref<Mirrormanager> mirror = met && met->Tag() == "Player" ? met->GetAbove<Mirrormanager>() : nullptr;
        SetShown(LightSource, count == 0 && !mirror);
        // A ray that meets nothing after a mirror leaves no segment, so the picture ends at that
        // mirror.
        if (!hit || (count == 0 && !mirror))
            return;
        Vec2 end = Owner()->WorldToBoard(hit->point);
        mBeam.Add(M_LinePrefab, Owner(), std::exchange(corner, end), end, m_LineColor);
        // A large mirror throws the light on the statue, unless it comes straight from the projector.
        bool reflects = mirror && isBlue && (!mirror->isLargeMirror || count == 0);
        if (!reflects) {
            // Blue light that meets a mirror and still doesn't reflect has met a large one with
            // count above 0, so no further test is needed. An obstacle gives false.
            isBlueReflected = mirror && isBlue;
            if (isBlueReflected)
                mirror->ThrowLightOn(mTargetStatue, hit->point);
            return;
        }
        Vec2 face = mirror->Owner()->ToBoard().y * cFaceOfMirror;
        // Starts the next ray on the far face, so that it doesn't meet the same mirror at once.
        // For a mirror at twice the size the shift is 2 * 0.35 = 0.7, which is why face is
        // normalized before it serves as the normal.
        from = end - face;
        way = Beam::Reflected(way, face.Normalized());
    }
}

// ---- The whole ----

bool LightDeflectionPuzzleManager::SetUp() {
    for (const Ref<GridManager>& grid : {m_gridManager1, m_gridManager2}) {
        // Has to pass before initializegrid, which reads M_Mirrors at every column without a check
        // of its own.
        if (std::ssize(grid->M_Mirrors) < grid->GridXSize)
            return WrongData("{} needs a mirror in M_Mirrors for each of its {} columns", grid->Owner()->Name(), grid->GridXSize);
        grid->initializegrid();
    }
    return true;
}

void LightDeflectionPuzzleManager::LayOut() {
    for (const Ref<Mirrormanager>& mirror : m_allMirrors)
        mirror->StandOn(nullptr); // first all, because one that leaves a cell frees it, even if another one is back there
    std::ranges::for_each(m_allMirrors, &Mirrormanager::SetInitState);
    Ready();
}

void LightDeflectionPuzzleManager::ShowReset() {
    std::ranges::for_each(m_allMirrors, &Mirrormanager::ResetMirror);
    m_blueLightSource->ResetLight();
    // Last, since the trace reads the angles that were just set.
    m_blueLightSource->ReflectionMethod();
}

void LightDeflectionPuzzleManager::Ready() {
    SetZPos();
    m_blueLightSource->ReflectionMethod();
}

// Reflectors and the ray's origin get the same depth, apart from the pieces, because the light
// sees colliders between two depths.
void LightDeflectionPuzzleManager::SetZPos() const {
    for (const Ref<Mirrormanager>& mirror : m_allMirrors) {
        mirror->Owner()->SetDepth(cPieceDepth);
        mirror->ChangeReflectorZ();
    }
    m_blueLightSource->ChangeReflectorZ();
}

std::vector<Ref<MirrorGrids>> LightDeflectionPuzzleManager::FreeCells() const {
    // A copy, so erasing from it leaves the grid's own list whole. Cells of both grids are
    // offered, and a mirror may change from one to the other.
    std::vector<Ref<MirrorGrids>> cells = m_gridManager1->Grids;
    cells.insert(cells.end(), m_gridManager2->Grids.begin(), m_gridManager2->Grids.end());
    std::erase_if(cells, [](const Ref<MirrorGrids>& cell) { return cell->isOccupied; });
    return cells;
}

void LightDeflectionPuzzleManager::CheckForCompletion() {
    if (m_blueLightSource->isBlueReflected)
        Completed();
}

void LightDeflectionPuzzleManager::ShowSolved() {
    std::ranges::for_each(m_allMirrors, &Mirrormanager::SKipMirror);
    m_blueLightSource->SkipLight();
    SetZPos();
    // Mirrors and projector must both be in their final places before this draws the beam of the
    // solution.
    m_blueLightSource->ReflectionMethod();
}

void LightDeflectionPuzzleManager::Solved() {
    After(2, [this] { SetDrawn(m_blueLightSource->Get<LineRenderer>(), false); });
}

} // namespace Quarrow::DQ::Puzzles::CH1::PZ4::LightDeflectionPuzzle
