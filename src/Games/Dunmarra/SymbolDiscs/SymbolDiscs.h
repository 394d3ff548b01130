#pragma once
// Rows of four metal discs. A swipe shifts a row by one place, and the disc that leaves comes in at the other end. A scroll opens
// into a clue. Solved when each row shows its required symbol in its second place.
// The id is the board's.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Grid.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ3::SymbolPuzzle {

class SymbolPuzzleManager;

class DiscIdentity : public Component {
public:
    int FIELD(MetalDiscId, 0); // its symbol: 3, 0, 1, 2 from the left at the start
};

class MetalDisc : public Piece<SymbolPuzzleManager>, public PointerUpHandler {
public:
    static constexpr int cPlaces = 4;

    std::vector<Ref<DiscIdentity>> REQUIRED(Discs); // the discs from the left, as they are at the start
    Ref<Object> REQUIRED(NumberStartPos);           // the left place
    Ref<Object> FIELD(DummyPos);                    // the place from where a disc comes in on the left
    int FIELD(RequiredNumber, 0);

    void ResetColumn() { Arrange(0); }
    void SkipColumn() { Arrange(RequiredNumber); }
    int CurrentNumber() const { return mPlaces[{1, 0}]->MetalDiscId; }

private:
    void OnPointerUp(PointerEvent& event) override;
    Routine Shift(int step); // 1 is to the right, -1 to the left
    void Arrange(int leftShifts);

    GridOf<Ref<DiscIdentity>> mPlaces;
};

// Sits on the scroll.
class SymbolPopUPHint : public Piece<SymbolPuzzleManager>, public PointerDownHandler {
public:
    Ref<Object> FIELD(clue);       // laid out as it is when open
    float FIELD(MinimizeScale, 0); // the part of that size from which it grows
    Ref<Object> FIELD(M_BlackLayer);

    void popUpExit();
    void popupBack(); // closes it at once

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    void PopUPHint();
    void Glide(Vec2 place, Vec2 scale, std::function<void()> then);

    Vec2 mOriginalPosition, mOriginalScale; // the place and the scale of the clue
    enum class Stage { Away, Open, Closing } mStage = Stage::Away;
    TweenTicket mMove;
};

class SymbolPuzzleManager : public Puzzle {
public:
    std::vector<Ref<MetalDisc>> REQUIRED(Columns); // the rows
    Ref<SymbolPopUPHint> FIELD(m_cluePopup);
    Ref<SoundSource> FIELD(m_AudioSource); // if there is none, no click is heard
    Ref<SoundClip> FIELD(m_Clip_KeySelected);
    float FIELD(M_lerpTime, 1);  // seconds of a shift
    float FIELD(M_Offset, 1.6f); // the distance from one place to the next

    SymbolPuzzleManager() : Puzzle({.hides = Buttons::Reset, .pausesUnder = cAnyCover}) {}

    void PlayKeySelectAudio();
    void CheckForCompletion();

private:
    bool SetUp() override;
    void LayOut() override;
    void Paused(bool) override { CloseClue(); }
    void ShowSolved() override;
    void Solved() override { CloseClue(); }
    void Closed() override { CloseClue(); }

    void CloseClue();
};

} // namespace Quarrow::DQ::Puzzles::CH4::PZ3::SymbolPuzzle
