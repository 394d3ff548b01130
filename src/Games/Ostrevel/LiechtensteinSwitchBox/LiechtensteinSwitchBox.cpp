/*
 * Plays a memory game with routines. GlowingLights gives the level's sequence to mSequence and
 * lights it lamp by lamp, taps are entered there, and a full entry starts LevelCompleteHandler or
 * LevelFailHandler. Showing and winning run as mShow and hold a Busy() lock, while a failure runs
 * as mFailure without one, so the OK button can cut it short. mCurrentLevel selects the sequence
 * as well as the angle of the needles, and stands one past the last level when all are won.
 */
#include "LiechtensteinSwitchBox.h"

namespace com::quarrow::ozc::liechtensteincircuitswitchpuzzle {

DATA_ASSET(LiechtensteinPuzzleDatabase)
COMPONENT(LiechtensteinPuzzleLightButtons)
COMPONENT(LiechtensteinPuzzleOkButton)
COMPONENT(LiechtensteinPuzzleManager)

void Lamp::OnPointerDown(PointerEvent&) { Game()->OnLampTapped(this); }

void Lamp::Light(bool lit) {
    if (lit)
        Puzzle::PlaySound(btnGlowSound);
    mySpriteRenderer->_Sprite = lit ? lightGLowSprite : nullptr;
}

void Lamp::Reset() {
    mPulse.Kill();
    Light(false);
}

void Lamp::ShowTap() {
    // An older pulse must go first, or its last step would darken the lamp that this tap has just
    // lit.
    mPulse.Kill();
    Light(true);
    // The kill hook restores the scale, so a pulse that is cut off halfway doesn't leave a small
    // lamp behind.
    mPulse = Play(Sequence({.kill = [this] { Owner()->SetScale(1); }})
                      .Append(ScaleTo(Owner(), 0.6f, 0.5f))
                      .Insert(1, ScaleTo(Owner(), 1, 0.5f))
                      .Append([this] { Light(false); }));
}

void LiechtensteinPuzzleOkButton::Reset() {
    Owner()->SetScale(1);
    SetPicture(spriteRenderer, nullptr);
}

void LiechtensteinPuzzleOkButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(btnTapSound);
    Game()->StartGlow();
    SetPicture(spriteRenderer, pressedSprite);
    TweensOf(Owner()).Kill();
    Play(Sequence().Append(ScaleTo(Owner(), 0.7f, 0.2f)).Insert(1, ScaleTo(Owner(), 1, 0.2f)).Append([this] {
        SetPicture(spriteRenderer, nullptr);
    }));
}

LiechtensteinPuzzleManager::LiechtensteinPuzzleManager()
    : Puzzle({.id = "Liechtenstein-CircuitSwitchBoxPuzzle",
              .completion = {Announce::HudOff, Announce::Completed},
              .resetsAtOnce = false}) {}

bool LiechtensteinPuzzleManager::SetUp() {
    // GlowingLights uses the result of its search without a check, so each id that is asked for
    // must belong to a lamp.
    for (const LevelInfo& level : database->_Levels)
        for (int id : level._GlowSequence)
            if (!std::ranges::count(lightButtonLists, id, &Lamp::_MyID))
                return WrongData("_Levels asks for lamp {}, which isn't there", id);
    // Empty entries go before the angles are read, because needleObjects and mNeedleStarts share
    // their index.
    std::erase(needleObjects, nullptr);
    for (const Ref<Object>& needle : needleObjects)
        mNeedleStarts.push_back(needle->LocalAngle());
    return !database->_Levels.empty() || WrongData("database has no _Levels");
}

void LiechtensteinPuzzleManager::LayOut() {
    mCurrentLevel = 0;
    // On opening, Ready() starts the show after a second. A reset has to start it here.
    if (IsOpening())
        return;
    ReleaseButtons();
    TurnNeedles();
    StartGlow();
}

// Half a sequence is no use, so the next opening shows it from its beginning. What follows the last one is shown to its end.
void LiechtensteinPuzzleManager::Closed() {
    if (IsSolved())
        return;
    mShow.Stop();
    mFailure.Stop();
    for (const Ref<Object>& needle : needleObjects)
        TweensOf(needle).Finish();
    ResetLamps();
}

void LiechtensteinPuzzleManager::ShowSolved() {
    // One past the last level, as after a real win: with three levels the needles end 270 degrees
    // from their start.
    mCurrentLevel = static_cast<int>(database->_Levels.size());
    ReleaseButtons();
    TurnNeedles();
    // Comes after ReleaseButtons, which sets the feedback back to None.
    ShowFeedback(Feedback::Right);
}

