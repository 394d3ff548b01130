/*
 * Runs the torn journal as two listeners on one shared puzzle state. A scrap that snaps in raises
 * PIECE_PLACED. JournalPage then tests the page and, once it is whole, raises ALL_PIECE_PLACED, on
 * which PageTurn shows the whole page and types its clue. A tap starts the turn, whose end raises
 * PAGE_TURN_COMPLETED and brings the next scraps into play, or COMPLETED when no page is left.
 * JournalPage and PageTurn each keep their own mCurrentPage: the first moves on when a page is
 * whole, the second when its turn begins.
 */
#include "RecordsJournal.h"

#include "App/Base/GameMessageKeys.h"

namespace com::Quarrow::DQ::RecordsJournalPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(PagePiece)
COMPONENT(CheckForOverlapWhenSnappingIsToBeDone)
COMPONENT(JournalPage)
COMPONENT(PageTurn, OnPageTurnDone)

static constexpr float cSnapDistance = 0.2f; // the distance is measured on the board

bool PuzzleStateController::SetUp() {
    Ref<JournalPage> journal = FindOnBoard<JournalPage>(*Owner());
    Ref<PageTurn> turn = FindOnBoard<PageTurn>(*Owner());
    if (!journal || !turn || journal->m_Pages.empty())
        return WrongData("the board needs a PageTurn, and a JournalPage with m_Pages");
    // Later loops call through each scrap of a page without a null test, so empty entries have to
    // go here.
    for (Page& page : journal->m_Pages)
        std::erase(page.Pieces, nullptr);
    for (const Ref<PagePiece>& piece : Owner()->GetAllBelow<PagePiece>(true))
        if (!piece->Get<SpriteRenderer>() || !piece->Get<BoxCollider>())
            return WrongData("{} needs a picture and a BoxCollider", piece->Owner()->Name());
    return true;
}

// ---- A scrap ----

void PagePiece::ResetPagePiece() {
    mDefaultOrder = Get<SpriteRenderer>()->_Order;
    SetInPlay(false);
    SetRotation(m_StartRotationId);
}

// The collider doubles as the record of what is loose: IsCorrecPosition only asks whether it is
// off. Scraps that are out of play therefore count as placed too, and WhetherOverlap passes over
// those of other pages.
void PagePiece::SetInPlay(bool inPlay) {
    SetDrawn(Get<SpriteRenderer>(), inPlay);
    Get<BoxCollider>()->SetEnabled(inPlay);
}

// Raises no state, so Skip can use it without setting off the check for a whole page.
void PagePiece::PutInPlace() {
    PutOn(m_Destination);
    SetRotation(m_FinalRotationId);
    Get<BoxCollider>()->SetEnabled(false);
    Get<SpriteRenderer>()->_Order = mDefaultOrder;
}

void PagePiece::SetRotation(int id) {
    mCurrentRotationId = id;
    // The minus makes the turn clockwise: with 90 degrees a step, id 3 gives -270.
    Owner()->SetLocalAngle(-m_RotationAmount * id);
}

Vec2 PagePiece::Size() const {
    Vec2 size = Get<BoxCollider>()->Size();
    // An odd id lies on its side, so width and height change places: 2 by 1 at id 1 measures 1 by
    // 2. This holds for steps of 90 degrees.
    return mCurrentRotationId % 2 ? Vec2(size.y, size.x) : size;
}

bool PagePiece::Grip() {
    if (!Game()->TakesInput())
        return false;
    Puzzle::PlaySound(m_PickSound);
    RaiseOrder(Get<SpriteRenderer>(), mOverlapCheckScript->AssignSortingOrder(*this));
    return true;
}

void PagePiece::LetGo(bool forced) {
    if (forced)
        return;
    Puzzle::PlaySound(m_DropSound);
    PlacePiece();
}

void PagePiece::Tapped() {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(m_RotateSound);
    // The id runs from 3 back to 0, so a m_FinalRotationId outside 0 to 3 can't be reached by
    // tapping. A scrap that already lies near its place snaps in as soon as the tap turns it
    // right.
    SetRotation((mCurrentRotationId + 1) % 4);
    PlacePiece();
}

void PagePiece::PlacePiece() {
    if (!IsNear(m_Destination, FromBoardUnits(cSnapDistance)) || mCurrentRotationId != m_FinalRotationId)
        return;
    // A loose scrap in the way pushes this one aside by one and a half of its unturned widths, 3
    // for a collider 2 wide. It stays loose and nothing is raised.
    if (mOverlapCheckScript->WhetherOverlap(*this))
        return PutOn(Place() + Vec2(1.5f * Get<BoxCollider>()->Size().x, 0));
    // The collider has to be off before the state is raised, as PagePiecePlaced judges the page by
    // it.
    PutInPlace();
    Game()->Raise(PuzzleState::PIECE_PLACED);
}

bool CheckForOverlapWhenSnappingIsToBeDone::WhetherOverlap(const PagePiece& piece) const {
    return std::ranges::any_of(mPieces, [&](const Ref<PagePiece>& other) {
        // Half the summed sizes is the distance between centres at which two boxes just touch: 2
        // by 1 and 1 by 2 give 1.5 each way.
        return &*other != &piece && !other->IsCorrecPosition() && piece.IsNear(other, (piece.Size() + other->Size()) / 2);
    });
}

int CheckForOverlapWhenSnappingIsToBeDone::AssignSortingOrder(const PagePiece& piece) const {
    // The scrap itself is left out, so gripping it again doesn't drive its order up: with others
    // at 3 and 5 it gets 6 each time. The result is never below 2.
    int highest = 1;
    for (const Ref<PagePiece>& other : mPieces)
        if (&*other != &piece)
            highest = std::max(highest, other->Get<SpriteRenderer>()->_Order);
    return highest + 1;
}

