/*
 * Runs a search in two phases on one board. While islevel2 is false, a tapped ObjectInteraction
 * starts Interaction, which moves mStage on through the pictures; the last light switches the bar
 * on and sets islevel2. From then on the same kind of tap starts Level2Interaction, which marks an
 * entry of mObjects and ends the puzzle when all are taken. Tools and objectFeedbacks open the way
 * by making colliders touchable or by allowing another tool. The longer routines hold a Busy lock
 * while they run.
 */
#include "Shack.h"

#include "Games/Mechanics/Countdown.h"
#include "Games/Mechanics/Searching.h"

namespace Quarrow::KH2::Puzzles::CH3::PZ4::ShackPuzzle {

COMPONENT(ShackPuzzleManager)
COMPONENT(EnvironmentInteraction, WrongFeedback)
COMPONENT(ObjectInteraction)
COMPONENT(objectFeedbacks)
COMPONENT(DraggableObject)
COMPONENT(UIInteractionHOG)

static constexpr int cMissesAllowed = 5;

// ---- The entry ----

ShackPuzzleManager::ShackPuzzleManager() : Puzzle({.hides = Buttons::Reset, .resets = false, .pausesUnder = cAnyCover}) {}

// Fewer than three pictures would leave no stage at which the first phase can end, and an empty
// list of finds would count as complete, since all_of is true for an empty range.
bool ShackPuzzleManager::SetUp() {
    if (!m_manager->CanPlay())
        return WrongData("m_level1Sprites needs 3 stages, and m_level2Sprites things to find");
    return true;
}

void ShackPuzzleManager::LayOut() {
    m_manager->LayOut();
    // The usable state is set back to the configured one, so a tool that was unlocked during play
    // has to be unlocked again.
    for (const Ref<DraggableObject>& tool : Owner()->GetAllBelow<DraggableObject>(true))
        tool->SetAllowed(tool->isAllowed);
}

void ShackPuzzleManager::Opened() { sounds.Loop(m_manager->m_ambientSound); }

void ShackPuzzleManager::ShowSolved() {
    ShowAll(Lights, false);
    ShowAll(SkipObjects, true);
    for (const Ref<UIInteractionHOG>& icon : Owner()->GetAllBelow<UIInteractionHOG>())
        icon->HideName();
}

// ---- The board ----

bool EnvironmentInteraction::CanPlay() const { return m_level1Sprites.size() >= 3 && !m_level2Sprites.empty(); }

void EnvironmentInteraction::LayOut() {
    mStage = mMisses = 0;
    islevel2 = false;
    // Finds are marked in this copy, which leaves the configured list as it was for the next
    // layout.
    mObjects = m_level2Sprites;
}

Routine EnvironmentInteraction::Interaction() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(m_LightbeamSound);
    // The old picture is taken before mStage moves on, then the next one fades in while the old
    // one fades out. With four pictures, the first light leads from 0 to 1. The second leads from
    // 1 to 2, which equals 4 - 2, and ends the phase. So there is one light for each picture but
    // the last two.
    Ref<SpriteRenderer> stage = m_level1Sprites[mStage++];
    Play(FadeTo(m_level1Sprites[mStage], 1, 0.85f));
    co_await Play(FadeTo(stage, 0, 1.2f));
    SetShown(M_trail, false);
    SetShown(stage, false);
    if (mStage == std::ssize(m_level1Sprites) - 2)
        co_await EndLevelOne();
}

Routine EnvironmentInteraction::EndLevelOne() {
    Ref<SpriteRenderer> last = m_level1Sprites.back(), beforeLast = m_level1Sprites[mStage];
    co_await Play(FadeTo(beforeLast, 0, 0.5f));
    Puzzle::PlaySound(m_roomGlowSound);
    SetShown(M_trail, false);
    SetShown(beforeLast, false);
    co_await Play(FadeTo(last, 0, 0.5f));
    SetShown(last, false);
    // Set only after both fades, so taps count as finds only once the room is bright.
    islevel2 = true;
    InititateLevelTwo();
}

void EnvironmentInteraction::InititateLevelTwo() {
    SetShown(M_UiBar, true);
    ShowAll(m_level2UiSprites, true);
}

Routine EnvironmentInteraction::Level2Interaction(int num, Vec2 position) {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(m_RightObjectSound);
    Ref<SpriteRenderer> icon = EntryOf(m_level2UiSprites, num);
    // A find without an icon keeps its own place as the goal, so the trail has somewhere to go.
    const Vec2 goal = icon ? icon->Owner()->BoardPosition() : position;
    if (M_trail)
        M_trail->SetBoardPosition(position);
    co_await FlyTrail(Game(), M_trail, Sequence().Append(BoardMoveTo(M_trail, goal, 1)).Append(FadeTo(icon, 0, 1)));
    SetShown(icon, false);
    // num was checked against m_level2Sprites by the tap, and mObjects has the same size. The find
    // counts only when the trail has arrived, so the puzzle can't end in mid-flight.
    mObjects[num].istaken = true;
    CheckForCompletion();
}

void EnvironmentInteraction::CheckForCompletion() {
    if (std::ranges::all_of(mObjects, &Objectrequired::istaken))
        Game()->Completed();
}

// The talk about a miss may end after a skip.
void EnvironmentInteraction::WrongFeedback() {
    // Equal, not greater: a sixth miss that is reported while the countdown runs doesn't start a
    // second one. Count sets the number back to zero at its end.
    if (++mMisses == cMissesAllowed && !Game()->IsSolved())
        Schedule(Count());
}

