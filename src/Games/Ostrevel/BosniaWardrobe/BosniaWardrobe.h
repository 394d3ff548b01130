#pragma once
// A full wardrobe and a list of things in it. A thing that the player taps flies into the yellow bag, and its name is struck out.
// The third miss in a row darkens the wardrobe for five seconds, and from the fourth time on for ten. Solved when all that is
// listed is in the bag. "Bosnia-WardrobePuzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::ozc::bosniapuzzle {

class BosniaWardrobePuzzleHandler;

// A name in the list. A mask hides the line that strikes it out, until it moves off to the right.
class BosniaTextObject : public Piece<BosniaWardrobePuzzleHandler> {
public:
    Ref<Object> REQUIRED(strikeMask);
    Ref<SpriteRenderer> REQUIRED(strikeSpriteRenderer);

    void DrawStrikeOnText();
    void SkipStrike();
    void ResetStrike();

private:
    void Created() override { mMaskStart = strikeMask->LocalPosition(); }

    Vec2 mMaskStart;
};

class BosniaObjectInfo : public Piece<BosniaWardrobePuzzleHandler>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(yellowBeg); // the opening of the bag
    Ref<SpriteRenderer> REQUIRED(myRenderer);
    Ref<Sprite> FIELD(initialSp);    // its look in the wardrobe after a reset
    Ref<Sprite> FIELD(collectionSp); // its look on the way into the bag. None: the same
    Ref<BosniaTextObject> FIELD(textObject);
    Ref<Object> FIELD(towelSprite); // moves when this thing is taken
    float FIELD(finalTowelYPos, 0); // the towel's height then, in its parent
    Ref<SoundClip> FIELD(objectSettleSound);

    void PutObjectInBox(bool playSound);
    void SetInitialState(); // unless it is there still

    bool _IsCollected = false;

private:
    void Created() override;
    void OnPointerClick(PointerEvent&) override;
    Routine Fly(bool playSound);

    Vec2 mTargetScale;
};

// The rest of the wardrobe: a tap on it is a miss.
class BosniaNonInteractableObject : public Piece<BosniaWardrobePuzzleHandler>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> FIELD(blackFade);
    Ref<Label> FIELD(text);
    float FIELD(fadeDuration, 1);           // seconds in which it gets dark
    LocaleString FIELD(_TimerLocaleString); // contains {0} for the seconds
    Ref<SpriteRenderer> FIELD(wrongSpot);

    void ResetTimer();
    void ForgetMisses() { mMissesInARow = 0; }

private:
    void Enabled() override { SetShown(wrongSpot, false); } // a close may have interrupted it
    void OnPointerDown(PointerEvent& event) override;
    Routine ShowBlackFadePanel();

    int mMissesInARow = 0;
    int mTimerCounter = 0; // short penalties so far
    RoutineTicket mMark;
};

class BosniaWardrobePuzzleHandler : public Puzzle {
public:
    int FIELD(m_totalObjects, 0);
    Ref<Object> FIELD(bagTransform); // the place from where the chapter's next reward flies
    Ref<BosniaNonInteractableObject> REQUIRED(nonInteractableObject);
    Ref<SoundClip> FIELD(_TapSound);
    Ref<SoundClip> FIELD(_StrikeSound);
    Ref<SoundClip> FIELD(_TimerRunning); // each second of a penalty

    BosniaWardrobePuzzleHandler();

    void CheckForWinningCondition();
    void SkipWardrobePuzzle(); // also called by content

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override { TellStory("OnWardrobePuzzleStarted"); }
    void ShowSolved() override { SkipWardrobePuzzle(); }
    void Solved() override;

    std::vector<Ref<BosniaObjectInfo>> mObjects;
};

} // namespace com::quarrow::ozc::bosniapuzzle
