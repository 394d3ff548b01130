#pragma once
// The lock of a trolley bag: wheels that show three of their digits. A swipe up or down rolls a wheel by one, and a tap repeats
// that wheel's last swipe. Solved when four wheels show their answers.
// "Rwanda-TrolleyBagLockPuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::trolleybaglockpuzzle {

enum class RwandaStripType { Top, Middle, Bottom }; // how a digit is turned to the player

using RwandaSpriteData = SpriteRecord;

class RwandaPuzzleDatabase : public DataAsset {
public:
    std::vector<RwandaSpriteData> FIELD(_TopSpriteData);    // "0_b" to "9_b"
    std::vector<RwandaSpriteData> FIELD(_MiddleSpriteData); // "0_c" to "9_c"
    std::vector<RwandaSpriteData> FIELD(_BottomSpriteData); // "0_d" to "9_d"
};

class TrolleyBagLockPuzzleManager;

class TrolleyBagLockPuzzleNumber : public Piece<TrolleyBagLockPuzzleManager> {
public:
    RwandaStripType FIELD(_StirpType, RwandaStripType::Top);
    int FIELD(_NumberShown, 0); // the number at the start
    int FIELD(_AnswerCode, 0);

    int NumberAfter(int steps) const { return (_NumberShown + steps) % 10; }
    void Show(int number);
};

class TrolleyBagLockPuzzleStrip : public Piece<TrolleyBagLockPuzzleManager, SteppingPiece>,
                                  public DragHandler,
                                  public PointerUpHandler {
public:
    std::vector<Ref<TrolleyBagLockPuzzleNumber>> REQUIRED(numberHolder);
    Ref<Collider> FIELD(myCollider);

    void ColliderStatus(bool on);
    int StepsToAnswer() const;

private:
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    Routine Roll();

    void ShowFace() override;
    bool IsRight() const override;
    void SetFinalState() override;

    float mDistanceFromStartToEnd = 0; // downwards, of the last drag. A tap keeps it, and so repeats that step
};

class TrolleyBagLockPuzzleManager : public SteppingPuzzle {
public:
    Ref<RwandaPuzzleDatabase> FIELD(_PuzzleDatabase);
    std::vector<Ref<TrolleyBagLockPuzzleStrip>> REQUIRED(stripList);
    Ref<SoundClip> FIELD(_RotatingSound);

    TrolleyBagLockPuzzleManager() : SteppingPuzzle({.id = "Rwanda-TrolleyBagLockPuzzle"}) {}

    Ref<Sprite> GetSpriteFromList(RwandaStripType face, int number) const;

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::trolleybaglockpuzzle