Routine EnvironmentInteraction::Count() {
    Puzzle::Lock busy = Game()->Busy();
    co_await ShowCountdown(CountDown, {.with = {GameoverBlackOverlay, CountDown ? CountDown->Owner() : nullptr},
                                       .words = {"5", "4", "3", "2", "1"}});
    mMisses = 0;
}

// ---- What is tapped ----

void ObjectInteraction::OnPointerDown(PointerEvent&) {
    Ref<EnvironmentInteraction> board = Game()->m_manager;
    if (!Game()->TakesInput())
        return;
    if (board->islevel2) {
        // An Id outside the list is ignored here, before anything is scheduled or hidden, because
        // Level2Interaction uses it as an index.
        if (!AreIndexes({Id}, board->m_level2Sprites.size()))
            return;
        board->Schedule(board->Level2Interaction(Id, Owner()->BoardPosition()));
        SetTouchable(m_targetCollieder, true);
    } else {
        SetShown(m_newState, true);
        // Scheduled on the board and not on this object, which is switched off below.
        board->Schedule(board->Interaction());
    }
    Owner()->SetActive(false);
}

void objectFeedbacks::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    // The right object goes away after one tap. Any other stays and can give its feedback again
    // and again.
    if (isRightObject) {
        if (m_dependentOj)
            m_dependentOj->SetAllowed(true);
        SetTouchable(m_objCol, true);
        SetShown(m_newState, true);
        Puzzle::PlaySound(m_SoundFeedback);
        Owner()->SetActive(false);
    } else if (hasFeedback)
        RunBlock(m_Feedback);
}

// ---- Tools ----

bool DraggableObject::Grip() {
    if (!Game()->TakesInput() || IsGliding())
        return false;
    RaiseOrder(Picture(), DragSortingOrder);
    return true;
}

Vec2 DraggableObject::Limit(Vec2 place) const {
    Ref<EnvironmentInteraction> board = Game()->m_manager;
    // Both corners are needed for a limit; with one missing, the tool can be dragged anywhere.
    return board->m_min && board->m_max ? Clamped(place, {PlaceOf(board->m_min), PlaceOf(board->m_max)}) : place;
}

void DraggableObject::LetGo(bool forced) {
    if (forced)
        return;
    RestoreOrder();
    // A tool that isn't allowed yet is never on target, however near it is, so it goes back to
    // where it was taken from.
    if (IsOnTarget())
        Schedule(Use());
    else
        PutOn(TakenFrom());
}

void DraggableObject::Tapped() {
    if (Game()->TakesInput() && !IsGliding())
        Schedule(IsOnTarget() ? Use() : Shake());
}

bool DraggableObject::IsOnTarget() const { return mIsAllowed && IsNear(TargetObject, FromBoardUnits(m_targetDistance)); }

Routine DraggableObject::Shake() {
    // The move is relative and goes back and forth, so the tool ends where it began.
    co_await Play(LocalMoveXTo(Owner(), 0.1f, 0.075f, {.loops = 4, .loop = Loop::BackAndForth, .relative = true}));
}

// A hammer breaks its target before that fades, any other tool afterwards.
Routine DraggableObject::Use() {
    Puzzle::Lock busy = Game()->Busy();
    // Only the picture is hidden for now. The object itself stays active until the routine has
    // reached its last line.
    SetDrawn(Picture(), false);
    ShowAll(m_objtransitionState, true);
    if (ishammer) {
        co_await Seconds(1.5);
        SetShown(BrokenObject, true);
    }
    Puzzle::PlaySound(m_SoundFeedback);
    co_await Play(FadeTo(TargetObject, 0, 1.5f));
    if (!ishammer) {
        SetShown(BrokenObject, true);
        co_await Seconds(0.5);
    }

    if (m_dependentObject)
        m_dependentObject->SetAllowed(true);
    SetShown(BrokenObject, false);
    ShowAll(m_objtransitionState, false);
    SetShown(TargetObject, false);
    SetShown(m_targetCollider, true);
    ShowAll(m_objToactive, true);
    Owner()->SetActive(false);
}

// ---- The bar ----

void UIInteractionHOG::Created() {
    if (TextHolder)
        mTextPosition = TextHolder->BoardPosition();
}

// Stops a label that is still moving and the timer behind it, which could otherwise hide the name
// that the release is about to show.
void UIInteractionHOG::OnPointerDown(PointerEvent&) { Tweens(TweenUi).Kill(); }

void UIInteractionHOG::OnPointerUp(PointerEvent& event) {
    if (event.forced || !Game()->IsRunning() || !m_SelectionState || !TextHolder || !m_ui_Text)
        return HideName();
    m_SelectionState->SetBoardPosition(Owner()->BoardPosition());
    TextHolder->SetBoardPosition(Owner()->BoardPosition());
    // The label starts at the icon and moves straight up or down to the height it had when it was
    // created; only x follows the icon. The two seconds of the timer below include this half
    // second.
    Play(BoardMoveTo(TextHolder, {Owner()->BoardPosition().x, mTextPosition.y}, 0.5f, {.id = TweenUi}));
    TextHolder->SetActive(true);
    m_SelectionState->SetActive(true);
    m_ui_Text->_Text = tutorialText.GetLocalized();
    Play(Timer(2, {.id = TweenUi, .complete = [this] { HideName(); }}));
}

void UIInteractionHOG::HideName() {
    SetShown(TextHolder, false);
    SetShown(m_SelectionState, false);
}

} // namespace Quarrow::KH2::Puzzles::CH3::PZ4::ShackPuzzle
