/*
 * Runs a camera that the player drags over a hidden ghost, and then a timing bar that decides
 * whether the photo succeeds. Dragging glides the camera and updates mState; once it rests inside
 * the target, Settle starts the bar and mPointerRun moves the pointer to and fro. TakeSnap stops
 * the pointer and runs Snap, which judges the zone, plays the capture or the miss and prepares the
 * next round. mPointerRun also serves as the sign that the bar is active: it blocks dragging and
 * permits a photo. mTappedColor carries the last zone from the bar to the feedback.
 */
#include "CameraHandler.h"

#include "Engine/Drawing/Camera.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::dq::ch6::cameraminigame {

COMPONENT(CameraHandler, TakeSnap, OnDoorOpen)

static constexpr const char* cPointerMove = "CH6_Camera_pointer_move";

void CameraHandler::OnInit() {
    mIsDragging = false;
    Owner()->SetScale(0.8f);
    Become(CameraState::Searching);
    mTappedColor = TappedColors::NONE;
    ShowAll({photoprinting, photoprintingmask, target_bar}, false);
    SetShown(feedback_text, false);
    LevelsDataSetup();
}

// The rest places are stored once, and later moves aim at them instead of adding to the current
// place, so an interrupted pull or print cannot shift them.
void CameraHandler::Created() {
    if (neumaticbulb)
        mBulbAtRest = neumaticbulb->LocalPosition();
    if (photoprinting)
        mPhotoAtRest = photoprinting->LocalPosition();
}

void CameraHandler::PutAway() {
    // With this cleared, the rest of a drag that is still under way does nothing: no move, no
    // sound and no bar.
    mIsDragging = false;
    ShowAll({target_bar, takesnap}, false);
    ShowAll<Label>({feedback_text, tutorial_feedback_text}, false);
    ShowAll(flash, false);
    Play(LocalMoveTo(neumaticbulb, mBulbAtRest, 0));
    ShowCrosshair(true);
}

// ---- Moving it ----

void CameraHandler::SetClampPosition() {
    // The markers bound the camera's centre, so each is moved inwards by half the picture. With a
    // right bound at x = 8 and a half width of 2, the marker stands at 6.
    const Vec2 half = camerabg->WorldBounds().Size() / 2;
    auto put = [](Ref<Object> marker, Vec2 view, Vec2 inwards) {
        marker->SetPosition(Camera::Main()->ViewToWorld(view) + inwards);
    };
    put(clampXposmax, {0.95f, 0.5f}, {-half.x, 0});
    put(clampXposmin, {0.1f, 0.5f}, {half.x, 0});
    put(clampYposmax, {0.5f, 0.9f}, {0, -half.y});
    put(clampYposmin, {0.5f, -0.03f}, {0, half.y});
}

void CameraHandler::OnBeginDrag(PointerEvent& event) {
    // While the bar runs the camera must stay on its target.
    if (!Game()->TakesInput() || mPointerRun.IsRunning()) {
        event.cancelDrag = true; // it may still be a tap
        return;
    }
    // Keeps the distance between finger and camera, so that the camera doesn't jump to the finger.
    // Pressed at x = 5 with the camera at 4, the grip is 1, and a finger at 7 leads the camera to
    // 6.
    mGrip = Owner()->Parent()->ToLocal(event.pressedWorld) - Owner()->LocalPosition();
    mIsDragging = true;
    Puzzle::PlaySound(picksound);
}

void CameraHandler::OnDrag(PointerEvent& event) {
    if (!mIsDragging)
        return;
    const Box area = AreaBetween({clampYposmax, clampXposmax, clampYposmin, clampXposmin});
    const Vec2 goal = Clamped(Owner()->Parent()->ToLocal(event.world) - mGrip, area);
    // Each drag event replaces the glide with a new one of 0.35 seconds, so the camera trails the
    // finger and two glides never compete.
    mPan.Kill();
    mPan = Play(
        LocalMoveTo(Owner(), goal, 0.35f, {.update = [this] { CheckIfCameraNearToGhost(); }, .complete = [this] { Settle(); }}));
}

