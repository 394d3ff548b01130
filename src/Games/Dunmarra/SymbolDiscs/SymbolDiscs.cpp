/*
 * Shifts rows of four discs by swipes, with wraparound, and opens and closes a clue that grows out
 * of its scroll. A swipe schedules Shift, which reorders mPlaces, plays the glides and then has
 * the manager compare the rows with their RequiredNumber. Arrange lays out a row for the start as
 * well as for the solved look. The clue's mStage goes from Away to Open to Closing and back, and
 * popupBack can cut that short from the manager.
 */
#include "SymbolDiscs.h"

#include "App/Sound/OptionalSound.h"
#include "Games/Mechanics/LineShift.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ3::SymbolPuzzle {

COMPONENT(DiscIdentity)
COMPONENT(MetalDisc)
COMPONENT(SymbolPopUPHint, popUpExit, popupBack)
COMPONENT(SymbolPuzzleManager)

static constexpr float cShortestSwipe = 3; // pixels
static constexpr float cClueSeconds = 0.6f;

void MetalDisc::OnPointerUp(PointerEvent& event) {
    // Only the horizontal way counts. From x = 100 to 104 is 4, more than 3, and shifts to the
    // right; a way of exactly 3 does nothing.
    float across = event.screen.x - event.pressed.x;
    if (!event.forced && Game()->TakesInput() && std::abs(across) > cShortestSwipe)
        Schedule(Shift(across > 0 ? 1 : -1));
}

// The disc that leaves the row at one end comes in at the other. It glides at the left end, and jumps at the right one.
Routine MetalDisc::Shift(int step) {
    Puzzle::Lock busy = Game()->Busy();
    Game()->PlayKeySelectAudio();
    // mPlaces is already in its new order after this, so mPlaces[cell] is the disc that now
    // belongs to the cell. The first cell is that of the disc that wraps; the others only glide to
    // their neighbouring place.
    const std::vector<Cell> cells = ShiftLine(mPlaces, {}, {step, 0});
    for (Cell cell : cells | std::views::drop(1))
        Play(LocalMoveTo(mPlaces[cell]->Owner(), mPlaces.PlaceOf(cell), Game()->M_lerpTime));
    Ref<Object> wrapped = mPlaces[cells.front()]->Owner();
    if (step > 0 && DummyPos)
        wrapped->SetLocalPosition(DummyPos->LocalPosition());
    // For step 1 the target is place 0, where the disc stays. For step -1 it is one place beyond
    // the left end: the disc glides out there, and the next line sets it down at the right end.
    // The other glides take the same time, so this wait covers them too.
    co_await Play(LocalMoveTo(wrapped, mPlaces.PlaceOf({step > 0 ? 0 : -1, 0}), Game()->M_lerpTime));
    wrapped->SetLocalPosition(mPlaces.PlaceOf(cells.front()));
    Game()->CheckForCompletion();
}

void MetalDisc::Arrange(int leftShifts) {
    mPlaces = GridOf<Ref<DiscIdentity>>({cPlaces, 1, {Game()->M_Offset, 1}, NumberStartPos->LocalPosition()});
    for (Cell cell : mPlaces.Cells()) {
        // With the ids 3, 0, 1, 2 and a RequiredNumber of 2, place 1 gets Discs[(1 + 2) % 4],
        // whose id is 2. That is how SkipColumn brings the required disc to the second place.
        mPlaces[cell] = Discs[(cell.x + leftShifts) % cPlaces];
        mPlaces[cell]->Owner()->SetLocalPosition(mPlaces.PlaceOf(cell));
    }
}

void SymbolPopUPHint::Created() {
    SetDrawn(Get<SpriteRenderer>(), true);
    if (clue) {
        // Has to be read before PopUPHint moves and shrinks the clue, since these values are where
        // the opening glide ends.
        mOriginalPosition = clue->LocalPosition();
        mOriginalScale = clue->Scale();
    }
}

void SymbolPopUPHint::OnPointerDown(PointerEvent&) {
    if (clue && mStage == Stage::Away && Game()->TakesInput())
        PopUPHint();
}

void SymbolPopUPHint::PopUPHint() {
    mStage = Stage::Open;
    Game()->CatchBackKey([this] { popUpExit(); });
    SetDrawn(Get<SpriteRenderer>(), false);
    clue->SetLocalPosition(Owner()->LocalPosition());
    clue->SetScale(mOriginalScale * MinimizeScale);
    clue->SetActive(true);
    Glide(mOriginalPosition, mOriginalScale, [this] { SetShown(M_BlackLayer, true); });
}

void SymbolPopUPHint::popUpExit() {
    // A second exit while the clue is closing doesn't start the glide over.
    if (mStage != Stage::Open)
        return;
    mStage = Stage::Closing;
    SetShown(M_BlackLayer, false);
    Glide(Owner()->LocalPosition(), mOriginalScale * MinimizeScale, [this] { popupBack(); });
}

void SymbolPopUPHint::popupBack() {
    // The manager also calls this when no clue is open; the back key must then be left alone.
    if (mStage == Stage::Away)
        return;
    mStage = Stage::Away;
    // A glide may still be under way, and the end of an opening one would show the black layer
    // again.
    mMove.Kill();
    SetShown(M_BlackLayer, false);
    clue->SetActive(false);
    SetDrawn(Get<SpriteRenderer>(), true);
    Puzzle::ReleaseBackKey();
}

void SymbolPopUPHint::Glide(Vec2 place, Vec2 scale, std::function<void()> then) {
    mMove.Kill();
    mMove = Play(Sequence({.complete = std::move(then)})
                     .Insert(0, LocalMoveTo(clue, place, cClueSeconds))
                     .Insert(0, ScaleTo(clue, scale, cClueSeconds)));
}

bool SymbolPuzzleManager::SetUp() {
    for (const Ref<MetalDisc>& row : Columns)
        if (row->Discs.size() < MetalDisc::cPlaces || !AreIndexes({row->RequiredNumber}, MetalDisc::cPlaces))
            return WrongData("{} needs four Discs, and a RequiredNumber from 0 to 3", row->Owner()->Name());
    return true;
}

void SymbolPuzzleManager::LayOut() {
    CloseClue();
    for (const Ref<MetalDisc>& row : Columns)
        row->ResetColumn();
}

void SymbolPuzzleManager::ShowSolved() {
    for (const Ref<MetalDisc>& row : Columns)
        row->SkipColumn();
}

void SymbolPuzzleManager::CloseClue() {
    if (m_cluePopup)
        m_cluePopup->popupBack();
}

void SymbolPuzzleManager::PlayKeySelectAudio() { PlayOnceIfSet(m_AudioSource, m_Clip_KeySelected); }

void SymbolPuzzleManager::CheckForCompletion() {
    if (std::ranges::all_of(Columns, [](const Ref<MetalDisc>& row) { return row->CurrentNumber() == row->RequiredNumber; }))
        Completed();
}

} // namespace Quarrow::DQ::Puzzles::CH4::PZ3::SymbolPuzzle
