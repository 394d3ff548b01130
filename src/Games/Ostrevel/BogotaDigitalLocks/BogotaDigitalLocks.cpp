/*
 * Runs three dot locks on shared code. A tap flips a LockDot and calls its Tapped, which plays a
 * sound and leads on to a test: one kind compares the lit dots with those marked as right, the
 * other counts them by row and column. DotLock keeps the dots twice, in mToggles for their states
 * and in mDots for their colliders, and AddDots fills both during SetUp.
 */
#include "BogotaDigitalLocks.h"

namespace Games::BogotaDigitalLocks {

INTERFACE(LockDot)
INTERFACE(DotLock)

void LockDot::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    // Comes before Tapped, which picks its sound and has the lock judged by the new state.
    Flip();
    Tapped();
}

// While it is off, the picture is only hidden: a collider without a size of its own has that of the picture.
void LockDot::ShowState() {
    Picture()->_Sprite = LitSprite();
    SetDrawn(Picture(), IsOn());
}

bool DotLock::AddDots(std::vector<Ref<LockDot>> dots) {
    mDots = std::move(dots);
    // ShowState and EnableColliders use the picture and the collider without a test, so a dot that
    // lacks either one stops the setup here.
    for (const Ref<LockDot>& dot : mDots) {
        if (!dot->Picture() || !dot->Area())
            return WrongData("each dot needs a spriteRenderer and myCollider");
        mToggles.Add(dot, dot->_IsCorrectDot);
    }
    return true;
}

void DotLock::ResetPuzzle() {
    mToggles.Clear();
    // Solved and SkipPuzzle switch the colliders off, so without this the dots would not feel a
    // tap after a reset.
    EnableColliders(true);
}

void DotLock::SkipPuzzle() {
    mToggles.ShowSolution();
    EnableColliders(false);
}

void DotLock::EnableColliders(bool enabled) {
    for (const Ref<LockDot>& dot : mDots)
        dot->Area()->SetEnabled(enabled);
}

} // namespace Games::BogotaDigitalLocks

namespace com::quarrow::ozc::bogotadigitallockpuzzle {

COMPONENT(BagotaDigitalDot)
COMPONENT(BagotaDigitalManager, ResetPuzzle, SkipPuzzle)

constexpr int cDotsToLight = 8;

Ref<Sprite> BagotaDigitalDot::LitSprite() const { return Game().As<BagotaDigitalManager>()->_DotSprite; }

void BagotaDigitalDot::Tapped() {
    PlayTapSound();
    Game().As<BagotaDigitalManager>()->CheckForWinningCondtion();
}

bool BagotaDigitalManager::SetUp() {
    return AddDots(Owner()->GetAllBelow<BogotaDigitalLocks::LockDot>()) &&
           (mToggles.CountRight() >= cDotsToLight || WrongData("it needs {} dots with _IsCorrectDot", cDotsToLight));
}

void BagotaDigitalManager::CheckForWinningCondtion() {
    if (mToggles.HasOnlyRightOn(cDotsToLight))
        Completed();
}

} // namespace com::quarrow::ozc::bogotadigitallockpuzzle

namespace com::quarrow::ozc::ch10bogotadigitallockpuzzle {

COMPONENT(BagotaDigitalDot)
COMPONENT(BagotaDigitalManager)

constexpr int cRows = 7, cColumns = 5;

void BagotaDigitalDot::Tapped() {
    Ref<BagotaDigitalManager> manager = Game().As<BagotaDigitalManager>();
    Puzzle::PlaySound(IsOn() ? manager->_ActivateSound : manager->_DeactivateSound);
    manager->CheckCounts();
}

bool BagotaDigitalManager::SetUp() {
    if (!AddDots(_PuzzleBase->GetAllBelow<BogotaDigitalLocks::LockDot>()))
        return false;
    // Seven rows of five make 35 dots. Longer lists of sums are cut to size below, so that each
    // sum has its row or column.
    if (mToggles.Count() < cRows * cColumns || _MaxRowsSum.size() < cRows || _MaxColumnsSum.size() < cColumns)
        return WrongData("it needs dots and sums for {} rows and {} columns", cRows, cColumns);
    _MaxRowsSum.resize(cRows);
    _MaxColumnsSum.resize(cColumns);
    // ShowState writes LitSprite into the picture, so the board's own sprite has to be kept here.
    // AddDots has already made sure that there is a picture.
    for (const Ref<BagotaDigitalDot>& dot : _PuzzleBase->GetAllBelow<BagotaDigitalDot>())
        dot->dotSprite = dot->Picture()->_Sprite;
    return true;
}

void BagotaDigitalManager::CheckCounts() {
    if (MeetsCounts(mToggles.CellsOn(cColumns), _MaxRowsSum, _MaxColumnsSum))
        Completed();
}

} // namespace com::quarrow::ozc::ch10bogotadigitallockpuzzle

namespace com::quarrow::nimbrel::bogotadigitallockpuzzle {

COMPONENT(BagotaDigitalDot, CheckIfWin)
COMPONENT(BagotaDigitalManager, ResetPuzzle, SkipPuzzle)
COMPONENT(LevelController, OnDotClick)

Ref<Sprite> BagotaDigitalDot::LitSprite() const { return Game().As<BagotaDigitalManager>()->m_DotSprite; }

void BagotaDigitalDot::Tapped() {
    PlayTapSound();
    onClick.Raise();
}

void BagotaDigitalDot::CheckIfWin() { Game().As<BagotaDigitalManager>()->CheckForWinningCondtion(); }

bool BagotaDigitalManager::SetUp() {
    Ref<LevelController> controller = Owner()->GetBelow<LevelController>();
    // The LevelController is optional, but if there is one, its own setup has to succeed too.
    return AddDots(Owner()->GetAllBelow<BogotaDigitalLocks::LockDot>()) && (!controller || controller->SetUp());
}

void BagotaDigitalManager::CheckForWinningCondtion() {
    if (mToggles.HasOnlyRightOn(m_ToatalCorrectDots))
        Completed();
}

bool LevelController::SetUp() {
    std::vector<Ref<BagotaDigitalDot>> dots = Owner()->GetAllBelow<BagotaDigitalDot>();
    size_t rows = m_RowNumbers.size(), columns = m_ColumnNumbers.size();
    if (dots.size() < rows * columns)
        return Game()->WrongData("LevelController needs dots for {} rows and {} columns", rows, columns);
    // The children run column by column, while CellsOn is given the length of a row, so they are
    // added row by row. With 3 rows and 2 columns, the children are taken in the order 0, 3, 1, 4,
    // 2, 5.
    for (size_t row = 0; row < rows; row++)
        for (size_t column = 0; column < columns; column++)
            mToggles.Add(dots[column * rows + row]);
    return true;
}

void LevelController::OnDotClick() {
    if (MeetsCounts(mToggles.CellsOn(static_cast<int>(m_ColumnNumbers.size())), m_RowNumbers, m_ColumnNumbers))
        Game()->Completed();
}

} // namespace com::quarrow::nimbrel::bogotadigitallockpuzzle
