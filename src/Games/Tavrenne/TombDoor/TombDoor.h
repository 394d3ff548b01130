#pragma once
// The round door of a tomb, covered with stones of three kinds. The player selects them in threes: an A anywhere, a B that
// touches it, and a C that touches the B; the three then lock. The last stone of an unfinished three can be taken back. Solved
// when every stone is selected. The board gives the id.
#include "Games/Base/Puzzle.h"

namespace com::quarrow::KH2::CH7::SC1::PZ2::Tomb_door_Puzzle {

class TombManager;
class TombDoorPuzzleManager;

enum class StoneType { Type_A, Type_B, Type_C };

class DoorStone : public Piece<TombManager>, public PointerDownHandler {
public:
    StoneType FIELD(stoneType, StoneType::Type_A);
    int FIELD(x);                 // its ring
    int FIELD(y);                 // its place in the ring, 0 to 13: the last touches the first
    Ref<Object> FIELD(unPressed); // the locked look
    Ref<Object> FIELD(selected);
    Ref<Object> FIELD(WrongSelection); // a red light

    enum class State { Free, Selected, Matched };
    void Show(State state);
    bool Touches(const DoorStone& other) const;

private:
    void OnPointerDown(PointerEvent&) override;
};

class TombManager : public Piece<TombDoorPuzzleManager> {
public:
    std::vector<Ref<DoorStone>> REQUIRED(allStonesList);
    Ref<SoundClip> FIELD(m_stoneSound);
    Ref<SoundClip> FIELD(m_stoneStuckSound);
    Ref<SoundClip> FIELD(m_stoneMatchSound);

    void LayOut() { mSelectedStones.clear(); }
    void ResetGame();
    void Skip();

    void Tap(Ref<DoorStone> stone);

private:
    void OnStone(Ref<DoorStone> stone);
    bool Fits(const DoorStone& stone) const;
    void Select(Ref<DoorStone> stone);
    void CheckCondition();
    Routine Flash(Ref<DoorStone> stone);

    size_t Order() const { return mSelectedStones.size() % 3; } // the kind that is due

    std::vector<Ref<DoorStone>> mSelectedStones; // the locked ones too
};

class TombDoorPuzzleManager : public Puzzle {
public:
    TombDoorPuzzleManager() : Puzzle({.resetsWhileBusy = false, .restAfterReset = 1}) {}

private:
    bool SetUp() override;
    void LayOut() override { Board()->LayOut(); }
    void ShowReset() override { Board()->ResetGame(); }
    void ShowSolved() override { Board()->Skip(); }

    Ref<TombManager> Board() const { return FindOnBoard<TombManager>(*Owner()); }
};

} // namespace com::quarrow::KH2::CH7::SC1::PZ2::Tomb_door_Puzzle
