#pragma once
// A disco. Its tutorial stops each entity on the line until the player has tapped, held or tapped it often enough. Then come
// three waves, in which the bar has to be filled. A yellow bar may be let go as soon as its tail is on the line.
// "CzechRepublic-DanceMiniGamePuzzle_NW", and without the ending in the other games
#include "Chapter/Pictures/SpriteList.h"
#include "Games/Ostrevel/CzechRepublicDance/DanceTutorial.h"

namespace com::quarrow::nimbrel::czechrepublicdanceminigamepuzzle {

using Quarrow::Puzzles::Common::SpriteList;
using EntityData = DanceEntityData;
using LevelMap = DanceLevelMap;
using LevelData = DanceLevelData;

class MovingEntity : public DanceEntity {
public:
    Ref<Object> FIELD(_EndEntityTransform); // the tail of a yellow bar, with a collider

private:
    Ref<Object> Tail() const override { return _EndEntityTransform; }
};

class CzechRepublicDancMiniGameManager : public DanceGame {
public:
    // "Line_normal", "Line_glow" (a hit) and "Line_grey" (a miss); "R_glow", "R_grey" and the same for P and Y.
    Ref<SpriteList> FIELD(_FeedbackSpritesList);
    Ref<Label> FIELD(_WaveLabel);
    Ref<Label> FIELD(_LevelSequenceLabel);
    float FIELD(percentageIncrementAddOn); // how much more of the bar a hit fills: 0.1 is a tenth

    CzechRepublicDancMiniGameManager();

private:
    void Solved() override;

    Ref<Sprite> GetSprite(const std::string& key) const override;
    Ref<Label> WaveLabel() const override { return _WaveLabel; }
    Ref<Label> SequenceLabel() const override { return _LevelSequenceLabel; }
    float ExtraPoints() const override { return percentageIncrementAddOn; }
    void OnBarFull() override { Announce(Announce::HudOff); }
};

class DanceTutorialManager : public DanceTutorial {
public:
    std::vector<Ref<Particles>> FIELD(_ObjectsParticles);         // the particles for the tap and the hold
    std::vector<Ref<Particles>> FIELD(_ObjectsSubChildParticles); // the particles for each tap on the small balls
    std::vector<Vec2> FIELD(_DestinationXPoints);                 // where each entity stops
    int FIELD(tapRequired, 7);                                    // how many taps the small balls need
    Ref<Object> FIELD(tutorialHandPointer);
    Ref<Particles> FIELD(tutorialHandParticle);
    Vec2 FIELD(m_ToScaleValue, {1.2f, 1.2f});  // the scale of the pointer as it beckons
    float FIELD(m_PointerTweenDuration, 0.5f); // seconds

    void OnTutorialMultiTap(int count, int highest);
    void OnTutorialFingerHeldDown();
    void OnTutorialFingerHeldUp();

private:
    enum Step : size_t { Tap, Hold, SmallBalls };
    enum class Travel { Coming, Waiting, Held, Arrived };

    bool SetUp() override;
    void ResetTutorial() override;
    void StartMovingObjects() override;
    DanceMove Wanted() const override;
    void OnEnteredLine(bool isPart) override;
    void OnLeftLine() override { ResetTutorialHandPointer(false); }
    bool IsJudged() const override { return false; }
    std::vector<std::string> InOrder(std::string red, std::string purple, std::string yellow) const override {
        return {red, yellow, purple};
    }

    void Arrive();
    void GoOn(Travel travel);
    Routine RestartTutorial(size_t step); // begins the next step, or the same one again
    Routine CloseTutorial();
    void ShowHandPointer();
    void ResetTutorialHandPointer(bool disableObject);

    Travel mTravel = Travel::Coming;
    int mTaps = 0;
    Vec2 mDefaultScale;
    TweenTicket mBeckoning;
};

} // namespace com::quarrow::nimbrel::czechrepublicdanceminigamepuzzle
