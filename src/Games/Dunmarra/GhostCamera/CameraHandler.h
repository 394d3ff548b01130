#pragma once
#include "GhostCamera.h"

namespace com::quarrow::dq::ch6::cameraminigame {

// The camera itself: the finger moves it, and it takes the photos.
class CameraHandler : public Piece<CameraMiniGameManager>, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    // ---- Where it may go ----
    Ref<SpriteRenderer> REQUIRED(camerabg); // its frame, which stays within the screen
    Ref<Object> REQUIRED(clampXposmax);
    Ref<Object> REQUIRED(clampYposmax);
    Ref<Object> REQUIRED(clampXposmin);
    Ref<Object> REQUIRED(clampYposmin);
    Ref<SoundClip> FIELD(picksound);

    // ---- The crosshair ----
    Ref<SpriteRenderer> FIELD(camerainner_renderer);
    Ref<SpriteRenderer> FIELD(cameraouter_renderer);
    Ref<SpriteRenderer> FIELD(plus_renderer);
    Ref<Sprite> FIELD(innerinitsprite);
    Ref<Sprite> FIELD(outerinitsprite);
    Ref<Sprite> FIELD(insidetargetinnersprite);
    Ref<Sprite> FIELD(insidetargetouttersprite);
    Ref<Sprite> FIELD(capturedcorrectinnersprite);
    Ref<Sprite> FIELD(capturedcorrectouttersprite);
    Ref<Sprite> FIELD(capturedwronginnersprite);
    Ref<Sprite> FIELD(capturedwrongouttersprite);
    float FIELD(startscale, 1); // the scale of the outer ring while it is on the ghost

    // ---- The bar ----
    Ref<Object> REQUIRED(target_bar);
    Ref<SpriteRenderer> FIELD(barbg);
    Ref<Object> REQUIRED(pointer);
    std::vector<Ref<Object>> REQUIRED(start_end_points);
    Ref<Object> FIELD(greenstartbar); // greenstartbar and greenendbar are put at the ends of the green zone
    Ref<Object> FIELD(greenendbar);
    float FIELD(speedofpointer, 1); // seconds from one turning point to the other
    Ease FIELD(ease, Ease::OutQuad);
    Ref<Object> REQUIRED(takesnap); // the shutter: shown while a photo can be taken
    Ref<Label> FIELD(feedback_text);
    Ref<Label> FIELD(tutorial_feedback_text);
    Ref<SoundClip> FIELD(pointermovesound);

    // ---- The photo ----
    Ref<Object> FIELD(neumaticbulb);
    std::vector<Ref<SpriteRenderer>> FIELD(flash);
    Ref<SpriteRenderer> FIELD(blurrenderer);
    Ref<SpriteRenderer> FIELD(symbol_on_camera);
    std::vector<Ref<Object>> FIELD(each_particle_start_pos);
    Ref<Object> FIELD(photoprinting);
    Ref<Object> FIELD(photoprintingmask);
    float FIELD(speed, 2); // the speed of its flight to the door, in units a second
    Ref<SoundClip> FIELD(correctphotoclick);
    Ref<SoundClip> FIELD(wrongphotoclick);
    Ref<SoundClip> FIELD(flashsound);
    Ref<SoundClip> FIELD(photoprintingsound);
    Ref<SoundClip> FIELD(doorrotatesound);

    void TakeSnap();
    void OnDoorOpen() { SetShown(Game()->currentleveldata().ghost, false); } // called by content

    // ---- What the entry class asks ----
    void OnInit();
    void SetClampPosition();
    void ResumeOnTutorial();
    Routine AnimationTriggerforLastSymbol();

private:
    void Created() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void Settle();
    void CheckIfCameraNearToGhost();
    void Become(CameraState state);
    void ShowCrosshair(bool shown);

    void LevelsDataSetup();
    void StartBar();
    Routine AnimateMovePointer();
    void PointerMoved();
    TappedColors CheckPointerState();
    void OnTutorialPointerStop();
    bool CanSnap() const { return Game()->istutorialcompleted || Game()->isboxtutorialcompleted; }
    void StopPointer();

    Routine Snap();
    Routine ShowCapture();
    Routine ShowMiss();
    Routine PullButton();
    void ResetPullbutton();
    Routine FadeFlash(float from, float to);
    Routine Say(std::string text, double seconds);
    Routine ShowSign(double seconds);
    Routine FlyToSigns();
    void PutAway(); // what a skip may have left

    CameraState mState = CameraState::Searching;
    TappedColors mTappedColor = TappedColors::NONE;
    bool mIsDragging = false;
    Vec2 mGrip; // the finger's grip, measured from the camera
    Vec2 mBulbAtRest, mPhotoAtRest;
    TweenTicket mPan;
    RoutineTicket mPointerRun, mPopup;
};

} // namespace com::quarrow::dq::ch6::cameraminigame