void CameraHandler::OnEndDrag(PointerEvent&) {
    if (!std::exchange(mIsDragging, false))
        return;
    Puzzle::PlaySound(picksound);
    // A glide that still runs calls Settle when it completes. Without one, nobody else would start
    // the bar.
    if (!mPan.IsRunning())
        Settle();
}

// Also called when a glide ends in the middle of a drag; then it only updates the look, and the
// bar waits for the release.
void CameraHandler::Settle() {
    CheckIfCameraNearToGhost();
    if (!mIsDragging && mState == CameraState::InsideTarget)
        StartBar();
}

void CameraHandler::CheckIfCameraNearToGhost() {
    const CameraminigameLevelData& place = Game()->currentleveldata();
    const float distance = Distance(Owner()->BoardPosition(), place.targettocapture->BoardPosition());
    Become(distance <= place.radius ? CameraState::InsideTarget : CameraState::Searching);
}

// A part without a picture for this keeps the one that it has.
static void ChangePicture(const Ref<SpriteRenderer>& part, const Ref<Sprite>& picture) {
    if (part && picture)
        part->_Sprite = picture;
}

void CameraHandler::Become(CameraState state) {
    struct Look {
        Ref<Sprite> inner, outer;
        float scale;
    };
    // Only the target look scales the outer ring, and the other three bring it back to 1.
    const std::map<CameraState, Look> looks = {
        {CameraState::Searching, {innerinitsprite, outerinitsprite, 1}},
        {CameraState::InsideTarget, {insidetargetinnersprite, insidetargetouttersprite, startscale}},
        {CameraState::CapturedCorrect, {capturedcorrectinnersprite, capturedcorrectouttersprite, 1}},
        {CameraState::CapturedWrong, {capturedwronginnersprite, capturedwrongouttersprite, 1}}};
    mState = state;
    ChangePicture(camerainner_renderer, looks.at(state).inner);
    ChangePicture(cameraouter_renderer, looks.at(state).outer);
    if (cameraouter_renderer)
        cameraouter_renderer->Owner()->SetScale(looks.at(state).scale);
    // The tutorial hides the plus while the pointer is in the green zone, so a new search has to
    // bring it back. The two captured states leave it as it is.
    if (state == CameraState::Searching || state == CameraState::InsideTarget)
        SetDrawn(plus_renderer, true);
}

void CameraHandler::ShowCrosshair(bool shown) {
    for (const Ref<SpriteRenderer>& part : {camerainner_renderer, cameraouter_renderer, plus_renderer})
        SetDrawn(part, shown);
}

// ---- The bar ----

void CameraHandler::LevelsDataSetup() {
    const BarLevelData& bar = Game()->currentBardata();
    pointer->SetPosition(bar.startplaceforpointer->Position());
    Play(MoveTo(greenstartbar, bar.startplaceforgreenbar->Position(), 0));
    Play(MoveTo(greenendbar, bar.endplaceforgreenbar->Position(), 0));
    ChangePicture(barbg, bar.bar);
}

void CameraHandler::StartBar() {
    // Until the first photo is taken, the tutorial text stands in for the crosshair.
    ShowCrosshair(Game()->istutorialcompleted);
    SetShown(tutorial_feedback_text, !Game()->istutorialcompleted);
    pointer->SetPosition(Game()->currentBardata().startplaceforpointer->Position());
    target_bar->SetActive(true);
    mPointerRun = Schedule(AnimateMovePointer());
}

Routine CameraHandler::AnimateMovePointer() {
    // A copy, so the end points of this run stay the same whatever happens to the level data.
    const BarLevelData bar = Game()->currentBardata();
    // Goes to the start point and the end point in turn until StopPointer ends it. The button is
    // checked again before each leg.
    for (;;)
        for (int point : {bar.startpoint, bar.endpoint}) {
            takesnap->SetActive(CanSnap());
            if (point == bar.startpoint && !CanSnap())
                co_await Seconds(2); // time to read the task
            co_await Play(MoveXTo(pointer, start_end_points[point]->Position().x, speedofpointer,
                                  {.ease = ease, .id = cPointerMove, .update = [this] { PointerMoved(); }}));
        }
}