void LiechtensteinPuzzleManager::StartGlow(float delay) {
    // mShow also holds LevelCompleteHandler, so nothing can start a second show during a win.
    if (!mShow.IsRunning())
        mShow = Schedule(GlowingLights(delay));
}

Routine LiechtensteinPuzzleManager::GlowingLights(float delay) {
    Lock busy = Busy();
    co_await Seconds(delay);
    // A failure that is still running would turn the lamps grey and dark in the middle of the
    // show.
    mFailure.Stop();
    ResetLamps();
    mSequence.Ask(database->_Levels[mCurrentLevel]._GlowSequence);
    for (int id : mSequence.Asked()) {
        Ref<Lamp> lamp = *std::ranges::find(lightButtonLists, id, &Lamp::_MyID);
        lamp->Light(true);
        // A second lit and a second dark for each entry, so a sequence of three takes six seconds
        // after the delay.
        co_await Seconds(1);
        lamp->Light(false);
        co_await Seconds(1);
    }
}

void LiechtensteinPuzzleManager::OnLampTapped(Ref<Lamp> lamp) {
    if (!TakesInput())
        return;
    // A failure leaves the input open, so taps still arrive here. They turn the lamp grey but
    // aren't entered.
    if (mFailure.IsRunning()) {
        lamp->ShowGrey();
        return;
    }
    PlaySound(lamp->btnTapSound);
    lamp->ShowTap();
    mSequence.Enter(lamp->_MyID);
    // Nothing is judged before the entry is full: with three lamps asked, a wrong first tap shows
    // only after the third.
    if (mSequence.IsFull() && mSequence.IsRight())
        mShow = Schedule(LevelCompleteHandler());
    else if (mSequence.IsFull())
        mFailure = Schedule(LevelFailHandler());
}

Routine LiechtensteinPuzzleManager::LevelCompleteHandler() {
    Lock busy = Busy();
    PlaySound(correctFeedbackSound);
    ShowFeedback(Feedback::Right);
    // Raised before TurnNeedles, which works out its angle from the level.
    mCurrentLevel++;
    TurnNeedles();
    if (mCurrentLevel == std::ssize(database->_Levels))
        Completed();
    co_await Seconds(0.5);
    LightAll();
    if (IsSolved())
        co_return; // they stay lit
    co_await Seconds(0.5);
    ResetLamps();
    // Awaited inside this routine instead of scheduled, so mShow keeps running until the next
    // sequence has been shown.
    co_await GlowingLights(0.2f);
}

Routine LiechtensteinPuzzleManager::LevelFailHandler() {
    PlaySound(wrongFeedbackSound);
    ShowFeedback(Feedback::Wrong);
    mSequence.Forget();
    co_await Seconds(0.7);
    std::ranges::for_each(lightButtonLists, &Lamp::ShowGrey);
    co_await Seconds(0.5);
    ResetLamps();
}

void LiechtensteinPuzzleManager::LightAll() {
    PlaySound(needleRotateSound);
    for (const Ref<Lamp>& lamp : lightButtonLists) {
        // The pulse of the last tap may still be running, and its end would put the lamp out
        // again.
        lamp->Reset();
        lamp->Light(true);
    }
}

// A quarter clockwise for each level that is won.
void LiechtensteinPuzzleManager::TurnNeedles() {
    // Counted from the starting angle, so an interrupted turn leaves no error: a needle that
    // starts at 30 stands at -150 after two levels. The end of the turn brings back the default
    // light.
    for (size_t i = 0; i < needleObjects.size(); i++)
        Play(LocalTurnTo(needleObjects[i], mNeedleStarts[i] - 90.0f * mCurrentLevel, 1,
                         {.complete = [this] { ShowFeedback(Feedback::None); }}));
}

void LiechtensteinPuzzleManager::ShowFeedback(Feedback feedback) {
    SetShown(defaultFeedbackLight, feedback == Feedback::None);
    SetShown(greenLightObject, feedback == Feedback::Right);
    SetShown(redLightObject, feedback == Feedback::Wrong);
}

// A reset or a skip may have interrupted the pulse of a button that was just pressed.
void LiechtensteinPuzzleManager::ReleaseButtons() {
    ResetLamps();
    std::ranges::for_each(Owner()->GetAllBelow<LiechtensteinPuzzleOkButton>(true), &LiechtensteinPuzzleOkButton::Reset);
}

// This also clears the feedback light, so whoever wants a colour has to show it afterwards.
void LiechtensteinPuzzleManager::ResetLamps() {
    ShowFeedback(Feedback::None);
    std::ranges::for_each(lightButtonLists, &Lamp::Reset);
}

} // namespace com::quarrow::ozc::liechtensteincircuitswitchpuzzle
