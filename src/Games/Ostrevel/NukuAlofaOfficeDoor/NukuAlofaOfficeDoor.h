#pragma once
// An office door's keypad, with a display of one line and a light. The sixth digit is judged at once: after a wrong code a
// message fades out, and the display is empty again. Solved by the right code, which turns the light green.
// "NukuAlofa-OfficeDoorPuzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/TypedCode.h"

namespace com::quarrow::ozc::nukualofaofficedoorpuzzle {

using OfficeDoorSpriteData = SpriteRecord;

class NukuAlofaPuzzleDatabase : public DataAsset {
public:
    std::vector<OfficeDoorSpriteData> FIELD(_OfficeDoorSpriteDatas); // the light, "red" and "green"
};

class NukuAlofaOfficeDoorManager : public Puzzle {
public:
    std::string FIELD(outputSequence); // the code
    Ref<Label> REQUIRED(outputText);
    Ref<SpriteRenderer> FIELD(highLighter);
    Ref<NukuAlofaPuzzleDatabase> FIELD(_PuzzleDatabase);
    Ref<SoundClip> FIELD(_numberTapSound);
    LocaleString FIELD(_otpSendLocaleText), FIELD(_invalidInputLocaleText);

    NukuAlofaOfficeDoorManager() : Puzzle({.id = "NukuAlofa-OfficeDoorPuzzle"}) {}

    void OnNumbersClicked(int digit);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void ShowSolved() override { mEntry.Accept(); }

    void PlayTapSound();
    void ShowEntry(TypedCode::Look look);
    void ShowLight(const std::string& color);

    TypedCode mEntry;
    bool mHasFailed = false; // a wrong code has taken the place of the prompt
    TweenTicket mFade, mSilence;
};

} // namespace com::quarrow::ozc::nukualofaofficedoorpuzzle
