#pragma once
// A lock with pins above and below its keyway, and a pick of pieces that can be bent while it is outside. Arrows push the pick
// a pin deeper, pull it back and turn it over; its pieces push and release the pins. Solved when all pins are pushed at once.
// "Banjul-LockpickPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SpriteTable.h"

namespace com::quarrow::ozc::banjullockpickpuzzle {

class BanjulPuzzleManager;

enum class SpriteType { Front, Middle, End, PinUp, PinDown, Angular, Nil };
enum class BanjulMinigameSoundsId { Bend, Rotate, Insert, Stuck, Pushed, Return };

struct PinEntityData {
    int FIELD(_pinEntityId, 0);
    bool FIELD(_IsActive, false);   // it takes part
    bool FIELD(_IsInverted, false); // it is mirrored, and moves the other way
};

class BanjulPuzzleDatabase : public DataAsset {
public:
    std::vector<PinEntityData> FIELD(_pinEntityInfo);
    std::vector<SpriteRecord> FIELD(_BanjulSpriteData); // by the names of SpriteType
};

class BanjulPinEntity : public Piece<BanjulPuzzleManager> {
public:
    bool SetUp(const PinEntityData& model); // false without a sprite on it or below it
    void SetDown(bool down);                // an inactive pin never changes
    bool IsUp() const { return mData._IsActive && !_IsPinDown; }
    bool IsOpenFor(bool rotated) const { return !mData._IsActive || rotated == mData._IsInverted; }

    bool _IsPinDown = false;

private:
    PinEntityData mData;
    Vec2 mUpPlace;
};

class BanjulLockPieceEntity : public Piece<BanjulPuzzleManager> {
public:
    SpriteType FIELD(_lockPickSpriteType, SpriteType::Middle); // straight; Angular is bent, and End can't enter the lock
    Ref<Object> FIELD(_arrowEnity);                            // its bend button

    bool SetUp(bool canBend); // false without a sprite below it
    void LayOut();
    void ChangeLockPickSprite();
    void ShowRotated(bool rotated) { Picture()->Owner()->SetScale({1, rotated ? -1.0f : 1.0f}); }
    bool Is(SpriteType type) const { return _lockPickSpriteType == type; }

private:
    void Become(SpriteType type);

    bool mCanBend = false;
    float mStraightAngle = 0; // how content has placed its picture
    bool mIsFlippedY = false;
};

class BanjulPuzzleManager : public Puzzle {
public:
    Ref<BanjulPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    std::vector<Ref<BanjulPinEntity>> FIELD(_pinEntities);         // the pins from the entrance inwards
    std::vector<Ref<BanjulLockPieceEntity>> FIELD(_lockPEntities); // the parts from the tip backwards
    Ref<Object> REQUIRED(_lockPickHolder);
    Ref<Object> FIELD(_rotateArrow);
    Ref<Object> FIELD(_leftArrow);
    Ref<Object> FIELD(_puzzleCompletePanel);
    std::vector<Ref<SoundClip>> FIELD(_MinigameSound); // by BanjulMinigameSoundsId

    BanjulPuzzleManager() : Puzzle({.id = "Banjul-LockpickPuzzle"}) {}

    void MoveLockPickHolderToPosition(int direction); // 1 deeper, -1 back
    void OnRotateButtonClick();

    void Sound(BanjulMinigameSoundsId id) const { PlaySound(EntryOf(_MinigameSound, static_cast<int>(id))); }
    Ref<Sprite> SpriteOf(SpriteType type) const;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Ready() override { TellStory("Call_Dialogs_View03_5"); }

    void Jam(int direction);
    void SetDepth(int depth);
    void PlaceRotateArrow();
    void ShowBendButtons(bool shown);
    bool CanEnter(int depth, int direction) const;
    bool IsPickFree(int direction) const;
    bool IsUnderRaisedPin(int piece) const;
    void UpdatePins(bool moving);
    void CheckCompletion();
    int PinCount() const { return static_cast<int>(_pinEntities.size()); }

    static constexpr int cOutside = -2, cDeepest = 6;
    int mDepth = cOutside; // the pin that the tip is at; piece i is at pin mDepth - i
    bool mIsLockPickRotated = false;
    float mIncrementValue = 0.7f; // the holder's travel for each step
    Vec2 mInitialHolderPosition;
};

} // namespace com::quarrow::ozc::banjullockpickpuzzle
