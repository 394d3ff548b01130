#pragma once
// A dark passage that three characters cross cell by cell, past a snake, two golems and fireballs. Liam walks in, and each
// golem's torch that is brought to the hand-over cell lets one more in. Floor keys lower two bridges and the spikes before the
// door key. It is solved when all three have left through the door; a death begins it anew. A story block opens it, and
// another ends it. Its id is "KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame".
#include "Characters.h"
#include "Floor.h"
#include "Flow/Block.h"
#include "Hazards.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

class TrapPassageMinigameManager : public Puzzle {
public:
    Ref<GridPositionsData> REQUIRED(_PuzzleData);
    Ref<PlayersManager> REQUIRED(m_LiamPlayerManager), REQUIRED(m_LeelaPlayerManager), REQUIRED(m_AshokAndElePlayerManager);
    Ref<TorchManager> REQUIRED(m_TorchForLiam), REQUIRED(m_RedGolemTorch), REQUIRED(m_BlueGolemTorch);
    Ref<KeyManager> REQUIRED(m_KeyManager);
    Ref<SnakeSegmentManager> REQUIRED(Pf_SnakeSegment);
    Ref<Object> REQUIRED(m_SnakeSegmentsParentTransform);
    Ref<GolemManager> REQUIRED(m_RedGolem), REQUIRED(m_BlueGolem);
    Ref<FireBallThrowerManager> REQUIRED(m_FireBallThrower);
    Ref<BridgeManager> REQUIRED(_GreenBridge), REQUIRED(_BlueBridge);
    Ref<BridgeKeyManager> REQUIRED(_GreenKey), REQUIRED(_BlueKey), REQUIRED(_RedKey);
    Ref<SpikesBlockManager> REQUIRED(_SpikesScript);
    Ref<StoneManager> REQUIRED(_StoneManager);
    Ref<Object> FIELD(m_FailureMessage), FIELD(m_BlackOverlay);
    Ref<Object> FIELD(m_KeyInserted), FIELD(m_DoorClosed), FIELD(m_DoorOpened);
    // These blocks end with RestOfInitialize and RestOfComplete.
    Ref<Flow::Block> REQUIRED(m_StartDialogue), REQUIRED(m_EndDialogue);
    Ref<SoundClip> FIELD(m_DoorOpeningSound), FIELD(m_TorchCollectingSound), FIELD(m_GettingHitBySnakeSound);
    Ref<SoundClip> FIELD(m_GettingHitByGolemSound), FIELD(m_KeyCollectionSound), FIELD(m_KeyInsertionSound);
    Ref<SoundClip> FIELD(m_PlayerEnteringGridSound), FIELD(m_PlayerMovementSound), FIELD(m_KeyPressedSound);
    Ref<SoundClip> FIELD(m_StoneBreakingSound), FIELD(m_StoneDraggingSound), FIELD(m_SpikesInAndOutSound);

    TrapPassageMinigameManager();

    // ---- What the host and the story call ----
    void ResetGame() override;
    void Skip() override;
    void RestOfInitialize();
    void RestOfComplete();

    // ---- What the pieces ask ----
    bool IsCrossing() const { return mStage == Stage::Crossing; }
    bool HasFailed() const { return mStage == Stage::Failed; }
    bool IsClosed(Cell cell) const; // by a lifted bridge or raised spikes
    bool WhetherAnyPlayerIsAtThisGridPos(Cell cell) const;
    Vec2 ReturnLocalPositionBasedOnGridPosition(Cell cell) const;

    // ---- What the pieces tell ----
    void CheckAfterMove();
    void ScanPlayersAndStoneToCheckIfAnyIsOnKey();
    void ShowArrowsUnlessBusy();
    void CheckWhetherPlayerIsOnSpikesAndTheSpikesAreUp(Cell cell);
    void ShowFailureMessage();

    // ---- Sounds ----
    void PlayPlayerEnteringGridSound() { PlaySound(m_PlayerEnteringGridSound); }
    void PlayPlayerMovementSound() { PlaySound(m_PlayerMovementSound); }
    void PlayTorchCollectingSound() { PlaySound(m_TorchCollectingSound); }
    void PlayKeyCollectionSound() { PlaySound(m_KeyCollectionSound); }
    void PlayKeyInsertionSound() { PlaySound(m_KeyInsertionSound); }
    void PlayDoorOpeningSound() { PlaySound(m_DoorOpeningSound); }
    void PlayGettingHitBySnakeSound() { PlaySound(m_GettingHitBySnakeSound); }
    void PlayGettingHitByGolemSound() { PlaySound(m_GettingHitByGolemSound); }
    void PlayKeyPressedSound() { PlaySound(m_KeyPressedSound); }
    void PlaySpikesInAndOutSound() { PlaySound(m_SpikesInAndOutSound); }
    void PlayStoneDraggingSound() { PlaySound(m_StoneDraggingSound); }
    void PlayStoneBreakingSound() { PlaySound(m_StoneBreakingSound); }

private:
    enum class Stage { OpeningTalk, Crossing, Failed, ClosingTalk };

    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { LogInfo("RESET GAME"); }
    void Ready() override;
    void ShowSolved() override;

    void InitSnake();
    void BeginTry();
    void SetDoorOpen(bool isOpen);
    void CheckWhetherNewPlayerIsToBeIntroduced();
    Routine HandTorchOver(Ref<PlayersManager> giver, Ref<PlayersManager> newcomer);
    void CheckWhetherDoorNeedsToBeOpened();
    void CheckWhetherPlayerHasReachedDestination();
    Routine WalkOut(std::vector<Ref<PlayersManager>> walkers);
    void CheckWhetherStoneNeedsToBeRespawned();
    void SetPlayersArrowsActiveState();
    Routine Fail();
    void BeginClosingTalk();

    bool IsInTalk() const { return mStage == Stage::OpeningTalk || mStage == Stage::ClosingTalk; }
    std::array<Ref<PlayersManager>, 3> Players() const {
        return {m_LiamPlayerManager, m_LeelaPlayerManager, m_AshokAndElePlayerManager};
    }

    Stage mStage = Stage::OpeningTalk;
    bool mIsDoorOpen = false;
    int mPlayersAtGoal = 0;
    RoutineTicket mHandOver, mWalkOut;
    SHOWN(mPlayersAtGoal);
};

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
