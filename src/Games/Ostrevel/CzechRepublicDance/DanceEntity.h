#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// A dance has several waves, and each wave is a row of entities. A level file is a DanceLevelData in JSON. Other entries in it
// are ignored.
struct DanceEntityData {
    std::string FIELD(_EntityIndex); // a token of the row
    int FIELD(_TapCount);            // how many taps it needs, in place of the number in its template
};

struct DanceLevelMap {
    float FIELD(_XStepDistance);  // units from the edge of one entity to that of the next
    std::string FIELD(_LevelMap); // the tokens of the row: "R1,R1,P2,Y1"
    std::vector<DanceEntityData> FIELD(_EntityInfo);
};

struct DanceLevelData {
    std::vector<DanceLevelMap> FIELD(_LevelMap);
};

enum class EntityType { None, Tapable, MultiTap, HeldAndRelease };
enum class DanceMove { None, Tap, Hold };

// A small ball of a purple entity, or the marker of a yellow one, on which the hold has to begin. It lies below the entity, and
// so moves with it.
class DancePart : public Component {
public:
    int FIELD(_RequiredTap, 1);

    bool _WasEntityExecuted = false; // it was hit
    bool isOnLine = false;
};

// What moves along the row: a red ball that has to be tapped, purple balls that have to be tapped one by one, or a yellow bar on
// which the finger has to stay down. It decides what counts as a hit or a miss, but doesn't show it.
class DanceEntity : public Component {
public:
    enum class Verdict { Nothing, PartHit, Hit, Miss };

    std::string FIELD(_EntityIndex);     // its token, whose letter R, P or Y tells the kind
    Ref<Object> FIELD(_EntityTransform); // what is measured on its way; unless given, itself
    std::vector<Ref<SpriteRenderer>> FIELD(_SpriteRenderers);
    int FIELD(_RequiredTapCount, 1);
    bool FIELD(_ContainsSubChilds);
    std::vector<Ref<DancePart>> FIELD(_MovingEntitySubChilds); // the small balls that have to be hit
    bool FIELD(_ContainsTapAndHoldSubchild);
    Ref<Particles> FIELD(_EntityParticle);
    virtual Ref<Object> Tail() const { return {}; } // once it is on the line, the finger may be lifted

    void SetData(const std::string& index, const std::vector<DanceEntityData>& data);
    void ResetEntity();
    EntityType Type() const;

    // ---- What happens to it on the line ----
    Verdict Tap(int count, int highest); // the number of quick taps, and of fingers
    void Hold();
    void LetGo();
    Verdict Leave(Ref<DancePart> part);
    Verdict Leave();

    bool WasHit() const { return mState == State::Hit; }
    DanceMove Wanted() const;          // what counts now: a single tap, or a finger that goes down or stays down
    Ref<DancePart> PartOnLine() const; // the first that wasn't hit yet, or else any

    bool isForTutorial = false; // a wrong tap on a red ball does nothing there
    bool isTailOnLine = false;

private:
    enum class State {
        Open,    // it can be hit
        Held,    // it will be hit if the finger stays down
        Hit,     // for good
        Spoiled, // it can't be hit any more, and counts as missed when it leaves
        Missed,  // a part of it has left without a hit, and has counted as missed for the whole
    };

    bool IsDecided() const { return mState == State::Hit || mState == State::Missed; }
    bool IsInParts() const { return _ContainsSubChilds && !_MovingEntitySubChilds.empty(); }

    std::vector<Ref<Sprite>> mInitialEntitySprites;
    State mState = State::Open;
};

} // namespace Games
