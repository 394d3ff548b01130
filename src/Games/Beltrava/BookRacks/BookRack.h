#pragma once
// What the three book racks share. Books of a few sizes stand in a row; the player taps two, and they slide into each other's
// slots. Solved when each stands in one of the slots that are allowed for it.
#include "Games/Mechanics/Swaps.h"

namespace Quarrow::Chapter3 {

// What the level says of a book. Slots are (column, row).
struct RackEntry {
    int bookType = 0; // which template
    Vec2 startpos;
    std::vector<Vec2> correctpos;
    int correctindex = 0; // which of those a skip takes
    Ref<Sprite> sprite;
};

class BookRack;

class RackBook : public Piece<BookRack, SwapPiece> {
public:
    Ref<SpriteRenderer> FIELD(spriteRenderer); // if none is set, the first one on the book or below it

    void OnInitValues(const RackEntry& entry);
    void ShowChosen(Choice choice) override;
    bool IsRight() const override;
    Routine GlideTo(Vec2 point, float seconds) override;

private:
    void ShowSkipped();

    RackEntry mEntry;
};

class BookRack : public Puzzle {
public:
    int FIELD(width); // columns and rows of slots
    int FIELD(height);
    Ref<Object> REQUIRED(origin_pos);
    Ref<Object> REQUIRED(parent);  // the parent of the books
    Ref<BoxCollider> REQUIRED(bg); // gives the slots their size, and the books their scale
    Ref<SoundClip> FIELD(m_BookSwap_Sample);
    Ref<SoundClip> FIELD(m_BookTap_Sample);

    Event<> OnSkipTriggered;

    void OnClickReset() { ResetGame(); }
    void OnClickSkip() { Skip(); }

    Vec2 SlotOf(int place) const { return Vec2(place / height, place % height); }
    Vec2 PointOf(Vec2 slot) const; // the point is the same in every row

protected:
    explicit BookRack(std::string id) : Puzzle({.id = std::move(id), .resetsWhileBusy = false}) {}

    bool InitLevel(const std::vector<RackEntry>& level, const std::vector<Ref<Object>>& templates); // column by column

private:
    void LayOut() override { mBooks.LayOut(); }
    void ShowSolved() override;

    void SetPositions();

    float mCellSize = 0;
    Swaps mBooks;
};

} // namespace Quarrow::Chapter3
