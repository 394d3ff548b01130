/*
 * Moves the characters through the passage and settles what happens when they touch something. A
 * click on an arrow starts Move, which glides the character to the next cell, updates its cell and
 * hands over to the game's CheckAfterMove. Meanwhile OnOverlapStay turns contacts into a torch or
 * key taken, or into a death. The stone reads a character's running move and direction to learn
 * whether it is being pushed, so both must be set while the character walks. Arrows are hidden at
 * the start of a move and shown again through SetArrowsActiveState.
 */
#include "Characters.h"

#include "TrapPassage.h"

namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame {

using enum PlayerStates;

COMPONENT(ArrowManager)
COMPONENT(TorchManager)
COMPONENT(KeyManager)
COMPONENT(PlayersManager)

static constexpr Vec2 cTorchPlace = {0.4399986f, -0.3500004f}; // the place beside its bearer
// A share of m_Speed: the default 2 units a second become 0.8.
static constexpr float cEntrySlowness = 0.4f;
static constexpr double cFlameFrameTime = 1 / 15.0;

// Returns at once if the piece is already there. The speed must be above 0, or the loop never
// ends.
Routine Glide(Ref<Object> piece, Vec2 place, float speed) {
    while (piece->LocalPosition() != place) {
        co_await NextFrame();
        piece->SetLocalPosition(MoveTowards(piece->LocalPosition(), place, speed * World::Current().FrameTime()));
    }
}

void ArrowManager::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput() && Game()->IsCrossing())
        m_Player->OnSomeArrowClicked(_Type);
}

// ---- Torches ----

void TorchManager::Init(int id) {
    // An id other than 0 marks the torch as a golem's, which decides in PlayersManager::Take
    // whether it is carried or only gives light.
    mId = id;
    Owner()->SetActive(true);
    SetShown(_BlackOverlayForTorch, false);
    SetShown(_MaskForBlackOverlay, true);
}

void TorchManager::Frame() {
    // The picture follows from the clock, so no counter is kept: at 0.5 seconds 7.5 is cut to 7,
    // and with 4 sprites that shows number 3. The test for an empty list also prevents a division
    // by zero.
    if (!IsGroupHeld() && m_SprRen && !m_FireSprites.empty())
        m_SprRen->_Sprite = m_FireSprites[static_cast<size_t>(World::Current().Now() / cFlameFrameTime) % m_FireSprites.size()];
}

void TorchManager::Take() {
    SetShown(_BlackOverlayForTorch, true);
    SetShown(_MaskForBlackOverlay, false);
    Owner()->SetActive(false);
}

// ---- Walking ----

void PlayersManager::Init(PlayerStates state, Cell cell) {
    // EmptyHands sets the state and hides the arrows, but leaves the red look and the overlay
    // mask, which are hidden here.
    EmptyHands(state);
    PutTorchAway();
    SetShown(m_RedDeadState, false);
    SetShown(_MaskOfBlackOverlay, false);
    SetPlayerGridPos(cell);
}

void PlayersManager::SetPlayerGridPos(Cell cell) {
    m_CurrentGridPos = cell;
    Owner()->SetLocalPosition(Game()->ReturnLocalPositionBasedOnGridPosition(cell));
}

// A lifted bridge and raised spikes stop a character only from above and below, but a pushed stone from all sides.
bool PlayersManager::CanGo(ArrowTypes direction) const {
    Ref<TrapPassageMinigameManager> game = Game();
    auto isFree = [&](Cell cell) { return !game->_PuzzleData->IsWall(cell) && !game->WhetherAnyPlayerIsAtThisGridPos(cell); };
    // The cell beyond matters only if the stone stands on the target, because the stone would have
    // to move there.
    Cell target = m_CurrentGridPos + StepOf(direction), beyond = target + StepOf(direction);
    if (!isFree(target) || (IsVertical(direction) && game->IsClosed(target)))
        return false;
    return game->_StoneManager->m_CurrentGridPos != target || (isFree(beyond) && !game->IsClosed(beyond));
}

void PlayersManager::SetArrowsActiveState() {
    bool mayWalk = _State != NOT_ENTERED && _State != REACHED && Game()->IsCrossing();
    m_UpArrow->Owner()->SetActive(mayWalk && CanGo(ArrowTypes::UP));
    m_RightArrow->Owner()->SetActive(mayWalk && CanGo(ArrowTypes::RIGHT));
    m_DownArrow->Owner()->SetActive(mayWalk && CanGo(ArrowTypes::DOWN));
    m_LeftArrow->Owner()->SetActive(mayWalk && CanGo(ArrowTypes::LEFT));
}

void PlayersManager::DeactivateAllArrows() { ShowAll<ArrowManager>({m_UpArrow, m_RightArrow, m_DownArrow, m_LeftArrow}, false); }

