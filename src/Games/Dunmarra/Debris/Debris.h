#pragma once
// Pieces of a roof drift about in the fog. The player catches one and drags it over its hole, where it becomes part of the roof
// again; let go anywhere else, it drifts on. Solved when all are in place: the holes, their outlines and the fog go.
// The board gives the id.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::Dunmarra::CH5::SC2::PZ7_Debris_Minigame_Puzzle {

class DebrisPuzzleManager;

// It belongs at its parent's origin.
class FloatingObject : public Piece<DebrisPuzzleManager, Draggable> {
public:
    Ref<SpriteRenderer> FIELD(parentSprite); // the part of the roof that it becomes: its parent's picture, unless given
    Ref<SoundClip> FIELD(m_CorrectDropSound);
    std::vector<Vec2> FIELD(movePath1); // the way in the units of its parent

    void Drift();
    void Fix(float alpha); // shows the part of the roof with this opacity

    bool snapped = false;

private:
    void Created() override;
    bool Grip() override;
    bool Follows() const override;
    void Dragged() override;
    void LetGo(bool forced) override;
    void CheckPosition();
    Routine FadeIn();

    TweenTicket mDrift;
};

class DebrisManager : public Piece<DebrisPuzzleManager> {
public:
    std::vector<Ref<FloatingObject>> REQUIRED(floatingObjects);
    Ref<SpriteRenderer> FIELD(roof);
    Ref<SpriteRenderer> FIELD(referenceImg); // the guide over the roof
    Ref<Object> FIELD(fog);
    Ref<SoundClip> FIELD(m_pickUpSound);
    Ref<SoundClip> FIELD(m_WrongDropSound);

    void ClearUp();
    void CheckCondition();
};

class DebrisPuzzleManager : public Puzzle {
public:
    DebrisPuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Both}) {}

    Ref<DebrisManager> board;

private:
    bool SetUp() override;
    void LayOut() override { std::ranges::for_each(board->floatingObjects, &FloatingObject::Drift); }
    void ShowReset() override { SetShown(board->fog, true); }
    void Ready() override { SetShown(board->fog, true); }
    void ShowSolved() override;
    void Solved() override { board->ClearUp(); }
    void Closed() override { SetShown(board->fog, false); }
};

} // namespace com::quarrow::Dunmarra::CH5::SC2::PZ7_Debris_Minigame_Puzzle
