#pragma once
// A locked laptop. The player types a password of up to four characters on its keys, and confirms it with enter; a wrong one
// flashes red, shakes and is cleared. Solved with the right one.
// "Bangladesh-LaptopLockPatternPuzzle"
#include "Engine/UI/InputField.h"
#include "Games/Mechanics/KeyBoard.h"

namespace com::quarrow::ozc::bangladeshlaptoplockpatternpuzzle {

class BangladeshLaptopLockPatternManager : public Puzzle {
public:
    std::string FIELD(outputText); // the password
    Ref<InputField> REQUIRED(passwordIF);
    Ref<Label> REQUIRED(passwordIFText);
    Ref<KeyBoard> REQUIRED(_LaptopPatternKeyBoard);
    Ref<SoundClip> FIELD(_TapSound);
    Ref<SoundClip> FIELD(_CorrectFeedbackSound);
    Ref<SoundClip> FIELD(_WrongFeedbackSound);
    Ref<SoundClip> FIELD(_SubmissionNotifySound);

    BangladeshLaptopLockPatternManager() : Puzzle({.id = "Bangladesh-LaptopLockPatternPuzzle", .restAfterReset = 1}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override { TellStory("BangladeshPuzzleOnStart"); }
    void ShowSolved() override { passwordIF->SetText(outputText); }
    void Solved() override;
    void Closed() override { TellStory("HideLaptopBg"); }

    void AddChar(std::string character);
    void ClearLastChar();
    void CheckForOutput();
    Routine Refuse();
    void Shake();
};

} // namespace com::quarrow::ozc::bangladeshlaptoplockpatternpuzzle
