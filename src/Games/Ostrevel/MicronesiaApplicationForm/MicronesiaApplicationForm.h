#pragma once
// An application form on a laptop. The player fills it in page by page: he types a last name and a date of birth, and chooses a
// profession and a favourite food. A right answer brings the next page, a wrong one is cleared. Solved when the last is right.
// "Micronesia-FillingApplicationFormPuzzle"
#include "App/Localization/LocaleString.h"
#include "Forms.h"
#include "Games/Mechanics/KeyBoard.h"

namespace com::quarrow::ozc::micronesiafillingapplicationformpuzzle {

class MicronesiaFillingApplicationFormManager : public Puzzle {
public:
    Ref<Sprite> FIELD(tickSp);
    Ref<Sprite> FIELD(crossSp);
    Ref<BaseForm> REQUIRED(_BaseForm);
    Ref<AlphabetsForm> REQUIRED(_AlphabetsForm);
    Ref<NumbersForm> REQUIRED(_NumbersForm);
    Ref<ChooseForm> REQUIRED(_ChooseForm);
    Ref<Object> FIELD(_SubmitForm); // the whole form, filled in
    // "FIRST|LAST", the date in two ways with a comma between them, the profession and the food.
    std::vector<LocaleString> FIELD(_PuzzleSolutions);
    Ref<Label> FIELD(pagerText);
    Ref<KeyBoard> REQUIRED(_ApplicationFormKeyBoard); // all keys of all pages; those of the options are "0" to "3"
    Ref<SoundClip> FIELD(_TapSound);
    Ref<SoundClip> FIELD(_CorrectFeedbackSound);
    Ref<SoundClip> FIELD(_WrongFeedbackSound);
    LocaleString FIELD(_ContentType1); // the pages' headings
    LocaleString FIELD(_ContentType2);
    LocaleString FIELD(_ContentType3);
    LocaleString FIELD(_ContentType4);
    std::vector<LocaleString> FIELD(professions,
                                    {{-1, "Writer"}, {-1, "Graphic Designer"}, {-1, "Interior Designer"}, {-1, "Influencer"}});
    std::vector<LocaleString> FIELD(foods, {{-1, "Bibimbap"}, {-1, "Rissotto"}, {-1, "Fettuccine"}, {-1, "Sushi"}});
    std::string FIELD(hintJsonFile_FullName);
    std::string FIELD(hintJsonFile_DOB);
    std::string FIELD(hintJsonFile_Profession);
    std::string FIELD(hintJsonFile_FavFood);

    MicronesiaFillingApplicationFormManager();

    void OnSubmitButtonClicked(); // the next page
    void AddChar(std::string character);
    void ClearLastChar();
    void CheckForOutput();

    static bool CheckOutputWithSolutions(const std::string& output, const std::string& solution) {
        return !output.empty() && output == solution;
    }
    void AddTimeIntervalBetweenClick(float seconds);

    int _ContentType = 0; // the page: the whole form, name, date, profession, food, and the form that is sent

private:
    bool SetUp() override;
    void LayOut() override { ShowContent(); }
    void ShowTexts() override { UpdateLocalizationText(); }
    void Ready() override { TellStory("MicronesiaPuzzleOnStart"); }
    void ShowSolved() override;
    void Solved() override { _ContentType = 0; } // needed for a replay
    void Closed() override { TellStory("HideLaptopBg"); }
    std::string HintFile() const override;

    Ref<DetailsForm> Page() const;
    void ShowContent();
    void UpdateLocalizationText();
    Routine Judge(Ref<DetailsForm> page);
    void ChangeStatus(Ref<SpriteRenderer> status, Ref<Sprite> sprite);
};

} // namespace com::quarrow::ozc::micronesiafillingapplicationformpuzzle
