#pragma once
#include "DanceGame.h"

namespace Games {

// The base of the practice before the first wave. It has its own entities, which come one at a time. Its object is active while
// it runs.
class DanceTutorial : public Piece<DanceGame> {
public:
    std::vector<Ref<DanceEntity>> FIELD(_MovingObjectsGO); // the objects in the order in which they are practised
    Ref<Object> REQUIRED(_DestinationTransform);           // where they go
    float FIELD(mTweenTime, 5);                            // units a second
    Ref<Label> FIELD(_TutorialHeading);
    Ref<Label> FIELD(_TutorialMiddleText);

    void SetLocaleText(const std::string& heading, const std::string& red, const std::string& purple, const std::string& yellow);
    virtual bool SetUp();
    virtual void ResetTutorial();

    // ---- In which the two games differ ----
    virtual void StartMovingObjects() = 0;
    virtual DanceMove Wanted() const { return Game()->CurrentTargetObject()->Wanted(); }
    virtual bool IsJudged() const = 0;      // whether hits and misses count by the rules of the game
    virtual void OnHit(Ref<DanceEntity>) {} // called only if they do
    // Called when an entity, or a part of it, comes to the tutorial's line, and when it leaves the line.
    virtual void OnEnteredLine(bool isPart) = 0;
    virtual void OnLeftLine() = 0;

protected:
    void MoveToDestination(std::function<void()> arrived);
    Ref<DanceEntity> CurrentEntity() const { return _MovingObjectsGO[mStep]; }
    void PutBack(size_t step);

    size_t mStep = 0;
    TweenTicket mTween;

private:
    // The lines below the heading.
    virtual std::vector<std::string> InOrder(std::string red, std::string purple, std::string yellow) const = 0;

    std::vector<Vec2> mStarts;
};

} // namespace Games
