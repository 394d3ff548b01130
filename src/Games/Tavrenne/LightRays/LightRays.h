#pragma once
// A beam of light among mirrors. The player slides a mirror along its track, and turns it with a tap. Solved when the beam
// reaches the crystal by way of every mirror; if it gets there with one left out, it blinks and all mirrors go back.
// "KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle"
#include "Games/Mechanics/Beam.h"

namespace com::quarrow::KH2::KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle {

class KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Manager;
using Manager = KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Manager;

struct MirrorData {
    float FIELD(Initial_t_value); // 0 to 1 along its track
    float FIELD(InitialAngle);    // degrees
    Vec2 FIELD(ReflectionOffset); // added to the direction of what it reflects
    float FIELD(Final_t_value);   // where a skip puts it
    float FIELD(FinalAngle);
};

class KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Data : public DataAsset {
public:
    // Each time the finger has moved by this distance, the mirror moves by a sixtieth of DragStep along its track. If such a step
    // is longer than the distance, the mirror moves by DragStep in a second, or as fast as the finger if that is faster.
    float FIELD(DragDistanceThreshold, 0.5f);
    float FIELD(DragStep, 0.01f);
    float FIELD(RotationDuration, 1); // seconds
    float FIELD(TapDuration, 0.2f);
    float FIELD(RayCastDistance, 30);
    float FIELD(LineSpriteWidthOffset, 2); // added to each segment's length
    ColliderFilter FIELD(_ContactFilter2D);
    std::vector<struct MirrorData> FIELD(MirrorData); // by mirror
    Color FIELD(NormalColor);
    Color FIELD(WrongColor);
};

// It reflects with a collider named "MirrorFront", below it.
class Mirror : public Piece<Manager>,
               public PointerDownHandler,
               public DragHandler,
               public PointerUpHandler,
               public PointerClickHandler {
public:
    static constexpr int cStraight = 2, cCurve = 3;
    int FIELD(PathType, cStraight);
    std::vector<Ref<Object>> FIELD(PathPoints); // from the first to the last; a curve bends towards the second. None: it stands
    float FIELD(RotationAmount, 45);            // degrees a tap

    void Initialize() { Put(Data().Initial_t_value, Data().InitialAngle); }
    void OnSkip() { Put(Data().Final_t_value, Data().FinalAngle); }
    MirrorData Data() const;

    int ID = 0;
    bool IsActive = false; // the beam has met it

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    Routine Rotate();
    void Put(float place, float degrees);
    Vec2 GetPosition(float T) const;

    float mPlace = 0;
    Vec2 mLastDragPosition;
    TweenTicket mTapTime; // runs while the press can still be a tap
};

// It leaves along its object's x axis, and ends at the first collider that is no mirror's front.
class LightRay : public Piece<Manager> {
public:
    Ref<SpriteRenderer> FIELD(LightRaySprite); // the template of a segment

    bool DrawRay(); // whether it ends at the collider named "LightFinishPoint"
    void SetLightColor(Color _Color);
    void Clear() { mBeam.Clear(); }

private:
    Beam mBeam;
    Color mColor;
};

class KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Manager : public Puzzle {
public:
    Ref<KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Data> REQUIRED(LightRaysPuzzleData);
    std::vector<Ref<Mirror>> REQUIRED(Mirrors);
    Ref<LightRay> REQUIRED(_LightRay);
    Ref<Object> FIELD(ActiveCrystal);
    Ref<SoundClip> FIELD(RayLoopingClip);
    Ref<SoundClip> FIELD(WrongRayClip);
    Ref<SoundClip> FIELD(MirrorSlideClip);
    Ref<SoundClip> FIELD(MirrorRotateClip);

    KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Manager();

    void DeactivateAllMirrors();

    bool IsMirrorDragging = false; // true from the press on

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void ShowSolved() override;
    void Solved() override { SetShown(ActiveCrystal, true); }

    void FixedStep() override;
    Routine WrongSequence();

    void CheckForCompletion();
};

} // namespace com::quarrow::KH2::KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle
