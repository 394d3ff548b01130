/*
 * Leads the player through a form whose state is one number, _ContentType, from 0 for the empty
 * form up to cSent. The keyboard's events go to the page which that number selects. CheckForOutput
 * starts Judge, which compares the entry, shows a verdict and moves the number on if the entry is
 * right. ShowContent then sets up the screen from the number, and completes the puzzle when it has
 * passed the last page.
 */
#include "MicronesiaApplicationForm.h"

namespace com::quarrow::ozc::micronesiafillingapplicationformpuzzle {

using Manager = MicronesiaFillingApplicationFormManager;

COMPONENT(MicronesiaFillingApplicationFormManager, OnSubmitButtonClicked)

constexpr int cProfession = 3, cSent = 5; // pages
constexpr float cEnterPressInterval = 1;  // seconds

Manager::MicronesiaFillingApplicationFormManager()
    : Puzzle({.id = "Micronesia-FillingApplicationFormPuzzle",
              .resetsToStart = false, // it begins the same page again
              .restAfterReset = cEnterPressInterval,
              .afreshEachOpening = true}) {}

bool Manager::SetUp() {
    if (_PuzzleSolutions.size() < 4 || _PuzzleSolutions[0]._DefaultText.find('|') == std::string::npos)
        return WrongData("_PuzzleSolutions needs a name like \"FIRST|LAST\", a date, a profession and a food");
    _ApplicationFormKeyBoard->Initialize();
    _ApplicationFormKeyBoard->_AddChar.Listen(this, &Manager::AddChar);
    _ApplicationFormKeyBoard->_ClearLastChar.Listen(this, &Manager::ClearLastChar);
    _ApplicationFormKeyBoard->_CheckForOutput.Listen(this, &Manager::CheckForOutput);
    return true;
}

// Null for the empty form (0) and for the sent one (5), so callers test the result before they use
// it. Profession and food share one ChooseForm.
Ref<DetailsForm> Manager::Page() const {
    switch (_ContentType) {
    case 1: return _AlphabetsForm;
    case 2: return _NumbersForm;
    case 3:
    case 4: return _ChooseForm;
    default: return nullptr;
    }
}

void Manager::ShowContent() {
    _BaseForm->Owner()->SetActive(_ContentType == 0);
    for (const Ref<DetailsForm>& page : std::initializer_list<Ref<DetailsForm>>{_AlphabetsForm, _NumbersForm, _ChooseForm}) {
        page->Owner()->SetActive(page == Page());
        // On the name page Status() is another renderer than _Status, so both have to be hidden.
        SetShown(page->_Status, false);
        SetShown(page->Status(), false);
    }
    SetShown(_SubmitForm, _ContentType == cSent);
    SetShown(pagerText, !!Page());
    SetText(pagerText, fmt::format("{}/{}", _ContentType, _PuzzleSolutions.size()));
    _ApplicationFormKeyBoard->SetActiveKeys(true);
    // Needed at each change of page, because the shared ChooseForm gets another heading and other
    // options when page 3 gives way to page 4.
    UpdateLocalizationText();
    if (_ContentType == 0)
        _BaseForm->Show(false);
    else if (Page())
        Page()->Show();
    else
        Completed();
}

void Manager::UpdateLocalizationText() {
    bool asksProfession = _ContentType <= cProfession;
    _AlphabetsForm->UpdateLocalizedText(_ContentType1.GetLocalized());
    _NumbersForm->UpdateLocalizedText(_ContentType2.GetLocalized());
    _ChooseForm->UpdateLocalizedText((asksProfession ? _ContentType3 : _ContentType4).GetLocalized());
    std::vector<std::string> options;
    for (const LocaleString& option : asksProfession ? professions : foods)
        options.push_back(option.GetLocalized());
    _ChooseForm->SetOptionText(options);
}

void Manager::OnSubmitButtonClicked() {
    if (!TakesInput())
        return;
    _ContentType++;
    ShowContent();
}

void Manager::AddTimeIntervalBetweenClick(float seconds) { Schedule(Rest(seconds)); }

void Manager::AddChar(std::string character) {
    if (TakesInput() && Page())
        Page()->AddChar(character);
}

void Manager::ClearLastChar() {
    if (TakesInput() && Page())
        Page()->ClearLastChar();
}

void Manager::CheckForOutput() {
    if (TakesInput() && Page())
        Schedule(Judge(Page()));
}

// The page is passed in, since Page() would return the next one as soon as _ContentType has moved
// on. A last name that is right beside a wrong first name gets a tick, but the page is still
// cleared and stays.
Routine Manager::Judge(Ref<DetailsForm> page) {
    // Held until the routine ends, and so through the pause as well.
    Lock busy = Busy();
    bool isRight = page->IsRight(), getsTick = page->GetsTick();
    PlaySound(getsTick ? _CorrectFeedbackSound : _WrongFeedbackSound);
    ChangeStatus(page->Status(), getsTick ? tickSp : crossSp);
    if (isRight) {
        // The number moves on before the pause, but the old page stays until ShowContent, so its
        // key pad can slide away in view.
        _ContentType++;
        page->KeyPadTransition(false);
    }
    co_await Seconds(cEnterPressInterval);
    if (isRight)
        ShowContent();
    else
        page->ClearWrong();
}

void Manager::ChangeStatus(Ref<SpriteRenderer> status, Ref<Sprite> sprite) {
    if (!status)
        return;
    SetShown(status, true);
    status->_Sprite = sprite;
    status->_Color.a = 1;
    // With an interval of 1 second the verdict stands for 0.5 and fades for 0.5, so it is gone
    // when Judge's pause ends.
    Play(FadeTo(status, 0, cEnterPressInterval / 2, {.delay = cEnterPressInterval / 2}));
}

void Manager::ShowSolved() {
    _ContentType = cSent;
    ShowContent();
}

std::string Manager::HintFile() const {
    // Indexed by _ContentType, 0 to 5. The empty form shares the hint of the name page, and the
    // sent form that of the food page. A new page needs an entry here.
    const std::string files[] = {hintJsonFile_FullName,   hintJsonFile_FullName, hintJsonFile_DOB,
                                 hintJsonFile_Profession, hintJsonFile_FavFood,  hintJsonFile_FavFood};
    return files[_ContentType];
}

} // namespace com::quarrow::ozc::micronesiafillingapplicationformpuzzle
