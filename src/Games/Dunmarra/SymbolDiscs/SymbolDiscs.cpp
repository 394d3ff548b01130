#include "SymbolDiscs.h"

#include "Games/Mechanics/LineShift.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ3::SymbolPuzzle {

COMPONENT(DiscIdentity)
COMPONENT(MetalDisc)
COMPONENT(SymbolPopUPHint, popUpExit, popupBack)
COMPONENT(SymbolPuzzleManager)

static constexpr float cShortestSwipe = 3; // pixels

void MetalDisc::OnPointerUp(PointerEvent& event) {
    float across = event.screen.x - event.pressed.x;
    if (!event.forced && Game()->TakesInput() && std::abs(across) > cShortestSwipe)
        Schedule(Game()->Shift(across > 0 ? SwipeNumberRight() : SwipeNumberLeft()));
}

Routine MetalDisc::SwipeNumberRight() {
    Ref<Object> wrapped = mPlaces[{cPlaces - 1, 0}]->Owner();
    Glide({1, 0});
    wrapped->SetLocalPosition(DummyPos->LocalPosition());
    co_await Play(LocalMoveTo(wrapped, mPlaces.first, Game()->M_lerpTime));
}

Routine MetalDisc::SwipeNumberLeft() {
    Ref<Object> wrapped = mPlaces[{0, 0}]->Owner();
    Glide({-1, 0});
    co_await Play(LocalMoveTo(wrapped, mPlaces.PlaceOf({-1, 0}), Game()->M_lerpTime));
    wrapped->SetLocalPosition(mPlaces.PlaceOf({cPlaces - 1, 0}));
}

// Shifts the row, and moves all discs but the one that wraps round.
void MetalDisc::Glide(Cell step) {
    for (Cell cell : ShiftLine(mPlaces, {}, step) | std::views::drop(1))
        Play(LocalMoveTo(mPlaces[cell]->Owner(), mPlaces.PlaceOf(cell), Game()->M_lerpTime));
}

void MetalDisc::Arrange(int leftShifts) {
    mPlaces = GridOf<Ref<DiscIdentity>>({cPlaces, 1, {Game()->M_Offset, 1}, NumberStartPos->LocalPosition()});
    for (Cell cell : mPlaces.Cells()) {
        mPlaces[cell] = Discs[(cell.x + leftShifts) % cPlaces];
        mPlaces[cell]->Owner()->SetLocalPosition(mPlaces.PlaceOf(cell));
    }
}

void SymbolPopUPHint::Init() {
    mParts = {.card = Owner(),
              .popup = clue,
              .layer = M_BlackLayer,
              .hidesWhileOpen = Buttons::None,
              .hidesWhileGrowing = Buttons::None,
              .cardStays = true,
              .layerComes = ClueCard::Layer::WhenOpen,
              .seconds = 0.6f,
              .place = clue->LocalPosition(),
              .scale = clue->Scale().x,
              .smallScale = MinimizeScale * clue->Scale().x};
    mCard.StageChanged.Listen(this, &SymbolPopUPHint::ShowScroll);
    ShowScroll(ClueCard::Stage::Away);
}

void SymbolPopUPHint::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput() && !mCard.IsOut())
        mCard.Toggle(Game(), mParts);
}

void SymbolPopUPHint::popUpExit() {
    if (mCard.IsOut())
        mCard.Toggle(Game(), mParts);
}

void SymbolPopUPHint::ShowScroll(ClueCard::Stage stage) {
    if (Ref<SpriteRenderer> scroll = Get<SpriteRenderer>())
        scroll->SetEnabled(stage == ClueCard::Stage::Away);
}

bool SymbolPuzzleManager::SetUp() {
    for (const Ref<MetalDisc>& row : Columns)
        if (row->Discs.size() != MetalDisc::cPlaces || !AreIndexes({row->RequiredNumber}, MetalDisc::cPlaces))
            return WrongData("{} needs four Discs, and a RequiredNumber from 0 to 3", row->Owner()->Name());
    m_cluePopup->Init();
    return true;
}

void SymbolPuzzleManager::LayOut() {
    m_cluePopup->popupBack();
    for (const Ref<MetalDisc>& row : Columns)
        row->ResetColumn();
}

void SymbolPuzzleManager::ShowSolved() {
    for (const Ref<MetalDisc>& row : Columns)
        row->SkipColumn();
}

Routine SymbolPuzzleManager::Shift(Routine move) {
    Lock busy = Busy();
    PlayKeySelectAudio();
    co_await std::move(move);
    CheckForCompletion();
}

void SymbolPuzzleManager::PlayKeySelectAudio() {
    if (m_AudioSource && m_Clip_KeySelected)
        m_AudioSource->PlayOnce(m_Clip_KeySelected);
}

void SymbolPuzzleManager::CheckForCompletion() {
    if (std::ranges::all_of(Columns, [](const Ref<MetalDisc>& row) { return row->CurrentNumber() == row->RequiredNumber; }))
        Completed();
}

} // namespace Quarrow::DQ::Puzzles::CH4::PZ3::SymbolPuzzle
