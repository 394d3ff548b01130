/*
 * Fills in the pages of an application form from the keys of an on-screen keyboard. The name and
 * the date grow by one character per key up to a fixed length, while on the page of choices one
 * key picks a whole answer and has it judged at once. Typing and deleting go through Write and
 * RemoveLast, which keep the blinking caret in step with the text. Answers are compared with the
 * manager's _PuzzleSolutions.
 */
#include "Forms.h"

#include "Chapter/MiniGames/PuzzleUtils.h"
#include "MicronesiaApplicationForm.h"

namespace com::quarrow::ozc::micronesiafillingapplicationformpuzzle {

COMPONENT(BaseForm, OnBaseFormClicked)
COMPONENT(AlphabetsForm, OnClickedIF)
COMPONENT(NumbersForm, OnClickedIF)
COMPONENT(ChooseForm, OnClickedIF)

constexpr Vec2 cKeyPadDestination = {0, -4.5f}; // where it is out of sight
// The ten characters of a date include its two slashes, as in 02/07/1996.
constexpr size_t cLongestName = 7, cLengthOfDate = 10;
constexpr float cKeyPressInterval = 0.05f;

// ---- The whole form ----

void BaseForm::Show(bool isCorrect) {
    // A form need not have all of these fields; the missing ones are skipped.
    for (const Ref<InputField>& field : {fullName_First, fullName_Last, dOB, profession, bloodGroup, favoriteFood})
        if (field)
            field->SetText("");
    SetShown(submitButton, isCorrect);
}

void BaseForm::OnBaseFormClicked() {
    if (Game()->TakesInput())
        Puzzle::PlaySound(Game()->_TapSound);
    Game()->OnSubmitButtonClicked();
}

// ---- What the pages share ----

void DetailsForm::KeyPadTransition(bool isShowing) {
    if (!keyPad)
        return;
    // The keys stay off until the slide and the pause after it are over. The callback holds its
    // own copy of the reference, because it runs after this method has returned.
    Ref<KeyBoard> keys = Game()->_ApplicationFormKeyBoard;
    keys->SetActiveKeys(false);
    // Starting from the opposite end makes the pad slide the full way, wherever it was before.
    keyPad->SetLocalPosition(isShowing ? cKeyPadDestination : Vec2());
    Play(Sequence()
             .Append(LocalMoveTo(keyPad, isShowing ? Vec2() : cKeyPadDestination, 0.5f))
             .Interval(PauseAfterSlide())
             .Append([keys] { keys->SetActiveKeys(true); }));
}

void DetailsForm::UpdateLocalizedText(const std::string& heading) { SetText(header, heading); }

void DetailsForm::Write(const Ref<InputField>& field, const Ref<Label>& caret, const std::string& text) {
    field->SetText(text);
    ShowCaret(caret, text);
}

void DetailsForm::RemoveLast(const Ref<InputField>& field, const Ref<Label>& caret) {
    PuzzleUtils::ClearLastChar(*field);
    ShowCaret(caret, field->_Text);
}

// The caret stands behind a copy of the text, which only keeps its room.
void DetailsForm::ShowCaret(const Ref<Label>& caret, const std::string& text) {
    if (!caret)
        return;
    // The former blink has to end first, or it would go on changing the alpha that is set here.
    TweensOf(caret).Kill();
    caret->_Text = fmt::format("<color=#00000000>{}</color>|", text);
    caret->_Color.a = 1;
    Play(FadeTo(caret, 0, _CaretBlinkDuration, {.loops = -1, .loop = Loop::BackAndForth}));
}

// ---- The name ----

void AlphabetsForm::Show() {
    SetShown(caseOneField, false);
    SetShown(caseTwoField, true);
    // Both texts are set before Select, which draws the caret behind the text that it finds in the
    // field.
    _InputFieldOne->SetText("MALLORY");
    _InputFieldTwo->SetText("");
    Select(_InputFieldTwo);
    KeyPadTransition(true);
}

void AlphabetsForm::OnClickedIF(Ref<InputField> field) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_TapSound);
    Select(field);
}

void AlphabetsForm::Select(const Ref<InputField>& field) {
    mSelectedField = field;
    // Both carets are stopped and hidden, so that only the one of the selected field blinks
    // afterwards.
    for (const Ref<Label>& caret : {_InputFieldOneTextCaret, _InputFieldTwoTextCaret}) {
        if (!caret)
            continue;
        TweensOf(caret).Kill();
        caret->_Color.a = 0;
    }
    ShowCaret(SelectedCaret(), field->_Text);
}

void AlphabetsForm::AddChar(const std::string& character) {
    // The interval is added even if the key then has no effect because the field is full.
    Game()->AddTimeIntervalBetweenClick(cKeyPressInterval);
    if (LengthOf(mSelectedField) >= cLongestName)
        return;
    Puzzle::PlaySound(Game()->_TapSound);
    Write(mSelectedField, SelectedCaret(), mSelectedField->_Text + character);
}