void CameraHandler::PointerMoved() {
    // Must come first, as the tutorial step below reads the mTappedColor that it sets.
    CheckPointerState();
    Game()->sounds.PlayUnlessPlaying(pointermovesound);
    if (!Game()->istutorialcompleted)
        OnTutorialPointerStop();
}

// Green is tested before yellow and yellow before red, so the better zone wins where they overlap.
// With green from 2 to 3 and yellow from 1 to 4, x = 3 is green, 3.5 is yellow and 5 is none.
// Borders count as inside, and a marker that is null or has no partner makes no zone.
TappedColors BarLevelData::ZoneAt(float x) const {
    auto isBetween = [x](const Ref<Object>& start, const Ref<Object>& end) {
        return start && end && start->BoardPosition().x <= x && x <= end->BoardPosition().x;
    };
    auto isInOne = [&](const std::vector<Ref<Object>>& starts, const std::vector<Ref<Object>>& ends) {
        for (size_t i = 0; i < std::min(starts.size(), ends.size()); i++)
            if (isBetween(starts[i], ends[i]))
                return true;
        return false;
    };
    if (isBetween(startplaceforgreenbar, endplaceforgreenbar))
        return TappedColors::GREEN;
    if (isInOne(startplaceforyellowbar, endplaceforyellowbar))
        return TappedColors::YELLOW;
    return isInOne(startplaceforredbar, endplaceforredbar) ? TappedColors::RED : TappedColors::NONE;
}

// Returns the zone at the pointer. Between two zones, the last one still decides what a miss shows: the worse it is, the more is
// blurred.
TappedColors CameraHandler::CheckPointerState() {
    const TappedColors zone = Game()->currentBardata().ZoneAt(pointer->BoardPosition().x);
    if (zone != TappedColors::NONE)
        mTappedColor = zone;
    if (blurrenderer && (zone == TappedColors::YELLOW || zone == TappedColors::RED))
        blurrenderer->_Color.a = zone == TappedColors::YELLOW ? 0.4f : 1;
    return zone;
}

void CameraHandler::OnTutorialPointerStop() {
    const bool isGreen = mTappedColor == TappedColors::GREEN;
    // The tutorial has two stages. Before the box is done, the first green halts the pointer and
    // opens the popup; afterwards, green only shows the hint to tap.
    if (Game()->isboxtutorialcompleted) {
        SetDrawn(plus_renderer, !isGreen);
        SetText(feedback_text, isGreen ? Game()->tapfeedback.GetLocalized() : "");
        SetShown(feedback_text, true);
    } else if (isGreen && !mPopup.IsRunning()) {
        // The pointer moves on for 0.1 seconds before it halts. In that time further updates
        // arrive, and the check of mPopup keeps them from opening a second popup.
        mPopup = After(0.1, [this] {
            Game()->sounds.Stop(pointermovesound);
            Tweens(cPointerMove).Pause();
            SetShown(Game()->tutorialpopup, true);
        });
    }
}

// Only the tween was paused, and mPointerRun still waits for it, so the leg goes on from the same
// place and a photo can be taken again.
void CameraHandler::ResumeOnTutorial() {
    Game()->sounds.PlayUnlessPlaying(pointermovesound);
    SetDrawn(camerainner_renderer, true);
    SetDrawn(cameraouter_renderer, true);
    takesnap->SetActive(true);
    Tweens(cPointerMove).Resume();
}

void CameraHandler::StopPointer() {
    // The routine ends before its tween, so that nothing is left to start another leg. The pointer
    // stays where it is, and Snap reads the zone there.
    mPointerRun.Stop();
    Tweens(cPointerMove).Kill();
    Game()->sounds.Stop(pointermovesound);
    takesnap->SetActive(false);
}

