/*
 * Handles the things on the floor that open, close or block the way. A pressed floor key opens its
 * bridge and lowers its row of spikes at once, and a released one undoes both. SpikesBlockManager
 * compares each row with its earlier position in LateFrame, and from that finds rising spikes,
 * checks for a character on them and raises dust. The stone reacts to contacts: a walking
 * character pushes it one cell, while the snake and fireballs remove or damage it. Its move holds
 * the same kind of locks as a character's.
 */
#include "Floor.h"

#include "TrapPassage.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

using enum StoneDamageStatus;

COMPONENT(BridgeManager)
COMPONENT(SpikesBlockManager)
COMPONENT(BridgeKeyManager)
COMPONENT(StoneManager)

static constexpr double cDustEffectDuration = 1;

void FloorPiece::PutOn(Cell cell) {
    m_CurrentGridPos = cell;
    Owner()->SetLocalPosition(Game()->ReturnLocalPositionBasedOnGridPosition(cell));
}

// ---- Bridges ----

void BridgeManager::Init(Cell cell) {
    PutOn(cell);
    OnBridgeLifted();
}

void BridgeManager::SetOpen(bool isOpen) {
    mIsOpen = isOpen;
    SetPicture(m_SprRen, isOpen ? m_BridgePassable : m_BridgeLifted);
}

// ---- Spikes ----

void SpikesBlockManager::Row::SetDown(bool down) {
    // Leaves wasDown alone, since LateFrame recognises a change by the difference between the two.
    isDown = down;
    SetPicture(picture, down ? lowered : raised);
}

// "wasDown" stays, so that rows which a reset raises come up with their dust and sound.
void SpikesBlockManager::Init(Cell cell) {
    // Filled once only: the delayed call in RaiseDust keeps a reference to a row, and a refill
    // would also lose wasDown. The order must follow BridgeKeyColor, as RowOf subtracts 1: RED is
    // 1 and gives row 0.
    if (mRows.empty())
        mRows = {{m_SprRenRedSpikes, m_RedSpikesShown, m_RedSpikesDown, m_RedDustEffect},
                 {m_SprRenGreenSpikes, m_GreenSpikesShown, m_GreenSpikesDown, m_GreenDustEffect},
                 {m_SprRenBlueSpikes, m_BlueSpikesShown, m_BlueSpikesDown, m_BlueDustEffect}};
    PutOn(cell);
    for (Row& row : mRows) {
        row.SetDown(false);
        // Lets a row that was still dusty raise its dust again after the reset.
        row.isDusty = false;
        SetShown(row.dust, false);
    }
}

// Takes the present positions as the old ones, so LateFrame sees no change and neither checks for
// a character nor raises dust.
void SpikesBlockManager::SetUpdateKeyPressedValues() {
    for (Row& row : mRows)
        row.wasDown = row.isDown;
}

void SpikesBlockManager::LateFrame() {
    if (!Game()->IsRunning())
        return;
    // A row that is lowered and raised again between two calls counts as unchanged. After a real
    // rise wasDown stays true until the dust has settled, so the check is repeated in each frame
    // of that second and also catches a character who arrives late.
    if (std::ranges::any_of(mRows, [](const Row& row) { return row.wasDown && !row.isDown; }))
        Game()->CheckWhetherPlayerIsOnSpikesAndTheSpikesAreUp(m_CurrentGridPos);
    for (Row& row : mRows)
        if (row.wasDown != row.isDown && !row.isDusty)
            RaiseDust(row);
}

void SpikesBlockManager::RaiseDust(Row& row) {
    // Stops LateFrame from starting the dust again in the next frame, while wasDown still differs.
    row.isDusty = true;
    Schedule(ShowFor(row.dust, cDustEffectDuration));
    Game()->PlaySpikesInAndOutSound();
    After(cDustEffectDuration, [&row] {
        row.isDusty = false;
        // Takes the position of this moment, so a row that has moved back within the second raises
        // no second dust.
        row.wasDown = row.isDown;
    });
}

