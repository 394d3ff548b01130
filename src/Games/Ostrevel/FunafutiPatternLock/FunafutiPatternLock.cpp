/*
 * Turns a drag across nine dots into a list of dot numbers and judges it. The drag handlers hand
 * places on the board to Touch(), which adds a dot to mStroke and to the drawn line when the
 * finger enters it. CheckForPuzzleComplete() runs when the finger lifts or at the ninth dot. It
 * wants both the right visit counts and dots that the data marks as correct, then shows the
 * verdict in colour for a second.
 */
#include "FunafutiPatternLock.h"

namespace com::quarrow::ozc::funafutipatternpuzzle {

DATA_ASSET(FunafutiPuzzleDatabase)
COMPONENT(FunafutiEntityDot)
COMPONENT(FunafutiPuzzleManager)

static constexpr int cDots = 9, cCentre = 4, cLongestStroke = 9;
static constexpr std::array<int, cDots> cFinalDotMatrix = {1, 0, 1, 1, 1, 1, 1, 0, 1}; // how often each dot is visited
static constexpr Color cGreen{0, 1, 0}, cRed{1, 0, 0};

// The centre may be left out. It and the first dot may be visited twice, or at will when the stroke begins at the centre.
bool CheckTheMatrixForWinningCondition(const std::vector<int>& stroke) {
    if (stroke.empty() || stroke.front() != stroke.back())
        return false;
    return std::ranges::all_of(std::views::iota(0, cDots), [&](int dot) {
        const auto visits = std::ranges::count(stroke, dot);
        if (dot == stroke.front() || dot == cCentre)
            return visits < 3 || stroke.front() == cCentre;
        return visits == cFinalDotMatrix[dot];
    });
}

// ---- The finger ----

void FunafutiEntityDot::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Game()->TakesInput();
    if (event.cancelDrag)
        return;
    mFinger.Begin(event.pressedBoard);
    Game()->Touch(event.pressedBoard);
}

void FunafutiEntityDot::OnDrag(PointerEvent& event) {
    // Input is asked about for each place, because one event can bring several and the stroke may
    // fill up midway.
    for (Vec2 place : mFinger.MoveTo(event))
        if (Game()->TakesInput())
            Game()->Touch(place);
    event.cancelDrag = !Game()->TakesInput(); // the stroke has reached its last dot
}

void FunafutiEntityDot::OnEndDrag(PointerEvent& event) {
    if (event.forced)
        Game()->PuzzleReset();
    else
        Game()->Schedule(Game()->CheckForPuzzleComplete());
}

// ---- The stroke ----

FunafutiPuzzleManager::FunafutiPuzzleManager()
    : Puzzle({.id = "Funafuti-PatternPuzzle", .completion = {Announce::HudOff, Announce::Completed}}) {}

bool FunafutiPuzzleManager::SetUp() {
    // Dot numbers up to 8 index both lists later without a check.
    if (_EntityDotsArray.size() < cDots || _PuzzleDatabase->_levelInfo._entityInfo.size() < cDots)
        return WrongData("_EntityDotsArray and _entityInfo need {} dots each", cDots);
    return true;
}

void FunafutiPuzzleManager::PuzzleReset() {
    mStroke.clear();
    mDotUnderFinger.reset();
    _lineRenderer->_Points.clear();
    if (!IsOpening())
        _lineRenderer->_Color = {};
}

void FunafutiPuzzleManager::Touch(Vec2 place) {
    // A finger that stays on a dot adds it once. Leaving for empty board clears the dot, so coming
    // back adds it again.
    const std::optional<int> previous = std::exchange(mDotUnderFinger, IsTouchConfirmed(place));
    if (!mDotUnderFinger || mDotUnderFinger == previous)
        return;
    AddHighlightedEntityInList(*mDotUnderFinger);
    if (mStroke.size() == cLongestStroke)
        Schedule(CheckForPuzzleComplete());
}

std::optional<int> FunafutiPuzzleManager::IsTouchConfirmed(Vec2 place) const {
    for (const Ref<Collider>& hit : CollidersAt(Owner()->BoardToWorld(place)))
        for (int dot = 0; dot < cDots; dot++)
            if (PieceOf(*hit) == _EntityDotsArray[dot]->Owner() && hit->Owner()->Tag() == "Player")
                return dot;
    return {};
}

void FunafutiPuzzleManager::AddHighlightedEntityInList(int dot) {
    mStroke.push_back(dot);
    _lineRenderer->_Points.push_back(_EntityDotsArray[dot]->Owner()->LocalPosition());
    PlaySound(_dotActivationSound);
}

bool FunafutiPuzzleManager::CheckIfAllDotsSelected() const {
    return std::ranges::all_of(mStroke,
                               [this](int dot) { return _PuzzleDatabase->_levelInfo._entityInfo[dot]._IsCorrectEntity; });
}

Routine FunafutiPuzzleManager::CheckForPuzzleComplete() {
    // Held through the waits below, so no new stroke starts while the verdict is shown.
    Lock busy = Busy();
    // The count goes first: it refuses an empty stroke, which CheckIfAllDotsSelected() would pass.
    if (CheckTheMatrixForWinningCondition(mStroke) && CheckIfAllDotsSelected()) {
        _lineRenderer->_Color = cGreen;
        Announce(Announce::HudOff);
        co_await Seconds(1);
        Completed();
    } else {
        _lineRenderer->_Color = cRed;
        PlaySound(_wrongFeedbackSound);
        co_await Seconds(1);
        PuzzleReset();
    }
}

} // namespace com::quarrow::ozc::funafutipatternpuzzle
