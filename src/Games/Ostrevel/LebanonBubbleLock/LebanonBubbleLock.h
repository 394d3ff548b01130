#pragma once
// A door lock with a button for a big and one for a small bubble. Each press fills the next box of the display. When the code's
// length is reached, a wrong order lights the red lamp and is cleared. Solved by the right order, which jolts the handle.
// "Lebanon-DoorLockPuzzle"
#include "Games/Mechanics/TypedCode.h"

namespace com::quarrow::ozc::lebanondoorlockpuzzle {

class LebanonManager;

class LebanonButton : public Piece<LebanonManager>, public PointerDownHandler {
public:
    int FIELD(_MyID); // 1 is a big bubble and 2 a small one; any other counts in the code, and fills no box
    Ref<Collider> FIELD(myCollider);
    Ref<Sprite> FIELD(buttonPressedState);
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer);
    Ref<SoundClip> FIELD(btnTapSound);

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    Routine Pulse();
    void Release();

    Ref<Sprite> mDefaultSprite;
};

class LebanonManager : public Puzzle {
public:
    std::vector<int> FIELD(winningCode); // ids of buttons
    Ref<Object> FIELD(handle);
    Ref<Object> FIELD(redLight), FIELD(greenLight);
    Ref<Sprite> FIELD(bigBubble), FIELD(smallBubble);
    std::vector<Ref<SpriteRenderer>> FIELD(passwordBox);
    Ref<SoundClip> FIELD(wrongFeedbackSound), FIELD(correctFeedbackSound);
    Event<bool> OnDisbleCollider;

    LebanonManager() : Puzzle({.id = "Lebanon-DoorLockPuzzle"}) {}

    void CheckForWinningCondition(int id);

private:
    bool SetUp() override;
    void LayOut() override { mEntry.Clear(); }
    void ShowSolved() override { mEntry.Accept(); }
    void Solved() override;

    void ShowEntry(TypedCode::Look look);

    TypedCode mEntry;
};

} // namespace com::quarrow::ozc::lebanondoorlockpuzzle
