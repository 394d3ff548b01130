#pragma once
// A box with outer and inner slots. The player drags pieces from slot to slot; one that finds no empty slot jumps back. The inner
// slots form patterns, whose pieces glow and are locked once all are right. A card beside them grows into the clue.
// Solved when each inner slot holds its piece. The board gives the id.
#include "Games/Mechanics/CluePopup.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::KH2_CH4_SC1_PZ2_Boat_Box_Puzzle {

class BoatBoxPuzzleManager;

enum class SlotType { Outer, Win };

class BoxSlot : public Component {
public:
    int FIELD(winButtonIndex);     // the number of the piece that it wants
    int FIELD(presentButtonIndex); // the number of the piece in it. 0 is none
    SlotType FIELD(slotType, SlotType::Outer);

    bool IsEmpty() const { return presentButtonIndex == 0; }
    bool IsRight() const { return presentButtonIndex == winButtonIndex; }

    int initialIndex = 0;
};

class BoxButton : public Piece<BoatBoxPuzzleManager, Draggable>, public PointerDownHandler, public PointerUpHandler {
public:
    int FIELD(m_winIndex); // its number, from 1
    Ref<BoxSlot> REQUIRED(presentSlot);
    Ref<Object> FIELD(glow);

    void Reset();
    void SetPlaced(bool placed);

    Ref<BoxSlot> intialSlot;

private:
    bool CanMove() const;
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override { Owner()->SetScale(1); }
    bool Grip() override;
    Vec2 Limit(Vec2) const override;
    void LetGo(bool forced) override;

    bool mIsPlaced = false; // locked in its pattern
};

struct Patterns {
    std::vector<Ref<BoxSlot>> FIELD(boxSlots);
    std::vector<Ref<BoxButton>> FIELD(buttons);

    bool matched = false;
};

class BoxManager : public Piece<BoatBoxPuzzleManager> {
public:
    std::vector<Ref<BoxSlot>> FIELD(outerBoxSlots);
    std::vector<Ref<BoxSlot>> REQUIRED(winBoxSlots);
    std::vector<Ref<BoxButton>> REQUIRED(buttons);
    float FIELD(offsetValue); // how near a piece has to come to a slot, on each axis
    Ref<Object> FIELD(particles);
    std::vector<Patterns> FIELD(patternsList);
    Ref<SoundClip> FIELD(m_pickUpSound);
    Ref<SoundClip> FIELD(m_DropSound);
    Ref<SoundClip> FIELD(m_CorrectSound);

    void RememberStart();
    void ResetGame();
    void Skip();

    bool Snap(BoxButton& piece);

private:
    std::vector<Ref<BoxSlot>> AllSlots() const; // the outer ones first
    void CheckWinCondition();
};

class PopupManager : public CluePopup {};

class BoatBoxPuzzleManager : public Puzzle {
public:
    Ref<PopupManager> FIELD(popupManager);

    BoatBoxPuzzleManager() : Puzzle({.completion = cButtonsBackLast}) {}
    void CloseCluePopup();

    Ref<BoxManager> board;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { board->Skip(); }
    void Solved() override;
    void Closed() override { PutClueAway(); }
    void PutClueAway();
};

} // namespace com::quarrow::KH2_CH4_SC1_PZ2_Boat_Box_Puzzle