// Entering always goes one cell to the right, without asking CanGo.
void PlayersManager::WalkIn() {
    Game()->PlayPlayerEnteringGridSound();
    mMove = Schedule(Move(ArrowTypes::RIGHT, m_Speed * cEntrySlowness));
}

// Does not ask CanGo again: SetArrowsActiveState shows an arrow only if its direction is open.
void PlayersManager::OnSomeArrowClicked(ArrowTypes direction) {
    Game()->PlayPlayerMovementSound();
    mMove = Schedule(Move(direction, m_Speed));
}

Routine PlayersManager::Move(ArrowTypes direction, float speed) {
    // Set before the glide, as IsWalkingTo and the stone's Push read it during the walk.
    _Direction = direction;
    DeactivateAllArrows();
    Cell target = m_CurrentGridPos + StepOf(direction);
    {
        // The inner block releases both locks before CheckAfterMove, so this move no longer counts
        // as busy there.
        Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
        co_await Glide(Owner(), Game()->ReturnLocalPositionBasedOnGridPosition(target), speed);
    }
    // Changes only on arrival. Until then IsWalkingTo finds the target by adding the step to the
    // old cell, and an interrupted move leaves the character on that old cell.
    m_CurrentGridPos = target;
    Game()->CheckAfterMove();
}

// ---- Touching ----

void PlayersManager::OnOverlapStay(const Overlap& overlap) {
    // The arrows have colliders of their own below the character, and a trap that touches one of
    // them must not count as touching the character.
    const bool isOwnArrow = PieceOf(*overlap.own) != Owner();
    if (isOwnArrow || !Game()->IsRunning() || !Game()->IsCrossing())
        return;
    const Object& touched = *overlap.other->Owner();
    if (Ref<FireBallManager> fireBall = touched.GetAbove<FireBallManager>()) {
        fireBall->Owner()->Destroy();
        Die();
    } else if (Ref<TorchManager> torch = touched.GetAbove<TorchManager>()) { // before the golem, which may carry it
        // A contact is reported again for as long as it lasts, so the state is tested here. In any
        // other state the torch is left alone, and this contact is not judged as one with a golem
        // either.
        if (_State == WITHOUT_TORCH)
            Take(*torch);
    } else if (Ref<KeyManager> key = touched.GetAbove<KeyManager>()) {
        Take(*key);
    } else if (Ref<GolemManager> golem = touched.GetAbove<GolemManager>()) {
        Game()->PlayGettingHitByGolemSound();
        LogInfo("Golem Collided .... id : {}", golem->_ID);
        Die();
    } else if (Ref<SnakeSegmentManager> segment = touched.GetAbove<SnakeSegmentManager>()) {
        Game()->PlayGettingHitBySnakeSound();
        LogInfo("Snake Collided .... segment no. : {}", segment->m_SegmentIndex);
        Die();
    }
}

void PlayersManager::Take(TorchManager& torch) {
    Game()->PlayTorchCollectingSound();
    // Only a golem's torch changes the state to WITH_TORCH. After any other one the character is
    // still WITHOUT_TORCH and can take a golem's torch later.
    if (torch.IsAGolems()) {
        SetShown(_TorchCollectedGlow, true);
        _State = WITH_TORCH;
        _WhetherCarryingTorch = true;
    } else
        ShowOwnLight();
    torch.Take();
}

// The state becomes WITH_KEY whatever it was before.
void PlayersManager::Take(KeyManager& key) {
    Game()->PlayKeyCollectionSound();
    _State = WITH_KEY;
    _WhetherCarryingKey = true;
    SetShown(_KeyCollectedIcon, true);
    key.Owner()->SetActive(false);
}

void PlayersManager::ShowOwnLight() {
    SetShown(_SelfGlow, true);
    SetShown(_MaskOfBlackOverlay, true);
}

void PlayersManager::PutTorchAway() {
    if (!_TorchCollectedGlow)
        return;
    _TorchCollectedGlow->SetActive(false);
    // Puts the glow back beside the character, in case it was moved elsewhere, so that the next
    // torch shows in the right place.
    _TorchCollectedGlow->SetLocalPosition(cTorchPlace);
}

void PlayersManager::GiveUpKey() {
    // In this state the character can take a torch again.
    _State = WITHOUT_TORCH;
    _WhetherCarryingKey = false;
    SetShown(_KeyCollectedIcon, false);
}

void PlayersManager::EmptyHands(PlayerStates state) {
    _State = state;
    _WhetherCarryingTorch = _WhetherCarryingKey = false;
    ShowAll({_TorchCollectedGlow, _KeyCollectedIcon, _SelfGlow}, false);
    DeactivateAllArrows();
}

void PlayersManager::Die() {
    // Comes first because EmptyHands sets the state and clears both carrying flags and their
    // icons.
    EmptyHands(DEAD);
    SetShown(m_RedDeadState, true);
    Game()->ShowFailureMessage();
}

} // namespace KH2_CH7_SC1_PZ3_Trap_Passage_MiniGame
