#pragma once
// A ring of eight carved pieces round a button. The button swings the pieces out and in again; while they are out, the player
// taps two, and they trade places. At each closing the longest run of rightly joined pieces glows. Solved when the ring closes
// with each piece between its two target neighbours, however the whole is turned. The board gives the id.
#include "Games/Mechanics/PairPicker.h"

namespace Quarrow::KH2::Puzzles::CH5::SC1::PZ2::StatueChestPuzzle {

using Angles = std::array<float, 3>; // degrees about x, y and z; only the last turns a piece

class ChestPiece : public PairPiece {
public:
    int FIELD(targetSequence); // its slot in the solution, and at the start
    int FIELD(initialSequence);
    Ref<Object> FIELD(HighlightObject);
    Ref<Object> FIELD(Green_Highlight);
    Ref<ChestPiece> REQUIRED(m_neighbourRight); // the pieces beside it now. Content gives those of the start
    Ref<ChestPiece> REQUIRED(m_neighbourLeft);
    Ref<ChestPiece> REQUIRED(m_targetleft);
    Ref<ChestPiece> REQUIRED(m_targetRight);
    // By slot, when the ring is closed. Without an entry, it lies as the first piece there did.
    std::vector<Angles> FIELD(m_targetAngles);

    void ShowChosen(Choice choice) override { SetShown(HighlightObject, choice != Choice::None); }
    bool CanBePicked() const override;

    void RememberNeighbours();
    void ResetChestNeighbour();
    void TradePlaces(ChestPiece& other);
    bool JoinsLeft() const { return m_neighbourLeft == m_targetleft; }
    bool JoinsRight() const { return m_neighbourRight == m_targetRight; }

    int CurrentSequencepos = 0;

private:
    Ref<ChestPiece> mInitialLeftNeighbour, mInitialRightNeighbour;
};

class StatueChestButton;

class StatueChestManager : public Puzzle {
public:
    Ref<StatueChestButton> REQUIRED(M_ChestButton);
    Ref<SoundClip> FIELD(m_SwappingSound);
    Ref<SoundClip> FIELD(m_ChestbuttonSoun);

    StatueChestManager() : Puzzle({.pausesUnder = cAnyCover}) {}

    void PlayButtonSound() { PlaySound(m_ChestbuttonSoun); }
    void PlaySwapSound() { PlaySound(m_SwappingSound); }

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void ShowSolved() override;

    bool mHasOpened = false; // the ring has opened by itself once
};

class StatueChestButton : public Piece<StatueChestManager>, public PointerDownHandler {
public:
    Ref<Object> FIELD(m_pressedButton);
    Ref<Object> FIELD(Scene_OutState);                  // shown while the ring is open
    std::vector<Ref<ChestPiece>> REQUIRED(ChestPieces); // their places on the board are the slots 0 to 7
    Angles FIELD(zAngle, {0, 0, 135});                  // added to a piece that trades places, since the ring is open then

    bool SetUp();
    void resetPieces();
    void skipPieces();
    Routine PiecesOut();

    bool canSwap = false; // the ring is open

private:
    using Run = std::vector<Ref<ChestPiece>>;

    void OnPointerDown(PointerEvent&) override;
    Routine PiecesIn();
    Routine TurnPieces(float degrees);
    Routine SwapPieces(Ref<ChestPiece> first, Ref<ChestPiece> second);
    void DisableSwapPieces();
    float ClosedAngle(const ChestPiece& piece) const;

    bool checkForCompletion() const;
    void CheckForGlow();
    static Run CheckNeighbourGlow(Ref<ChestPiece> start);

    PairPicker mPicker;
    std::vector<Vec2> mPiecePositions; // by slot
    std::vector<float> mPieceAngles;
};

} // namespace Quarrow::KH2::Puzzles::CH5::SC1::PZ2::StatueChestPuzzle
