#pragma once
// A strongbox with a number dial between two stops. The player takes a number and turns it to one of them; the dial springs back,
// and number and direction are one move. A wrong one clears the row. Solved when the row holds all moves of the solution.
// "Fortworth-Dialrotationpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SpringDial.h"

namespace com::quarrow::kh::fortworthdialpuzzle {

class DialRotationManager;

struct SolnMove {
    int FIELD(dir, 0); // 1 is counter-clockwise, to the left stop; -1 clockwise, to the right one
    int FIELD(numVal, 0);
    bool operator==(const SolnMove&) const = default;
};

class NumberSlot : public Component {
public:
    Ref<SpriteRenderer> FIELD(numberSlotBG);
    Ref<Label> FIELD(numText);

    void InitNumSlot(Ref<Sprite> correct, Ref<Sprite> wrong, bool flip);
    void SetNumberSlotDisplay(int value, bool isCorrect);

private:
    void Show(const std::string& number, Ref<Sprite> background);

    Ref<Sprite> mCorrectSprite, mIncorrectSprite;
};

class Dial : public Piece<DialRotationManager, SpringDial>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(dialRotationSound);
    LayerMask FIELD(m_NumberLayerMask);      // the layer of the numbers' colliders. The names of their objects are the numbers
    LayerMask FIELD(m_LeftPointerLayerMask); // the layer of the stops' colliders
    LayerMask FIELD(m_RightPointerLayerMask);
    std::vector<Ref<Label>> FIELD(m_NumberLabels); // by number
    Color FIELD(m_HighlighedColor);                // the colour of the one that is held
    float FIELD(defaultAngle, -11);                // its angle at rest, in degrees

    void InitDial() { Owner()->SetLocalAngle(defaultAngle); }

private:
    void OnPointerDown(PointerEvent& event) override;
    bool Grip() override;
    void Turn(float degrees) override;
    float RestAngle() const override { return defaultAngle; }
    bool MeetsStop() override;
    void LetGo(bool forced) override;

    void ColorNumber(Color color);
    Routine ResetDial();

    int mPressedNumber = -1; // the number under the press, or -1
    Ref<Object> mPressedObject;
    int mDirection = 0; // the direction of the move. 0 until the finger has chosen
    float mAhead = 0;   // below 0 while the finger has turned back behind the dial, which waits for it
};

class DialRotationManager : public Puzzle {
public:
    Ref<NumberSlot> REQUIRED(numberSlotPrefab);
    Ref<Object> REQUIRED(numberDisplayGrid);
    Ref<Dial> REQUIRED(dial);
    Ref<Sprite> FIELD(correctEndNumSlot);
    Ref<Sprite> FIELD(incorrectEndNumSlot);
    Ref<Sprite> FIELD(correctMiddleNumSlot);
    Ref<Sprite> FIELD(incorrectMiddleNumSlot);
    std::vector<SolnMove> FIELD(solnMoves);
    Ref<SoundClip> FIELD(correctFeedbackSound);
    Ref<SoundClip> FIELD(wrongFeedbackSound);
    float FIELD(edgeNumberSlotsWidth, 0.83f);
    float FIELD(middleNumberSlotsWidth, 0.98f);
    int FIELD(numberSlotCount, 5);

    DialRotationManager() : Puzzle({.id = "Fortworth-Dialrotationpuzzle"}) {}

    void ResetPuzzle() { ResetGame(); }
    void Enter(SolnMove move);

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override;
    void ShowSolved() override;

    void InitPuzzle();
    void ValidateSolution(bool skipped);
    Routine ResetDelay();
    float SlotPlace(int slot) const;

    std::vector<Ref<NumberSlot>> mSlots;
    std::vector<SolnMove> mMoves;
    RoutineTicket mReset;
};

} // namespace com::quarrow::kh::fortworthdialpuzzle
