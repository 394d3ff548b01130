/*
 * Builds a rack of books that trade places, on top of the shared swap pieces. InitLevel measures
 * the rack first, because the books are spawned at points that depend on it, and then hands them
 * to mBooks for play. A skip raises OnSkipTriggered, on which the books put themselves into their
 * correct slots.
 */
#include "BookRack.h"

namespace Quarrow::Chapter3 {

INTERFACE(RackBook)
INTERFACE(BookRack)

void RackBook::OnInitValues(const RackEntry& entry) {
    mEntry = entry;
    if (!spriteRenderer)
        spriteRenderer = Picture();
    spriteRenderer->_Sprite = entry.sprite;
    Game()->OnSkipTriggered.Listen(this, &RackBook::ShowSkipped);
}

void RackBook::ShowChosen(Choice choice) {
    SwapPiece::ShowChosen(choice);
    spriteRenderer->_Order = 0;
    spriteRenderer->_Color = {};
    // Just a blink: it fades to half in 0.1 seconds, then the colour is set back.
    if (choice != Choice::None)
        Play(FadeTo(spriteRenderer, 0.5f, 0.1f, {.complete = [this] { spriteRenderer->_Color = {}; }}));
}

bool RackBook::IsRight() const { return std::ranges::count(mEntry.correctpos, Game()->SlotOf(place)) > 0; }

Routine RackBook::GlideTo(Vec2 point, float seconds) {
    // Above the books at order 0 while it glides. The next ShowChosen puts it back.
    spriteRenderer->_Order = 1;
    return SwapPiece::GlideTo(point, seconds);
}

// Where several slots are right, correctindex picks the one to take. With an index outside the
// list the book stays where it is.
void RackBook::ShowSkipped() {
    if (AreIndexes({mEntry.correctindex}, mEntry.correctpos.size()))
        Put(Game()->PointOf(mEntry.correctpos[mEntry.correctindex]));
}

bool BookRack::InitLevel(const std::vector<RackEntry>& level, const std::vector<Ref<Object>>& templates) {
    if (width < 2 || height < 1 || std::ssize(level) < width * height)
        return WrongData("the rack needs two columns or more, and its level an entry for each slot");
    SetPositions();
    for (int place = 0; place < width * height; place++) {
        const RackEntry& entry = level[place];
        // Only an entry that starts in the slot of its own index gets a book. Any other leaves
        // that place without one.
        if (entry.startpos != SlotOf(place))
            continue;
        if (!AreIndexes({entry.bookType}, templates.size()) || !templates[entry.bookType] || entry.correctpos.empty())
            return WrongData("book {} needs a template for its bookType, and a correctpos", place);
        Ref<RackBook> book = Spawn(templates[entry.bookType], parent, PointOf(entry.startpos))->Get<RackBook>();
        book->Owner()->SetScale(bg->Owner()->Scale());
        book->OnInitValues(entry);
        mBooks.Add(book, place);
    }
    return mBooks.SetUp(
        this, {.picking = {.firstSound = m_BookTap_Sample, .secondSound = m_BookTap_Sample, .againSound = m_BookTap_Sample},
               .glide = 0.5f,
               .glideSound = m_BookSwap_Sample});
}

void BookRack::SetPositions() {
    Box rack = bg->Owner()->ToBoard().BoxAround({bg->Offset() - bg->Size() / 2, bg->Offset() + bg->Size() / 2});
    // Half the rack's width is shared among half the columns: 10 wide, with 4 columns and scale 1,
    // gives 10 * 0.5 / 2 - 0.1 = 2.4.
    mCellSize = rack.Size().x * 0.5f / (width / 2) - bg->Owner()->Scale().x / 10;
    origin_pos->SetLocalPosition(rack.min + Vec2(mCellSize / 2.5f, Ratio(mCellSize, bg->Size().y)));
}

Vec2 BookRack::PointOf(Vec2 slot) const {
    // The half leads to the middle of a cell: column 2 is 2.5 cells from the origin.
    return origin_pos->LocalPosition() + Vec2((std::trunc(slot.x) + 0.5f) * mCellSize, 0.1f);
}

void BookRack::ShowSolved() {
    mBooks.Unchoose();
    OnSkipTriggered.Raise();
}

} // namespace Quarrow::Chapter3
