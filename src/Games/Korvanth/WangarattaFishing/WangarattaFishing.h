#pragma once
// Fishing in two steps. Two taps stop a sweep across the lake and one down it, and the cast has to land in one of three places
// where fish are. Then the fish is reeled in: two buttons keep the tension of the line between its ends until the distance is 0.
// Solved with the fish; if it escapes or the line breaks, the player casts again.
// "Wangaratta-Minifishgame"
#include "App/Localization/LocaleString.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/UIRect.h"
#include "Games/Base/Puzzle.h"

namespace Quarrow::Puzzles::Wangaratta_FishMinigame {

// A place where fish are.
class DropPoints : public Component {
public:
    std::vector<Ref<Object>> FIELD(_PossibleDropPoints);

    Ref<Object> DropPoint() const; // where the hook falls: the first, or its own object where none is set
};

class WangarattaPuzzleManager;

// The fish on the line, the rod that follows it, and the distance.
class FishHandler : public Piece<WangarattaPuzzleManager> {
public:
    Ref<Label> REQUIRED(_DistanceTMP);
    Ref<Object> FIELD(_EntitiesParentGO); // comes with the hooked fish
    Ref<SpriteRenderer> FIELD(_HookedFishSpR);
    Ref<Object> FIELD(_FishTransform);
    std::vector<Ref<Object>> FIELD(_Boundaries); // the left one, where it starts, and the right one
    float FIELD(mBoundaryBufferValue, 1);        // how far it keeps away from them once it is near
    Ref<Object> FIELD(_FishingRod);
    std::array<float, 3> FIELD(mRotateValue, {0, 0, 20}); // degrees, towards a fish on the left
    Ref<LineRenderer> FIELD(_RodLineRenderer);            // lies at the rod's tip
    Vec2 FIELD(mPos0, {-0.3f, 0.87f});                    // the tip while the rod leans to the left
    Vec2 FIELD(mPos1, {2.03f, 0.85f});                    // ... while it leans to the right
    Vec2 FIELD(mDefaultLRPos, {0.855f, 1.05f});           // ... and while it stands upright
    Vec2 FIELD(mDefaultScaleValue, {0.35f, 0.35f});       // the scale of the hooked fish and of the distance as the fish bites
    float FIELD(mEndScaleValue, 0.75f);                   // the scale to which they grow
    float FIELD(duration, 25);                            // seconds in which they grow
    Ref<Object> FIELD(_FishCaughtGO);

    void Begin();
    void Stop();
    void ResetFish();
    void ShowCaught();
    bool HasArrived() const { return mDistance <= 0; }

private:
    static constexpr int cWholeWay = 1000; // tenths of a metre

    void ShowHooked();
    void Swim();
    void LeanTo(float angle, Vec2 tip);
    void FollowWithRod();
    void ShowDistance(int tenths);
    void ComeNearer();

    int mDistance = cWholeWay;
    Vec2 mStep{-0.02f, -0.0015f};
    float mBoundaryOffset = 0;
    RoutineTicket mSwimming, mComing;
};

class WangarattaPuzzleManager : public Puzzle {
public:
    Ref<Object> FIELD(_PhaseOneGO), FIELD(_PhaseTwoGO); // casting, and reeling in
    Ref<Button> REQUIRED(_InputButton);
    Ref<Slider> REQUIRED(_P1HorizontalSlider), REQUIRED(_P1VerticalSlider); // from 0 to 10
    float FIELD(mP1SlidersDelay, 3);                                        // seconds for one way
    Ref<UIRect> FIELD(_DropZoneRect);                                       // its first child marks where the cast lands
    std::vector<Ref<DropPoints>> FIELD(_DropPointEntities);
    Ref<Animator> FIELD(_RodThrowAnimator);
    Ref<Object> FIELD(_WrongFeedback);

    Ref<FishHandler> REQUIRED(_FishHandle);
    Ref<Button> REQUIRED(_LeftButton), REQUIRED(_RightButton);
    Ref<Slider> REQUIRED(_MainSlider); // the tension
    float FIELD(diff, 0.2f);           // how far a tap moves the tension while it is near an end
    float FIELD(_FailValue, 200);      // after so many ticks near an end, the fish is lost
    Vec2 FIELD(mLeftButtonScale, {1.25f, 1.25f}), FIELD(mInitLeftButtonScale, {1, 1});
    Vec2 FIELD(mRightButtonScale, {-1.25f, 1.25f}), FIELD(mInitRightButtonScale, {-1, 1}); // it is the left one mirrored
    Ref<Label> FIELD(_FailFeedbackTMP);

    Ref<SoundClip> FIELD(_TargetFix), FIELD(_RodRelling), FIELD(_CaughtFish); // sounds that loop: aiming, the reel, the fish
    Ref<SoundClip> FIELD(_Throw), FIELD(_FishEscape), FIELD(_FishUp);

    WangarattaPuzzleManager();

    void EndReeling();

private:
    enum class Danger { None, Low, High }; // the end that the tension is near

    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void ShowTexts() override;
    void ShowSolved() override;
    void Solved() override;

    Routine CatchFish();

    // ---- Casting ----
    void ResetMinigameP1();
    Routine Sweep(Ref<Slider> slider);
    void OnInputTapped();
    Routine Cast(Vec2 at, Ref<DropPoints> area);
    Ref<DropPoints> AreaAt(Vec2 at) const;
    void ShowAt(Ref<Object> sign, Ref<Object> place);

    // ---- Reeling in ----
    void ResetMinigameP2();
    Routine ReelIn();
    void Tighten();
    void OnReelTapped(int side);
    void SetDanger(Danger danger, int direction);
    Routine ShowFailure();

    bool mWasLaidOut = false;
    Danger mDanger = Danger::None;
    SHOWN(mDanger);
    int mDirection = -1; // the direction in which the tension drifts
    SHOWN(mDirection);
    int mFailCounter = 0;
    LocaleString mFailure;
    TweenTicket mSweep;     // runs while the player aims
    RoutineTicket mTension; // runs while he reels in
};

} // namespace Quarrow::Puzzles::Wangaratta_FishMinigame