// ---- Floor keys ----

void BridgeKeyManager::Init(BridgeKeyColor color, Cell cell) {
    // The colour must not be NONE: OnKeyUnpressed looks up its row, and RowOf would throw.
    mColor = color;
    PutOn(cell);
    OnKeyUnpressed();
}

void BridgeKeyManager::OnKeyPressed() {
    // May be called repeatedly while something stands on the key; only the first call after a
    // release plays the sound.
    if (!std::exchange(mIsPressed, true))
        Game()->PlayKeyPressedSound();
    SetPicture(m_SprRen, m_KeyPressed);
    if (m_PairedBridge)
        m_PairedBridge->OnBridgePassable();
    m_SpikesBlock->OnSpikesDown(mColor);
}

void BridgeKeyManager::OnKeyUnpressed() {
    mIsPressed = false;
    SetPicture(m_SprRen, m_KeyUnpressed);
    if (m_PairedBridge)
        m_PairedBridge->OnBridgeLifted();
    m_SpikesBlock->OnSpikesShown(mColor);
}

// ---- The stone ----

void StoneManager::Init(Cell cell) {
    PutOn(cell);
    SetState(INTACT);
}

void StoneManager::SetState(StoneDamageStatus state) {
    _State = state;
    // A removed stone must not go on moving, as its move holds the busy and input locks.
    if (state == REMOVED)
        InterruptMovement();
    else
        SetPicture(m_SprRen, state == INTACT ? m_StoneDamage_0 : state == ONE_HIT ? m_StoneDamage_1 : m_StoneDamage_2);
    Owner()->SetActive(state != REMOVED);
}

void StoneManager::OnOverlapStay(const Overlap& overlap) {
    if (!Game()->IsRunning() || !Game()->IsCrossing())
        return;
    const Object& touched = *overlap.other->Owner();
    // Touching is not enough, the character must be walking to the stone's cell. Once that cell
    // changes half way through the push, the same step no longer matches and can't push twice.
    if (Ref<PlayersManager> player = touched.GetAbove<PlayersManager>(); player && player->IsWalkingTo(m_CurrentGridPos))
        Push(player->_Direction);
    else if (touched.GetAbove<SnakeSegmentManager>()) {
        SetState(REMOVED);
        Game()->ShowArrowsUnlessBusy(); // the stone may have been the last thing that moved
    } else if (Ref<FireBallManager> fireBall = touched.GetAbove<FireBallManager>()) {
        Game()->PlayStoneBreakingSound();
        // The fireball goes with the hit, so that it is not counted again.
        fireBall->Owner()->Destroy();
        SetState(_State == INTACT ? ONE_HIT : _State == ONE_HIT ? TWO_HIT : REMOVED);
        Game()->ShowArrowsUnlessBusy();
    }
}

void StoneManager::Push(ArrowTypes direction) {
    Cell target = m_CurrentGridPos + StepOf(direction);
    // The contact lasts for many frames, so a push that is already running must not be started
    // again.
    if (!mMove.IsRunning() && !Game()->_PuzzleData->IsWall(target) && !(IsVertical(direction) && Game()->IsClosed(target)))
        mMove = Schedule(Move(target));
}

// From half way on, it counts as standing on the new cell.
Routine StoneManager::Move(Cell target) {
    Game()->PlayStoneDraggingSound();
    {
        Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
        Vec2 place = Game()->ReturnLocalPositionBasedOnGridPosition(target);
        // The middle is taken from where the stone is now: from 0 to 1 it glides to 0.5, changes
        // its cell, and then goes on to 1.
        co_await Glide(Owner(), (Owner()->LocalPosition() + place) / 2, m_Speed);
        m_CurrentGridPos = target;
        co_await Glide(Owner(), place, m_Speed);
    }
    // The keys are scanned before the arrows are shown, since a key can open or close cells that
    // CanGo asks about.
    Game()->ScanPlayersAndStoneToCheckIfAnyIsOnKey();
    Game()->ShowArrowsUnlessBusy();
}

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
