#pragma once
// What the two escapes share. The player steps a figure from cell to cell with four buttons, and with each step the searchlights
// move on along their rounds. Whoever is caught begins again. Solved when the figure reaches its goal.
//
// All parts of an escape talk through the states below.
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Cell.h"

namespace Games::Escape {

enum class PuzzleState { INIT, RESET, PAUSE, RESUME, PLAYER_CAUGHT, GUARD_MOVED, SKIP, COMPLETED };

class DirectionButton : public Piece<Puzzle>, public PointerDownHandler, public PointerUpHandler {
public:
    Cell FIELD(m_Direction);
    Ref<Sprite> FIELD(m_NormalSprite);
    Ref<Sprite> FIELD(m_PressedSprite);
    Ref<SoundClip> FIELD(m_SoundClick);
    Event<Cell> FIELD(m_OnKeyPressed); // calls OnDirectionClicked of the player and OnPlayerMove of its opponents
    float FIELD(m_ClickDelay, 0.6f);   // seconds from a release until it takes the next press

    void ResetButton() { mIsClickable = true; }
    void ShowPale(bool pale); // shows that it doesn't work

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
    void Show(const Ref<Sprite>& sprite);

    bool mIsClickable = true, mIsPressed = false;
    std::optional<float> mAlpha; // that content has given it
};

class Player : public StateListener<PuzzleState> {
public:
    Vec2 FIELD(m_MoveUnit); // a cell's size, in its parent's units
    Cell FIELD(m_StartGrid);
    Cell FIELD(m_Destination);
    Vec2 FIELD(m_DestinationPosition); // where a skip puts it
    float FIELD(m_MoveDuration, 0.2f); // seconds

    void OnDirectionClicked(Cell step) { Schedule(Step(step)); }

protected:
    virtual std::vector<Ref<DirectionButton>> Buttons() const = 0;
    virtual bool CanStep(const DirectionButton& button) const = 0;

    void OnPuzzleStateChanged(PuzzleState state) override;
    void UpdateMovement();
    void HideButtons();
    void SetButtonsPale(bool pale);

    Cell mCell;
    SHOWN(mCell);

private:
    void ResetPlayer();
    void PlayerCaught();
    void Completed(bool skip);

    Routine Step(Cell step);

    Puzzle::Lock mCaught;
};

class SearchLight : public Component {
public:
    std::vector<Cell> FIELD(m_SearchPath); // the cells of its round. It begins on the first

    virtual void ResetLight() { mPathIndex = 0; }
    bool Move(Cell player); // goes on to the next cell. True if that is the player's: passing each other is safe

protected:
    virtual void ShowLight() = 0;

    size_t mPathIndex = 0;
};

class SearchLightController : public StateListener<PuzzleState> {
public:
    Cell FIELD(m_PlayerStartGrid);
    float FIELD(m_PlayerCaughtDelay, 0.75f); // seconds until the reset

    void OnPlayerMove(Cell step);

protected:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetLights();

private:
    Cell mPlayersCell;
};

class PlayerCaughtIndicator : public StateListener<PuzzleState> {
public:
    Ref<Object> FIELD(m_Indicator);
    float FIELD(m_ShowDelay, 0.2f); // seconds
    Ref<SoundClip> FIELD(m_SoundCaught);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
};

// For the entry class's SetUp.
bool HasSearchPaths(const Puzzle& puzzle);

} // namespace Games::Escape