// ---- A photo ----

void CameraHandler::TakeSnap() {
    // Snap stops mPointerRun at once, so a second tap finds no run and cannot start a second
    // photo.
    if (Game()->TakesInput() && mPointerRun.IsRunning())
        Schedule(Snap());
}

Routine CameraHandler::Snap() {
    // Both are held to the end of the routine, through every wait and animation below.
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    StopPointer();
    Game()->istutorialcompleted = true;
    ShowAll<Label>({tutorial_feedback_text, feedback_text}, false);
    ShowCrosshair(true);
    co_await Seconds(0.5);
    // Judged by the returned zone and not by mTappedColor: just past the green, in a gap,
    // mTappedColor is still GREEN but the result is NONE, which is a miss.
    const bool isRight = CheckPointerState() == TappedColors::GREEN;
    Become(isRight ? CameraState::CapturedCorrect : CameraState::CapturedWrong);
    Puzzle::PlaySound(isRight ? correctphotoclick : wrongphotoclick);
    co_await Seconds(1);
    co_await PullButton();
    Puzzle::PlaySound(flashsound);
    co_await FadeFlash(0, 1);
    co_await FadeFlash(1, 0);
    // Not awaited: the bulb rises while the result is already being shown.
    ResetPullbutton();
    if (isRight)
        co_await ShowCapture();
    else
        co_await ShowMiss();
    // Checked after the capture has been counted. The last sign ends the game here, without
    // another round.
    if (Game()->HasAllSigns())
        co_return Game()->Completed();
    ShowCrosshair(true);
    LevelsDataSetup();
    Settle(); // the ghost may have come to where the camera already is
}

Routine CameraHandler::ShowCapture() {
    ShowCrosshair(false);
    co_await Seconds(0.5);
    co_await Say(Game()->greenfeedback.GetLocalized(), 1);
    co_await Seconds(0.5);
    // Runs beside the steps below. The trails start after 1 second and wait another 0.5 before
    // they move, which makes the 1.5.
    Schedule(ShowSign(1 + 0.5)); // until the trails leave it
    co_await Seconds(1);
    // Done after 0.6 + 0.5 = 1.1 seconds, within the 1.5 of the trails, so the ghost is gone
    // before Capture.
    Play(FadeTo(Game()->currentleveldata().ghostrenderer, 0, 0.5f, {.delay = 0.6f}));
    co_await FlyToSigns();
    target_bar->SetActive(false);
    // Last, because the steps above still read the current level and the carried sign.
    Game()->Capture();
}

Routine CameraHandler::ShowMiss() {
    co_await Seconds(1);
    target_bar->SetActive(false);
    co_await Play(ShakePosition(Owner(), {0.25f, 0}, 0.5f, {.randomness = 0}));
    co_await Seconds(0.5);
    ShowCrosshair(false);
    // The blur covers the 0.3 seconds of waiting and the 2 of the message, so both vanish
    // together.
    Schedule(ShowFor(blurrenderer, 0.3 + 2));
    co_await Seconds(0.3);
    co_await Say(Game()->FeedbackToMiss(mTappedColor), 2);
    co_await Seconds(0.5);
    co_await Play(FadeTo(Game()->currentleveldata().ghostrenderer, 0, 0.5f));
    co_await Seconds(0.5);
    // The ghost has faded out by now, so its flight isn't seen.
    Game()->Flee();
}

// ---- Its steps ----

Routine CameraHandler::PullButton() { co_await Play(LocalMoveYTo(neumaticbulb, mBulbAtRest.y - 0.3f, 0.3f)); }
void CameraHandler::ResetPullbutton() { Play(LocalMoveYTo(neumaticbulb, mBulbAtRest.y, 0.5f)); }

