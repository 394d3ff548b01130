/*
 * Runs each press as one routine: Press punches the button's holes in turn, brings the machine
 * back to rest, then looks for a solution and for a card with no whole hole left. Whether a hole
 * is punched is kept only in the active state of its spawned spot, which PunchHole turns off and
 * resetingGame turns on. Initialize has to come first, since the other methods rely on mHoles and
 * the stored rest positions.
 */
#include "PunchCard.h"

namespace Quarrow::KH2::Puzzles::CH2::PZ5::PunchCardPuzzle {

DATA_ASSET(PunchCardData)
COMPONENT(PunchButtons)
COMPONENT(PunchingCard)
COMPONENT(PunchingCardManager, ButtonPressed, ButtonReleased, PlayNeedlePunch)

void PunchButtons::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Game()->ButtonPressed();
    ShowSprite(false);
    Schedule(Game()->m_card->Press(this));
}

void PunchButtons::ShowSprite(bool shown) {
    if (Ref<SpriteRenderer> sprite = Get<SpriteRenderer>())
        sprite->SetEnabled(shown);
}

void PunchingCard::Initialize() {
    // mHoles keeps the order of m_Holes, so the indexes in PunchcardIndex fit both.
    for (const auto& hole : HoleData->m_Holes) {
        Ref<Object> spot = Spawn(m_HolePrefab, Owner(), hole.HolePos);
        SetPicture(spot->GetBelow<SpriteRenderer>(), hole.thisSprite);
        mHoles.push_back({hole.DontNeedHole, spot, hole.YPos});
    }
    mNeedleRest = m_needle->LocalPosition();
    mTipRest = M_screwNeedle->LocalPosition();
}

void PunchingCard::resetingGame() {
    m_screw->SetLocalPosition(m_InitialScrewPos);
    m_needle->SetLocalPosition(mNeedleRest);
    M_screwNeedle->SetLocalPosition(mTipRest);
    mScrewRow = cNoRow;
    Owner()->SetLocalAngle(0);
    for (const Hole& hole : mHoles)
        hole.PunchingHole->SetActive(true);
}

void PunchingCard::skippinGame() {
    resetingGame();
    for (const Hole& hole : mHoles)
        hole.PunchingHole->SetActive(hole.NotRequiredHole);
    SetShown(FinalGlow, true);
}

Routine PunchingCard::Press(Ref<PunchButtons> button) {
    Puzzle::Lock busy = Game()->Busy(), noClose = Game()->Hide(Buttons::Close);
    for (int index : button->PunchcardIndex)
        co_await PunchHole(mHoles[index]);
    co_await ReturnToRest();
    checkForCompletion();
    Game()->ButtonReleased();
    button->resetSprite();
    checkForReset();
}

Routine PunchingCard::PunchHole(Hole hole) {
    // The carriage moves only on a change of row: for holes in rows 1, 1 and 2 it moves before the
    // first and the third. cNoRow equals no row, so the first punch after it moves the carriage in
    // any case.
    if (std::exchange(mScrewRow, hole.Ypos) != hole.Ypos)
        co_await Play(LocalMoveYTo(m_screw, M_screwPositions[hole.Ypos].y, m_timeToMove));
    co_await Play(BoardMoveTo(m_needle, {hole.PunchingHole->BoardPosition().x, m_needle->BoardPosition().y}, m_timeToMove));
    co_await Play(LocalMoveYTo(M_screwNeedle, mTipRest.y - 0.175f, 0.15f));
    Game()->PlayNeedlePunch();
    hole.PunchingHole->SetActive(false);
    co_await Play(LocalMoveYTo(M_screwNeedle, mTipRest.y, 0.15f));
}

// The carriage rests on row 0. After it has come back there, the next punch moves it all the same.
Routine PunchingCard::ReturnToRest() {
    mScrewRow = 0;
    co_await Play(LocalMoveTo(m_needle, mNeedleRest, m_timeToMove));
    // If the punches left the carriage at its rest position, mScrewRow stays 0, and a next punch
    // in row 0 needs no move.
    if ((m_screw->LocalPosition() - m_InitialScrewPos).Length() < 1e-5f)
        co_return;
    co_await Play(LocalMoveTo(m_screw, m_InitialScrewPos, m_timeToMove));
    mScrewRow = cNoRow;
}

void PunchingCard::checkForCompletion() {
    // A hole fits when it is whole and not required, or punched and required. An unneeded hole
    // that is punched gives false against true, and no further punch can mend that.
    if (!std::ranges::all_of(mHoles, [](const Hole& hole) { return hole.IsWhole() == hole.NotRequiredHole; }))
        return;
    SetShown(FinalGlow, true);
    Game()->Completed();
}

void PunchingCard::checkForReset() {
    if (std::ranges::none_of(mHoles, &Hole::IsWhole))
        Schedule(PlayShake());
}

Routine PunchingCard::PlayShake() {
    Puzzle::Lock busy = Game()->Busy();
    float angle = Owner()->LocalAngle();
    // A round lasts 0.05 + 0.1 + 0.05 = 0.2 seconds and ends at the angle it began with, so the
    // rounds don't add up.
    co_await Play(Sequence({.loops = 3})
                      .Append(LocalTurnTo(Owner(), angle + 2, 0.05f))
                      .Append(LocalTurnTo(Owner(), angle - 2, 0.1f))
                      .Append(LocalTurnTo(Owner(), angle, 0.05f)));
    resetingGame();
}

bool PunchingCardManager::SetUp() {
    const std::vector<HoleData>& holes = m_card->HoleData->m_Holes;
    // PunchHole uses the row, and Press the hole index, without a check, so both are tested before
    // a spot is spawned.
    for (const HoleData& hole : holes)
        if (!AreIndexes({hole.YPos}, m_card->M_screwPositions.size()))
            return WrongData("M_screwPositions has no row {}", hole.YPos);
    for (const Ref<PunchButtons>& button : Owner()->GetAllBelow<PunchButtons>())
        if (!AreIndexes(button->PunchcardIndex, holes.size()))
            return WrongData("PunchcardIndex of {} names a hole that the card doesn't have", button->Owner()->Name());
    m_card->Initialize();
    return true;
}

void PunchingCardManager::ShowReset() {
    ReleaseButtons();
    m_card->resetingGame();
}

void PunchingCardManager::ShowSolved() {
    ReleaseButtons();
    m_card->skippinGame();
}

void PunchingCardManager::ReleaseButtons() {
    for (const Ref<PunchButtons>& button : PunchingHoleButtons)
        if (button)
            button->resetSprite();
}

} // namespace Quarrow::KH2::Puzzles::CH2::PZ5::PunchCardPuzzle