void AlphabetsForm::ClearLastChar() {
    Game()->AddTimeIntervalBetweenClick(cKeyPressInterval);
    if (mSelectedField->_Text.empty())
        return;
    Puzzle::PlaySound(Game()->_TapSound);
    RemoveLast(mSelectedField, SelectedCaret());
}

bool AlphabetsForm::IsFirstRight() const {
    // The solution holds both names with a bar between them: "A|B" wants A here and B in GetsTick.
    // Without a bar, both fields are compared with the whole text, since npos takes everything
    // here and npos + 1 is 0 there.
    const std::string& names = Game()->_PuzzleSolutions[0]._DefaultText;
    return Game()->CheckOutputWithSolutions(_InputFieldOne->_Text, names.substr(0, names.find('|')));
}

bool AlphabetsForm::GetsTick() const {
    const std::string& names = Game()->_PuzzleSolutions[0]._DefaultText;
    return Game()->CheckOutputWithSolutions(_InputFieldTwo->_Text, names.substr(names.find('|') + 1));
}

// A right name stays, so the player repeats only the wrong one. The caret is drawn again at the
// end because the selected field may have just been emptied.
void AlphabetsForm::ClearWrong() {
    if (!IsFirstRight())
        _InputFieldOne->SetText("");
    if (!GetsTick())
        _InputFieldTwo->SetText("");
    ShowCaret(SelectedCaret(), mSelectedField->_Text);
}

// ---- The date ----

void NumbersForm::Show() {
    Write(_InputField, _InputFieldCaret, "");
    KeyPadTransition(true);
}

void NumbersForm::AddChar(const std::string& character) {
    Game()->AddTimeIntervalBetweenClick(cKeyPressInterval);
    if (LengthOf(_InputField) >= cLengthOfDate)
        return;
    Puzzle::PlaySound(Game()->_TapSound);
    std::string date = _InputField->_Text + character;
    // The slash comes with the digit before it: "0" and then 2 give "02/", and "02/0" and then 7
    // give "02/07/". The player types eight digits in all.
    Write(_InputField, _InputFieldCaret, date.size() == 2 || date.size() == 5 ? date + "/" : date);
}

void NumbersForm::ClearLastChar() {
    Game()->AddTimeIntervalBetweenClick(cKeyPressInterval);
    if (_InputField->_Text.empty())
        return;
    Puzzle::PlaySound(Game()->_TapSound);
    // A slash goes together with its digit, so "02/" becomes "0". If "02" were left, the next
    // digit would make three characters and no slash would be added.
    if (_InputField->_Text.ends_with('/'))
        RemoveLast(_InputField, _InputFieldCaret);
    RemoveLast(_InputField, _InputFieldCaret);
}

bool NumbersForm::IsRight() const {
    const std::string& dates = Game()->_PuzzleSolutions[1]._DefaultText;
    size_t comma = dates.find(',');
    // Exactly one comma makes a pair of accepted dates. With none, or with more than one, the two
    // fixed dates are used, which are the same day with day and month in either order.
    bool areTwo = comma != std::string::npos && comma == dates.rfind(',');
    std::string one = areTwo ? dates.substr(0, comma) : "02/07/1996", other = areTwo ? dates.substr(comma + 1) : "07/02/1996";
    return Game()->CheckOutputWithSolutions(_InputField->_Text, one) ||
           Game()->CheckOutputWithSolutions(_InputField->_Text, other);
}

// ---- The choices ----

void ChooseForm::SetOptionText(const std::vector<std::string>& options) {
    // The shorter list sets the limit; labels beyond the options keep their text.
    for (size_t i = 0; i < std::min(_OptionsText.size(), options.size()); i++)
        _OptionsText[i]->_Text = options[i];
}

void ChooseForm::ResetForm() {
    Write(_InputField, _InputFieldCaret, "");
    for (const Ref<SpriteRenderer>& option : _OptionRenderers)
        SetPicture(option, ButtonOff);
}

void ChooseForm::AddChar(const std::string& character) {
    // Key 0 is the first option. A character below '0' gives a negative difference, which becomes
    // a huge size_t and fails the range check like a number that is too high.
    size_t option = static_cast<size_t>(character[0] - '0');
    if (option >= _OptionsText.size())
        return;
    Puzzle::PlaySound(Game()->_TapSound);
    // Only the chosen option changes its picture here; ResetForm is what turns the options off.
    SetPicture(EntryOf(_OptionRenderers, option), ButtonOn);
    Write(_InputField, _InputFieldCaret, _OptionsText[option]->_Text);
    Game()->CheckForOutput();
}

bool ChooseForm::IsRight() const {
    // _ContentType counts from 1 and the solutions from 0, so type 3 reads entry 2. It must not be
    // 0.
    return Game()->CheckOutputWithSolutions(_InputField->_Text,
                                            Game()->_PuzzleSolutions[Game()->_ContentType - 1].GetLocalized());
}

} // namespace com::quarrow::ozc::micronesiafillingapplicationformpuzzle