Routine CameraHandler::FadeFlash(float from, float to) {
    // The lights fade side by side, and a single wait of the same 0.25 seconds covers them all.
    // Alpha is set before a light is shown, so its old value never appears.
    for (const Ref<SpriteRenderer>& light : flash) {
        SetAlpha(light, from);
        SetShown(light, true);
        Play(FadeTo(light, to, 0.25f));
    }
    co_await Seconds(0.25);
}

Routine CameraHandler::Say(std::string text, double seconds) {
    SetText(feedback_text, text);
    co_await ShowFor(feedback_text, seconds);
}

Routine CameraHandler::ShowSign(double seconds) {
    if (symbol_on_camera)
        symbol_on_camera->Owner()->SetPosition(Game()->currentleveldata().targettocapture->Position());
    if (Ref<SpriteRenderer> sign = Game()->CarriedSign().camerasymbol)
        ChangePicture(symbol_on_camera, sign->_Sprite);
    co_await ShowFor(symbol_on_camera, seconds);
}

// Trails of light come out of the sign on the photo, and fly to its place in the row.
Routine CameraHandler::FlyToSigns() {
    const std::vector<Ref<Object>>& trails = Game()->trailParticle;
    for (size_t i = 0; i < trails.size(); i++) {
        // A trail without a start place of its own sets out from where it is.
        if (Ref<Object> start = EntryOf(each_particle_start_pos, i))
            Play(MoveTo(trails[i], start->Position(), 0));
        // Half a second of delay and one of flight, the same 1.5 that the routine waits at its
        // end.
        Schedule(ShowFor(trails[i], 1.5));
        if (Ref<SpriteRenderer> sign = Game()->CarriedSign().camerasymbol)
            Play(MoveTo(trails[i], sign->Owner()->Position(), 1, {.delay = 0.5f}));
    }
    co_await Seconds(1.5);
}

// ---- The end ----

Routine CameraHandler::AnimationTriggerforLastSymbol() {
    CameraMiniGameManager& game = *Game();
    PutAway();
    // After PutAway, so the crosshair that it shows gets the plain search look instead of that of
    // the last photo.
    Become(CameraState::Searching);
    Play(ScaleTo(Owner(), 0.9f, 0.25f, {.delay = 0.5f}));
    if (game.door) {
        // The time follows from the distance, so the pace is the same from anywhere: 3 units at a
        // speed of 2 take 1.5 seconds.
        const float way = Distance(Owner()->BoardPosition(), game.door->BoardPosition());
        co_await Play(MoveTo(Owner(), game.door->Position(), way / speed, {.delay = 0.5f}));
    }
    co_await Seconds(1);
    // The door opens in three pictures, closed, half open and open, each drawn in turn.
    SetDrawn(game.closedrendere, true);
    SetShown(game.doorsymbolparent, false);
    co_await Seconds(1.5);
    SetDrawn(game.halfdoorrender, true);
    SetDrawn(game.closedrendere, false);
    Puzzle::PlaySound(doorrotatesound);
    co_await Seconds(0.5);
    SetDrawn(game.halfdoorrender, false);
    SetDrawn(game.dooropenrenderer, true);
    co_await Seconds(1.25);
    co_await PullButton();
    Puzzle::PlaySound(flashsound);
    co_await FadeFlash(0, 1);
    ResetPullbutton();
    // The flash stays at full strength for this half second before it fades.
    co_await Seconds(0.5);
    co_await FadeFlash(1, 0);
    Puzzle::PlaySound(photoprintingsound);
    // The photo starts with no height, half a unit above its rest place, and takes a second to
    // grow and slide down. Nothing waits for that, so the routine ends while the photo is still
    // coming out.
    Play(ScaleTo(photoprinting, {0.6f, 0}, 0));
    Play(LocalMoveTo(photoprinting, mPhotoAtRest + Vec2{0, 0.5f}, 0));
    ShowAll({photoprinting, photoprintingmask}, true);
    Play(ScaleTo(photoprinting, 1, 1));
    Play(LocalMoveTo(photoprinting, mPhotoAtRest, 1));
}

} // namespace com::quarrow::dq::ch6::cameraminigame
