#pragma once
// A locker with a number dial. The player turns its ring, and enters the number under the pointer with the button in the middle.
// A lamp tells whether it is right; a wrong one clears all. A small picture of the clue grows at a tap. Solved when the whole
// combination is in. "Bamako-LockerPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::ozc::bamakolockerpuzzle {

class BamakoLockerPuzzleManager;

// The middle button is a child named "CenterButton".
class BamakoLockerPuzzleDial : public Piece<BamakoLockerPuzzleManager, Turnable>, public PointerDownHandler {
public:
    float FIELD(angleRange); // degrees to each side of a number in which it counts
    float FIELD(r0);         // a press has to be farther from the centre to turn the dial, in the board's units
    std::vector<Ref<Object>> FIELD(numberObjectList); // children that stay upright
    Ref<SpriteRenderer> FIELD(buttonSpr);

    void ReleaseButton() { SetColor(buttonSpr, {}); }
    void FindNumber();
    Routine TurnToStart();

private:
    void OnPointerDown(PointerEvent& event) override;
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;

    Routine PressButton();
    void SetAngle(float degrees);

    int mNumberUnderPointer = 1; // -1 between two numbers
    SHOWN(mNumberUnderPointer);
    int mNumberAtGrip = 1;
    bool mIsRingPressed = false; // whether the last press was farther out than r0, and not on the button
};

class BamakoLockerPuzzleCluePopUp : public Piece<BamakoLockerPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(spriteRenderer);
    Ref<Sprite> FIELD(clueSprite);
    Ref<Sprite> FIELD(cluePopupSprite);
    Ref<PolygonCollider> FIELD(myPolygonCollider); // used while it is small
    Ref<BoxCollider> FIELD(myBoxCollider);         // used while it is large
    Ref<Object> FIELD(_posToMoveTransform);        // the place of the small picture. The large one is in the middle of its parent

    void ShowSmall();
    bool IsAnimating() const { return mMove.IsRunning(); }

private:
    void OnPointerClick(PointerEvent& event) override;
    Routine Enlarge();
    Routine Shrink();
    TweenTicket Glide(Ref<Object> place, float scale);
    void Settle();
    bool IsWhole() const { return spriteRenderer && myPolygonCollider && myBoxCollider && _posToMoveTransform; }

    bool mIsLarge = false;
    RoutineTicket mMove;
};

class BamakoLockerPuzzleManager : public Puzzle {
public:
    enum Sound { ButtonPressed, ButtonReady, WrongDigit, TurnBegins };

    std::vector<int> FIELD(correctOrderList);             // digits from 1 to 8, none twice
    std::vector<Ref<SpriteRenderer>> FIELD(lightObjects); // one for each of them
    Ref<Sprite> FIELD(redLight);                          // wrong
    Ref<Sprite> FIELD(greenLight);                        // right
    Ref<Sprite> FIELD(blueLight);                         // idle
    Ref<BamakoLockerPuzzleCluePopUp> FIELD(_CluePopup);
    std::vector<Ref<SoundClip>> FIELD(_MinigameSound); // by Sound; the last one is for a right digit

    BamakoLockerPuzzleManager() : Puzzle({.id = "Bamako-LockerPuzzle", .resetsAtOnce = false}) {}

    bool Enter(int number); // whether it is right
    void ClearEntry();
    void PlaySoundOf(int index) const { PlaySound(EntryOf(_MinigameSound, index)); }

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override { PutClueAway(); }
    void ShowSolved() override;
    void Closed() override;

    void PutClueAway();
    void ShowLights(Ref<Sprite> light);
    Ref<BamakoLockerPuzzleDial> Dial() const { return FindOnBoard<BamakoLockerPuzzleDial>(*Owner()); }

    std::vector<int> mEnteredNumbers;
};

} // namespace com::quarrow::ozc::bamakolockerpuzzle
