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

// A small ball of a purple entity, or the marker of a yellow one, on which the hold has to begin.
class DancePart : public Component {
public:
    int FIELD(_RequiredTap, 1);

    bool _WasEntityExecuted = false; // it was hit
    bool isOnLine = false;
};

// What moves along the row: a red ball that has to be tapped, purple balls that have to be tapped one by one, or a yellow bar on
// which the finger has to stay down. It judges what the player does, but doesn't show it.
class DanceEntity : public Component {
public:
    enum class Verdict { Nothing, PartHit, Hit, Miss };

    std::string FIELD(_EntityIndex);     // its token, whose letter R, P or Y tells the kind
    Ref<Object> FIELD(_EntityTransform); // what is measured on its way; unless given, itself
    std::vector<Ref<SpriteRenderer>> FIELD(_SpriteRenderers);
    int FIELD(_RequiredTapCount, 1);
    bool FIELD(_ContainsSubChilds);
    std::vector<Ref<DancePart>> FIELD(_MovingEntitySubChilds);
    bool FIELD(_ContainsTapAndHoldSubchild);
    Ref<Particles> FIELD(_EntityParticle);
    virtual Ref<Object> Tail() const { return {}; } // once it is on the line, the finger may be lifted

    void SetData(const std::string& index, const std::vector<DanceEntityData>& data);
    void ResetEntity();
    static EntityType TypeOf(const std::string& token);
    EntityType Type() const { return TypeOf(_EntityIndex); }

    bool IsRightTap(int count, int highest) const; // whether this is right for a red ball
    Verdict Tap(int count, int highest);
    void Hold();
    void LetGo();
    Verdict Leave(Ref<DancePart> part); // the line
    Verdict Leave();

    Ref<DancePart> PartOnLine() const; // the first that wasn't hit yet, or else any
    DanceMove Wanted() const;          // a single tap now, or a finger that goes down or stays down

    bool _WasExecuted = false; // it was hit
    bool isTailOnLine = false;

private:
    enum class Press { None, Held, LetGo };

    Verdict TapPart(int count, int highest);
    bool WantsTap() const;
    bool WantsHold() const;
    bool IsInParts() const;
    bool CanBeHit() const { return !_WasExecuted && !mIsSpoiled; }

    std::vector<Ref<Sprite>> mInitialEntitySprites;
    bool mIsSpoiled = false; // by a wrong tap or a missed part
    bool mHasMissedPart = false;
    Press mPress = Press::None;
};

} // namespace Games
