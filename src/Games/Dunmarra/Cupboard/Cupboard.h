#pragma once
// A notebook beside a cluttered cupboard. The player taps the things that the page names: a spark flies to each, it fades, and
// its word is marked. Any other thing shakes under a cross, and five such taps in a row cost a countdown. A finished page turns.
// Solved with the last page.
// "DQ_CH2_SC3_PZ4_Cupboard_HOG"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"

namespace quarrow::dunmarra::puzzle_ch2::cupboard {

class CupboardPuzzle;

class CupboardClickableItems : public Piece<CupboardPuzzle>, public PointerClickHandler {
public:
    std::string FIELD(objectname); // its word; none for a decoy
    int FIELD(localid);            // if defaultstring is set too, the word comes from the table
    std::string FIELD(defaultstring);
    Ref<SpriteRenderer> FIELD(spriteRenderer); // its own, unless given
    Ref<Collider> FIELD(col2d);                // its own, unless given
    Vec2 FIELD(shakepos, {0.25f, 0.25f});
    float FIELD(shakeduration, 0.5f);
    float FIELD(shakerandomness, 0);
    int FIELD(shakevibrato, 10);
    bool FIELD(isattachedtoanotherobject, false); // ignores taps until the attachedobject is found, and is a decoy from then on
    Ref<CupboardClickableItems> FIELD(attachedobject);

    Ref<SpriteRenderer> Picture() const override { return spriteRenderer ? spriteRenderer : Piece::Picture(); }
    Ref<Collider> Area() const override { return col2d ? col2d : Piece::Area(); }
    std::string GetLocalizationName() const;
    void SetCollected(bool collected);

    bool iscollected = false;

private:
    void Created() override;
    void OnPointerClick(PointerEvent&) override;
};

struct Leveldata {
    std::string FIELD(initpagevalues); // the page's text, unless the table has it
    int FIELD(localid);
    std::vector<Ref<CupboardClickableItems>> FIELD(cupboardClickableItems);
};

struct PageTurnAnimationData {
    std::vector<Ref<Object>> FIELD(objectstoturnon);
    std::vector<Ref<Object>> FIELD(objectstoturnoff);
};

class CupboardPuzzle : public Puzzle {
public:
    std::vector<Leveldata> FIELD(levels);
    std::vector<Ref<Label>> REQUIRED(pagetext); // the first is the open page's, the others lie on the turning leaf
    std::vector<std::string> FIELD(black);      // the tags before and after a found word
    Ref<SpriteRenderer> REQUIRED(crossmark);
    std::vector<PageTurnAnimationData> FIELD(pageTurnAnimationDatas); // three frames of a turn, its end, the book at rest
    std::vector<float> FIELD(animationDelaytime);                     // seconds before a turn, and of each frame
    float FIELD(animationIncrementTime, 0.1f);                        // added to each frame's
    Ref<Object> REQUIRED(note);                                       // where the spark starts
    Ref<Particles> REQUIRED(particle);
    Ref<TrailRenderer> REQUIRED(trail);
    float FIELD(speedofparticle, 2); // seconds of its flight
    Ref<Label> FIELD(countDowntxt);
    Ref<Object> FIELD(countdownobj);
    LocaleString FIELD(timerString);    // contains {0} for the number
    float FIELD(displayDuration, 0.6f); // seconds of a number, besides half a second between two
    std::string FIELD(skipfinaltext);
    Ref<SoundClip> FIELD(correctobjectsound);
    Ref<SoundClip> FIELD(wrongobjectsound);
    Ref<SoundClip> FIELD(pageturningsound);

    Event<> SkipAllLevels, ResetAllLevels;

    CupboardPuzzle();

    void Tap(Ref<CupboardClickableItems> item);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { PutToRest(); }
    void ShowTexts() override;
    void Paused(bool paused) override;
    void ShowSolved() override;
    void Closed() override { OnPause(); }

    Routine TrailToNote(Ref<CupboardClickableItems> item);
    void OnPause();
    Routine OnWrongitemclicked(Ref<CupboardClickableItems> item);
    Routine CountDown();
    void CheckCurrentLevelFinish();
    Routine PageChangingAnimation();

    void InitLevels(); // the page that is open now, and its things
    std::string PageText() const;
    void LocalizeallStrings();
    void ShowCountDown(bool shown);
    void ObjectstoTurnOnandOff(size_t frame) const;
    void PutToRest();

    int mPage = 0;
    int mMissesInARow = 0;
    RoutineTicket mFind;
};

} // namespace quarrow::dunmarra::puzzle_ch2::cupboard
