#pragma once
#include "GridPositionsData.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

enum class PlayerStates { NONE, NOT_ENTERED, REACHED, WITHOUT_TORCH, WITH_TORCH, WITH_KEY, DEAD };

class PlayersManager;

// A button beside a character, which walks that character one cell.
class ArrowManager : public Piece<TrapPassageMinigameManager>, public PointerClickHandler {
public:
    Ref<PlayersManager> REQUIRED(m_Player);
    ArrowTypes FIELD(_Type, ArrowTypes::NONE);

    void OnPointerClick(PointerEvent&) override;
};

// A torch that lights its place until a character takes it.
class TorchManager : public Component {
public:
    Ref<SpriteRenderer> FIELD(m_SprRen);
    std::vector<Ref<Sprite>> FIELD(m_FireSprites);
    Ref<Object> FIELD(_BlackOverlayForTorch), FIELD(_MaskForBlackOverlay);

    void Init(int id);
    void Frame() override;
    void Take();
    bool IsAGolems() const { return mId != 0; }

private:
    int mId = 0;
};

// Marks the door key, which lies in the passage.
class KeyManager : public Component {};

// One of the three characters: walks from cell to cell, picks up what it touches, and dies of the traps.
class PlayersManager : public Piece<TrapPassageMinigameManager>, public OverlapHandler {
public:
    Ref<ArrowManager> REQUIRED(m_UpArrow), REQUIRED(m_RightArrow), REQUIRED(m_DownArrow), REQUIRED(m_LeftArrow);
    Ref<Object> FIELD(_TorchCollectedGlow), FIELD(_KeyCollectedIcon), FIELD(_SelfGlow), FIELD(_MaskOfBlackOverlay),
        FIELD(m_RedDeadState);
    float FIELD(m_Speed, 2); // units a second

    void Init(PlayerStates state, Cell cell);
    void WalkIn();
    void SetPlayerGridPos(Cell cell);
    void SetArrowsActiveState();
    void DeactivateAllArrows();
    void OnSomeArrowClicked(ArrowTypes direction);
    void InterruptMovement() { mMove.Stop(); }
    bool IsWalkingTo(Cell cell) const { return mMove.IsRunning() && m_CurrentGridPos + StepOf(_Direction) == cell; }

    void ShowOwnLight();
    void PutTorchAway();
    void GiveUpKey();
    void EmptyHands(PlayerStates state); // also sets this state, and hides the arrows and the glow
    void SetStatesOFPlayerWhenSpikesAreOutUnderIt() { Die(); }

    // A contact that begins just as the game pauses is judged afterwards, as a stay.
    void OnOverlapEnter(const Overlap& overlap) override { OnOverlapStay(overlap); }
    void OnOverlapStay(const Overlap& overlap) override;

    PlayerStates _State = PlayerStates::NONE;
    Cell m_CurrentGridPos = {-1, -1};
    ArrowTypes _Direction = ArrowTypes::NONE;
    bool _WhetherCarryingTorch = false, _WhetherCarryingKey = false;
    SHOWN(_State);
    SHOWN(m_CurrentGridPos);

private:
    bool CanGo(ArrowTypes direction) const;
    Routine Move(ArrowTypes direction, float speed);
    void Take(TorchManager& torch);
    void Take(KeyManager& key);
    void Die();

    RoutineTicket mMove;
};

// Moves at an even speed, and ends exactly on the place. Unlike a tween, it ends with the routine that waits for it.
Routine Glide(Ref<Object> piece, Vec2 place, float speed);

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
