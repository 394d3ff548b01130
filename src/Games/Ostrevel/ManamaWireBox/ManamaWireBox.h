#pragma once
// A wire box with five buttons, each showing a digit from 1 to 9. The arrows beside a button step its digit, and a tap on the
// button itself gives it the next of five colours. Solved when all five have their own digits in their own colours.
// "Manama_WireBox_Puzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::manamawireboxpuzzle {

class ManamaWireBoxPuzzleManager;

enum class ManamaSpriteType { Red, Blue, Green, Yellow, Purple };

using ManamaSpriteData = SpriteRecord;

// The ids are the digits, "1" to "9".
class ManamaPuzzleDatabase : public DataAsset {
public:
    std::vector<ManamaSpriteData> FIELD(_RedSpriteData);
    std::vector<ManamaSpriteData> FIELD(_BlueSpriteData);
    std::vector<ManamaSpriteData> FIELD(_GreenSpriteData);
    std::vector<ManamaSpriteData> FIELD(_YellowSpriteData);
    std::vector<ManamaSpriteData> FIELD(_PurpleSpriteData);
};

// Its face is its digit.
class ManamaWireBoxCentralButtonController : public Piece<ManamaWireBoxPuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    int FIELD(_CurrentNumberShown); // the number at the first opening. Each later layout begins with 1
    int FIELD(finalColor);          // the colours in the order of the taps: 0 green, 1 blue, 2 red, 3 purple, 4 yellow
    int FIELD(finalNumber);
    Ref<SpriteRenderer> REQUIRED(numberSpriteRenderer);
    std::vector<Ref<Collider>> FIELD(myColliders); // its own and those of its arrows

private:
    void OnPointerDown(PointerEvent&) override;
    void SetInitState() override;
    void SetFinalState() override;
    void ShowFace() override;
    void ShowLocked() override;
    bool IsRight() const override { return Face() == finalNumber && mCurrentColor.at == finalColor; }

    Notches mCurrentColor{5};
};

class ManamaWireBoxArrowController : public Piece<ManamaWireBoxPuzzleManager>, public PointerDownHandler {
public:
    bool FIELD(isUp);
    Ref<ManamaWireBoxCentralButtonController> REQUIRED(buttonController);

private:
    void OnPointerDown(PointerEvent&) override { UpdateNumber(); }
    void UpdateNumber();
};

class ManamaWireBoxPuzzleManager : public SteppingPuzzle {
public:
    Ref<ManamaPuzzleDatabase> FIELD(_PuzzleDatabase);
    Ref<ManamaWireBoxCentralButtonController> REQUIRED(button1);
    Ref<ManamaWireBoxCentralButtonController> REQUIRED(button2);
    Ref<ManamaWireBoxCentralButtonController> REQUIRED(button3);
    Ref<ManamaWireBoxCentralButtonController> REQUIRED(button4);
    Ref<ManamaWireBoxCentralButtonController> REQUIRED(button5);
    Ref<SoundClip> FIELD(_ButtonSound);
    Ref<SoundClip> FIELD(_ArrowSound);

    ManamaWireBoxPuzzleManager() : SteppingPuzzle({.id = "Manama_WireBox_Puzzle"}) {}
    void ResetGame() override;
    void Reset() { ResetGame(); }
    void Manama_SkipPuzzle() { ShowAnswer(); }

    Ref<Sprite> SpriteOf(ManamaSpriteType color, int digit) const;

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::manamawireboxpuzzle
