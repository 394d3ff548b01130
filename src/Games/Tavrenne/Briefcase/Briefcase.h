#pragma once
// A table of eighteen buttons in two colours on a briefcase. A press on a knob turns the four buttons round it by one place.
// Solved when the colours alternate from place to place. The id is the board's.
#include "Games/Base/Puzzle.h"

namespace Quarrow::KH2::Puzzles::CH5::PZ6::BriefCasePuzzle {

class BreifcasePuzzleManager;

class Button : public Component {
public:
    int FIELD(Color, 0);    // 1 belongs on the places 0, 2, 4 ..., and 0 on the others
    int FIELD(TargetId, 0); // its place after a skip
};

// A knob.
class ButtonRotate : public Piece<BreifcasePuzzleManager>, public PointerDownHandler {
public:
    std::array<int, 4> FIELD(M_blocksId); // its places: top left, top right, bottom left, bottom right

private:
    void OnPointerDown(PointerEvent&) override;
};

class ButtonBlocks : public Piece<BreifcasePuzzleManager> {
public:
    std::vector<Ref<Button>> FIELD(m_Buttons); // by the place where they start

    bool InitialeGame();
    void ResetGame() { Put(m_Buttons); }
    void SkipGame();
    Routine MoveBlock(std::array<int, 4> places);

private:
    void Put(const std::vector<Ref<Button>>& buttons);
    void CheckForCompletion();

    std::vector<Vec2> mPlaces;
    std::vector<Ref<Button>> mHolding; // by place
};

class BreifcasePuzzleManager : public Puzzle {
public:
    Ref<ButtonBlocks> REQUIRED(m_BlockManager);
    Ref<SoundClip> FIELD(m_RotateSound);

    BreifcasePuzzleManager() : Puzzle({.restAfterReset = 1.3f}) {}

private:
    bool SetUp() override { return m_BlockManager->InitialeGame(); }
    void LayOut() override { m_BlockManager->ResetGame(); }
    void ShowSolved() override { m_BlockManager->SkipGame(); }
};

} // namespace Quarrow::KH2::Puzzles::CH5::PZ6::BriefCasePuzzle
