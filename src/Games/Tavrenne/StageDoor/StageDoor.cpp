/*
 * Takes a code typed on a keypad, with a note that can be opened for the clue, and fits both into
 * a guided tutorial. Ready picks mVisit from the tutorial's state, and this decides whether the
 * keys work, which bar buttons are alive and whether the timer for the skip hint runs. Keys go to
 * mEntry, which judges the code and calls back to ShowEntry to draw it. Opening and closing the
 * note are routines that lock the board and hand over the close button and the back key.
 */
#include "StageDoor.h"

#include "Tutorials/TutorialHandlerKH2.h"

namespace com::quarrow::kh2::KH2_CH1_SC1_PZ1_Stage_Door_Code_Puzzle {

COMPONENT(StageDoorButtonScript)
COMPONENT(Note)
COMPONENT(Stage_Door_Code_Manager)

using Tutorial = Quarrow::Game::KH2::TutorialHandlerKH2;

static const std::vector cCode = {0, 5, 1, 9, 8, 3};
static constexpr int cBackspace = 10, cEnter = 11;

// Null outside the tutorial, so callers test it before use.
static Ref<Tutorial> Guide() { return Puzzle::IsTutorialMode() ? Tutorial::Instance() : nullptr; }

void StageDoorButtonScript::OnPointerDown(PointerEvent&) { Game()->PressKey(ButtonID); }

void Note::OnPointerDown(PointerEvent&) { Game()->TapNote(); }

Routine Note::Grow() {
    IsNoteOpen = true;
    // Raised before the note grows and lowered only after it has shrunk, so it keeps the higher
    // order during both moves.
    SetOrder(10);
    co_await Move({0, -1}, -8, 2.1f);
    SetArea({80, 80}); // a tap anywhere puts it back
}

Routine Note::Shrink() {
    IsNoteOpen = false;
    co_await Move({2.39f, -1.83f}, 0, 1);
    SetOrder(4);
    SetArea({4, 4});
}

TweenTicket Note::Move(Vec2 place, float angle, float scale) {
    Play(LocalMoveTo(Owner(), place, 1));
    Play(LocalTurnTo(Owner(), angle, 1));
    // All three tweens last one second, so waiting for the last one covers the others.
    return Play(ScaleTo(Owner(), scale, 1));
}

void Note::SetOrder(int order) {
    std::vector<Ref<Drawable>> parts = Owner()->GetAllBelow<Drawable>();
    // The parts keep their distances: with orders 4 and 5, a new order of 10 raises both by 6, to
    // 10 and 11. The first part found sets the measure.
    const int raise = parts.empty() ? 0 : order - parts.front()->_Order;
    for (const Ref<Drawable>& part : parts)
        part->_Order += raise;
}

void Note::SetArea(Vec2 size) {
    if (Ref<BoxCollider> collider = Get<BoxCollider>())
        collider->SetSize(size);
}

Stage_Door_Code_Manager::Stage_Door_Code_Manager()
    : Puzzle({.id = "KH2_CH1_SC1_PZ1_Door_Code_Puzzle",
              .completion = cButtonsBackLast,
              .hides = Buttons::Reset,
              .resets = false,
              .skipCompletes = false,
              .pausesUnder = cAnyCover}) {}

bool Stage_Door_Code_Manager::SetUp() {
    // ShowEntry indexes TextBoxes by typed digit, so there must be a box for each digit of the
    // code.
    if (TextBoxes.size() < cCode.size())
        return WrongData("TextBoxes needs {} entries", cCode.size());
    return mEntry.SetUp(this, cCode, cCode.size(),
                        {.show = [this](auto look) { ShowEntry(look); }, .wrongSound = ErrorClip, .wrongBlocksScene = true});
}

void Stage_Door_Code_Manager::Ready() {
    int step = IsTutorialMode() ? Tutorial::State() : -1;
    mVisit = step == Tutorial::ToDoor ? Visit::ForTheNote : step == Tutorial::FreePlay ? Visit::ForTheCode : Visit::Unguided;
    if (mVisit != Visit::Unguided) {
        SetBarAlive(mVisit == Visit::ForTheCode);
        // Must follow the line above, which may have switched the whole bar on.
        SetBarAlive({BarButton::Settings}, false);
    }
    Paused(false);
}

void Stage_Door_Code_Manager::Paused(bool paused) {
    // A pause puts the hint away but leaves mIsSkipShown set, so the reset on return still finds
    // it and tells the guide. The last line then decides whether the timer runs, which it does
    // only on the visit for the code.
    if (!paused)
        ResetSkipTutorialTimer();
    else if (mIsSkipShown)
        DiablePointerAndMessage();
    mTimer.SetRunning(!paused && mVisit == Visit::ForTheCode);
}

void Stage_Door_Code_Manager::ShowSolved() {
    DiablePointerAndMessage();
    mTimer.SetRunning(false);
    mEntry.Accept();
    // An open note is put back first, and only then is the puzzle completed. The constructor turns
    // off skipCompletes, so both branches call Completed themselves.
    if (IsNoteOpen())
        Schedule(CloseNoteAndComplete());
    else
        Completed();
}

void Stage_Door_Code_Manager::Solved() {
    if (IsTutorialMode())
        SetBarAlive(true);
    DiablePointerAndMessage();
}

void Stage_Door_Code_Manager::Closed() { Paused(true); }

// ---- The keys ----

void Stage_Door_Code_Manager::PressKey(int key) {
    if (!IsRunning())
        return;
    // Stands before the busy check: a key press puts the hint away even when the key itself isn't
    // taken.
    ResetSkipTutorialTimer();
    if (IsBusy() || mVisit == Visit::ForTheNote)
        return;
    PlaySound(KeyPressClip);
    Schedule(GiveFeedback(this, EntryOf(Feedback, key)));
    // The digit that fills the entry has it judged at once, so no confirmation is needed. Enter
    // therefore always rejects, for example after three of six digits.
    if (key == cEnter)
        mEntry.Reject();
    else if (key == cBackspace)
        mEntry.Delete();
    else if (mEntry.Add(key) && mEntry.IsFull())
        mEntry.Judge();
}

void Stage_Door_Code_Manager::ShowEntry(TypedCode::Look look) {
    if (IsOpening())
        return;
    mEntry.Draw(TextBoxes, look == TypedCode::Look::Wrong ? WrongDigits : Digits);
    for (size_t box = 0; box < mEntry.Typed().size(); box++) {
        SetShown(TextBoxes[box], true);
        // Each box takes the picture at its own position, not one chosen by digit, and keeps the
        // drawn one if CorrectDigits is too short.
        if (look == TypedCode::Look::Right && box < CorrectDigits.size())
            TextBoxes[box]->_Sprite = CorrectDigits[box];
    }
}

// ---- The note ----

void Stage_Door_Code_Manager::TapNote() {
    if (!TakesInput() || !_note || !_note->IsInteractable)
        return;
    ResetSkipTutorialTimer();
    PlaySound(_note->NoteClickClip);
    if (mVisit == Visit::ForTheNote)
        DiablePointerAndMessage();
    Schedule(_note->IsNoteOpen ? CloseNote() : OpenNote());
}

void Stage_Door_Code_Manager::CloseCluePopup() {
    if (IsNoteOpen())
        TapNote();
}

Routine Stage_Door_Code_Manager::OpenNote() {
    {
        // The inner block ends both locks once the note has grown, before the dialogue starts and
        // the back key is caught. mNoClose is a member, so the close button stays hidden until
        // CloseNote clears it.
        Lock busy = Busy(), noInput = SceneInputOff();
        mNoClose = Hide(Buttons::Close);
        co_await _note->Grow();
    }
    CatchBackKey([this] { CloseCluePopup(); });
    RunBlock(ClueNoteDialogBlock);
}

Routine Stage_Door_Code_Manager::CloseNote() {
    Lock busy = Busy(), noInput = SceneInputOff();
    mNoClose = {};
    // On the visit for the note, it can be read once; after that the guide points to the way back.
    _note->IsInteractable = mVisit != Visit::ForTheNote;
    co_await _note->Shrink();
    ReleaseBackKey();
    if (mVisit == Visit::ForTheNote && Guide())
        Guide()->PointToPuzzleBackButton();
}

Routine Stage_Door_Code_Manager::CloseNoteAndComplete() {
    // Set before closing, so that CloseNote doesn't point to the back button of a puzzle that is
    // about to end.
    mVisit = Visit::Unguided;
    co_await CloseNote();
    Completed();
}

// ---- The tutorial ----

void Stage_Door_Code_Manager::Frame() {
    if (!IsRunning() || !mTimer.Count(World::Current().FrameTime()))
        return;
    mIsSkipShown = true;
    if (Guide())
        Guide()->ShowPuzleSkipTutorial();
}

// Whatever the player does puts the hand away, and the time starts again.
void Stage_Door_Code_Manager::ResetSkipTutorialTimer() {
    // Reads and clears the flag in one step, so calls while no hint is shown leave the timer and
    // the guide alone.
    if (!std::exchange(mIsSkipShown, false))
        return;
    mTimer.SetRunning(true);
    if (Guide())
        Guide()->ResetSkipTutorial();
}

void Stage_Door_Code_Manager::DiablePointerAndMessage() {
    if (Guide())
        Guide()->DiablePointerAndMessage();
}

} // namespace com::quarrow::kh2::KH2_CH1_SC1_PZ1_Stage_Door_Code_Puzzle
