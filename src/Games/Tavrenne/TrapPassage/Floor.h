#pragma once
#include "GridPositionsData.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

enum class BridgeKeyColor { NONE, RED, GREEN, BLUE };
enum class StoneDamageStatus { NONE, INTACT, ONE_HIT, TWO_HIT, REMOVED };

// What stands on a cell of the level.
class FloorPiece : public Piece<TrapPassageMinigameManager> {
public:
    Cell m_CurrentGridPos = {-1, -1};
    SHOWN(m_CurrentGridPos);

protected:
    void PutOn(Cell cell);
};

// It is down while its floor key is pressed.
class BridgeManager : public FloorPiece {
public:
    Ref<SpriteRenderer> FIELD(m_SprRen);
    Ref<Sprite> FIELD(m_BridgeLifted), FIELD(m_BridgePassable);

    void Init(Cell cell);
    void OnBridgePassable() { SetOpen(true); }
    void OnBridgeLifted() { SetOpen(false); }
    bool IsOpen() const { return mIsOpen; }

private:
    void SetOpen(bool isOpen);

    bool mIsOpen = false;
};

// One cell with a row of spikes for each floor key. Spikes that rise kill whoever stands there.
class SpikesBlockManager : public FloorPiece {
public:
    Ref<SpriteRenderer> FIELD(m_SprRenRedSpikes), FIELD(m_SprRenGreenSpikes), FIELD(m_SprRenBlueSpikes);
    Ref<Sprite> FIELD(m_RedSpikesShown), FIELD(m_GreenSpikesShown), FIELD(m_BlueSpikesShown);
    Ref<Sprite> FIELD(m_RedSpikesDown), FIELD(m_GreenSpikesDown), FIELD(m_BlueSpikesDown);
    Ref<Object> FIELD(m_RedDustEffect), FIELD(m_GreenDustEffect), FIELD(m_BlueDustEffect);

    void Init(Cell cell);
    void OnSpikesDown(BridgeKeyColor color) { RowOf(color).SetDown(true); }
    void OnSpikesShown(BridgeKeyColor color) { RowOf(color).SetDown(false); }
    void SetUpdateKeyPressedValues();
    bool IsOpen() const { return std::ranges::all_of(mRows, &Row::isDown); }
    void LateFrame() override;

private:
    struct Row {
        Ref<SpriteRenderer> picture;
        Ref<Sprite> raised, lowered;
        Ref<Object> dust;
        bool isDown = false, wasDown = false, isDusty = false;

        void SetDown(bool down);
    };

    Row& RowOf(BridgeKeyColor color) { return mRows.at(static_cast<size_t>(color) - 1); }
    void RaiseDust(Row& row);

    std::vector<Row> mRows; // red, green, blue
};

// A plate that a character or the stone presses. It lowers the spikes of its colour, and its bridge if it has one.
class BridgeKeyManager : public FloorPiece {
public:
    Ref<BridgeManager> FIELD(m_PairedBridge);
    Ref<SpikesBlockManager> REQUIRED(m_SpikesBlock);
    Ref<SpriteRenderer> FIELD(m_SprRen);
    Ref<Sprite> FIELD(m_KeyUnpressed), FIELD(m_KeyPressed);

    void Init(BridgeKeyColor color, Cell cell);
    void OnKeyPressed();
    void OnKeyUnpressed();

private:
    BridgeKeyColor mColor = BridgeKeyColor::NONE;
    bool mIsPressed = false;
};

// A character pushes it by walking into it. The snake takes it away, and the third fireball breaks it.
class StoneManager : public FloorPiece, public OverlapHandler {
public:
    Ref<SpriteRenderer> FIELD(m_SprRen);
    Ref<Sprite> FIELD(m_StoneDamage_0), FIELD(m_StoneDamage_1), FIELD(m_StoneDamage_2);
    float FIELD(m_Speed, 2.5f); // units a second

    void Init(Cell cell);
    void InterruptMovement() { mMove.Stop(); }

    // A contact that begins just as the game pauses is judged afterwards, as a stay.
    void OnOverlapEnter(const Overlap& overlap) override { OnOverlapStay(overlap); }
    void OnOverlapStay(const Overlap& overlap) override;

    StoneDamageStatus _State = StoneDamageStatus::NONE;
    SHOWN(_State);

private:
    void Push(ArrowTypes direction);
    Routine Move(Cell target);
    void SetState(StoneDamageStatus state);

    RoutineTicket mMove;
};

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