// ---- The torn pages ----

void JournalPage::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case PuzzleState::INIT:
    case PuzzleState::RESET: return ResetJournalPage();
    case PuzzleState::PIECE_PLACED: return PagePiecePlaced();
    case PuzzleState::ALL_PIECE_PLACED: return ChangePage();
    case PuzzleState::PAGE_TURN_COMPLETED: return ShowPieces();
    case PuzzleState::SKIP: return Skip();
    default: return;
    }
}

// It goes back to the first page, as the clues do.
void JournalPage::ResetJournalPage() {
    mCurrentPage = 0;
    // The scraps of all pages leave play, and ShowPieces then brings back those of the first page
    // only. The other order would hide them again.
    for (const Page& page : m_Pages)
        for (const Ref<PagePiece>& piece : page.Pieces)
            piece->ResetPagePiece();
    ChangePage();
    ShowPieces();
}

void JournalPage::ShowPieces() {
    if (!HasPage()) // there are more pictures than pages
        return Raise(PuzzleState::COMPLETED);
    for (const Ref<PagePiece>& piece : m_Pages[mCurrentPage].Pieces)
        piece->SetInPlay(true);
}

void JournalPage::PagePiecePlaced() {
    if (!std::ranges::all_of(m_Pages.at(mCurrentPage).Pieces, &PagePiece::IsCorrecPosition))
        return;
    // Moves on before raising, because ChangePage answers that state and has to show the next torn
    // page. After the last one HasPage fails, and the last page object stays.
    mCurrentPage++;
    Raise(PuzzleState::ALL_PIECE_PLACED);
}

void JournalPage::ChangePage() {
    if (HasPage())
        ShowOnly(m_PageObjects, mCurrentPage);
}

void JournalPage::Skip() {
    if (HasPage())
        for (const Ref<PagePiece>& piece : m_Pages[mCurrentPage].Pieces)
            piece->PutInPlace();
}

// ---- The whole page and its clue ----

void PageTurn::Enabled() {
    Observe(key_LanguageSet, &PageTurn::UpdateClue);
    UpdateClue();
}

void PageTurn::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case PuzzleState::INIT:
    case PuzzleState::RESET: return ResetPageTurn();
    case PuzzleState::ALL_PIECE_PLACED: mTyping = Schedule(TypeClue()); return;
    case PuzzleState::SKIP: return Skip();
    case PuzzleState::COMPLETED: return TellPage();
    default: return;
    }
}

// A tap may cut the typing short.
void PageTurn::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput() || !m_PageRenderer->IsActive())
        return;
    // Typing has to stop first, or TypeClue would go on with its characters and sound during the
    // turn.
    EndTyping();
    if (mCurrentPage + 1 >= std::ssize(m_PageSprites))
        return Raise(PuzzleState::COMPLETED);
    // The lock is a member because it has to outlive this call; HidePage lets it go when the turn
    // is done.
    mTurning = Game()->Busy();
    SetShown(m_NextBtn, false);
    Puzzle::PlaySound(m_TurnSound);
    m_Animator->SetTrigger("turn");
    mCurrentPage++;
}

void PageTurn::OnPageTurnDone() {
    // Hiding also frees the input lock, so the next scraps come into play with the board open
    // again.
    HidePage();
    Raise(PuzzleState::PAGE_TURN_COMPLETED);
}

void PageTurn::ResetPageTurn() {
    // EndTyping sets _VisibleCharacters to -1, and HidePage has to come after it to leave the
    // count at 0.
    EndTyping();
    HidePage();
    mCurrentPage = 0;
    SetShown(m_NextBtn, false);
}

void PageTurn::Skip() {
    m_Animator->Rewind(); // a leaf would stand half turned
    ShowPage();
    EndTyping();
    TellPage();
}

void PageTurn::ShowPage() {
    // Past the last sprite the old picture stays.
    if (mCurrentPage < std::ssize(m_PageSprites))
        m_PageRenderer->_Sprite = m_PageSprites[mCurrentPage];
    SetPageShown(true);
    UpdateClue();
}

void PageTurn::HidePage() {
    mTurning = {};
    m_ClueLabel->_VisibleCharacters = 0;
    SetPageShown(false);
}

// The torn pages may lie below its object, which therefore stays active.
void PageTurn::SetPageShown(bool shown) {
    SetDrawn(m_PageRenderer, shown);
    SetTouchable(m_PageRenderer->Get<Collider>(), shown);
}

void PageTurn::UpdateClue() { m_ClueLabel->_Text = EntryOf(m_PageCluesLocaleString, mCurrentPage).GetLocalized(); }

Routine PageTurn::TypeClue() {
    ShowPage();
    Game()->sounds.Loop(m_TextTypingSound);
    // With 5 characters the loop shows 0 to 4 of them, and EndTyping lifts the count beyond that.
    // The layout is asked each round, so a change of language while typing moves the end as well.
    for (int index = 0; index < m_ClueLabel->Layout().characterCount; index++) {
        m_ClueLabel->_VisibleCharacters = index;
        co_await Seconds(m_TextShowDelay);
    }
    SetShown(m_NextBtn, true);
    // Comes last, since it stops mTyping, the ticket of this very routine.
    EndTyping();
}

void PageTurn::EndTyping() {
    mTyping.Stop();
    m_ClueLabel->_VisibleCharacters = -1;
    Game()->sounds.Stop(m_TextTypingSound);
}

} // namespace com::Quarrow::DQ::RecordsJournalPuzzle
