#pragma once
// A room and its mirror, which shows some things that aren't there. The player taps these: a tick, the thing fades, and a trail
// of light carries its picture to the next slot. Three misses in a row lock the mirror for three seconds. Solved when every slot
// has its tick. The board gives the id.
#include "Games/Base/Puzzle.h"

namespace com::quarrow::Dunmarra::CH6::SC1::PZ6::SpotDifferencePuzzle {

class SpotDifferencePuzzleManager;

class Spotables : public Piece<SpotDifferencePuzzleManager>, public PointerDownHandler {
public:
    bool FIELD(_IsSpotable, false);                   // a difference; a tap on any other is a miss
    Ref<Object> FIELD(mMismatchedObject);             // where the marks come up and the trail starts
    Ref<Object> FIELD(_PicOnCircle);                  // the picture of a difference in its slot
    Ref<SpriteRenderer> FIELD(_MisMatchObjectSprite); // the picture that fades when the difference is found

    bool _IsMismatchedObjectCollected = false;

private:
    void OnPointerDown(PointerEvent&) override;
};

class SpotDifferencePuzzleManager : public Puzzle {
public:
    std::vector<Ref<Object>> REQUIRED(mMismatchedPics); // the slots, in the order in which they fill
    std::vector<Ref<Object>> REQUIRED(mTicks);          // by slot
    std::vector<Ref<Spotables>> FIELD(mSpotables);      // the differences, in the order of the slots that a skip gives them
    Ref<Particles> FIELD(mTrailParticle);               // a template, as the two marks
    Ref<SpriteRenderer> FIELD(mCorrectFeedback);
    Ref<SpriteRenderer> FIELD(mWrongFeedback);
    Ref<Object> FIELD(mTrailParent);       // the parent of marks and trail. They get the local places of spots and slots
    Ref<SpriteRenderer> FIELD(m_Feedback); // lies over the picture while that is locked, and at the end
    Ref<Object> FIELD(m_FailFeedback);     // shown while the board is locked
    Ref<Label> FIELD(m_Timer);             // the seconds left
    Ref<Object> FIELD(mPuzzleFeedback);    // shown at the end
    Ref<SoundClip> FIELD(mCorrectFeedbackSound);
    Ref<SoundClip> FIELD(mWrongFeedbackSound);
    Ref<SoundClip> FIELD(mPlacedOnSlot);

    SpotDifferencePuzzleManager();

    void Tap(Ref<Spotables> spot);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;

    Routine ShowResponseOnSlot(bool right, Ref<Spotables> spot);
    Routine Collect(Ref<Spotables> spot);
    Routine ShowTrail(Ref<Spotables> spot);
    Routine ShowFailFeedBack();
    void PutAt(Ref<Component> sign, Ref<Spotables> spot);
    void FillSlot(size_t slot, Ref<Spotables> spot);
    bool IsPuzzleCompleted() const { return std::ranges::all_of(mTicks, &Object::IsActiveSelf); }

    Ref<Particles> mTrailObject;
    Ref<SpriteRenderer> mCorrectFeedbackObject, mWrongFeedbackObject;
    size_t mFilledSlot = 0; // the next to fill
    int mMissesInARow = 0;
};

} // namespace com::quarrow::Dunmarra::CH6::SC1::PZ6::SpotDifferencePuzzle
