#pragma once
#include "Engine/UI/InputField.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::ozc::micronesiafillingapplicationformpuzzle {

class MicronesiaFillingApplicationFormManager;

// The whole form, still empty. A tap begins with its first page.
class BaseForm : public Piece<MicronesiaFillingApplicationFormManager> {
public:
    Ref<Object> FIELD(submitButton);
    Ref<InputField> FIELD(fullName_First);
    Ref<InputField> FIELD(fullName_Last);
    Ref<InputField> FIELD(dOB);
    Ref<InputField> FIELD(profession);
    Ref<InputField> FIELD(bloodGroup);
    Ref<InputField> FIELD(favoriteFood);

    void Show(bool isCorrect);
    void OnBaseFormClicked();
};

// A page of the form. It keeps what is entered, and knows what is right.
class DetailsForm : public Piece<MicronesiaFillingApplicationFormManager> {
public:
    Ref<Label> FIELD(header);
    Ref<SpriteRenderer> FIELD(_Status);     // the verdict
    Ref<Object> FIELD(keyPad);              // slides in from below
    float FIELD(_CaretBlinkDuration, 0.5f); // seconds

    virtual void Show() = 0; // shows it from its start
    virtual void AddChar(const std::string& character) = 0;
    virtual void ClearLastChar() {}
    virtual bool IsRight() const = 0;
    virtual bool GetsTick() const { return IsRight(); } // whether its verdict is a tick, and not a cross
    virtual void ClearWrong() = 0;
    virtual Ref<SpriteRenderer> Status() const { return _Status; }

    void KeyPadTransition(bool isShowing);
    void UpdateLocalizedText(const std::string& heading);

protected:
    virtual float PauseAfterSlide() const { return 0; }
    void Write(const Ref<InputField>& field, const Ref<Label>& caret, const std::string& text);
    void RemoveLast(const Ref<InputField>& field, const Ref<Label>& caret);
    void ShowCaret(const Ref<Label>& caret, const std::string& text);
    static size_t LengthOf(const Ref<InputField>& field) { return PlainText(field->_Text).characters.size(); }
};

// The first name, which is given, and the last name.
class AlphabetsForm : public DetailsForm {
public:
    Ref<SpriteRenderer> FIELD(_StatusTwo); // the status of the last name
    Ref<InputField> REQUIRED(_InputFieldOne);
    Ref<InputField> REQUIRED(_InputFieldTwo);
    Ref<Label> FIELD(_InputFieldOneTextCaret);
    Ref<Label> FIELD(_InputFieldTwoTextCaret);
    Ref<Object> FIELD(caseOneField); // another layout, with a single field
    Ref<Object> FIELD(caseTwoField); // the one with these two

    void OnClickedIF(Ref<InputField> field); // the keys write into this one

private:
    void Show() override;
    void AddChar(const std::string& character) override;
    void ClearLastChar() override;
    bool IsRight() const override { return IsFirstRight() && GetsTick(); }
    bool GetsTick() const override; // only the last name's verdict is shown
    void ClearWrong() override;
    Ref<SpriteRenderer> Status() const override { return _StatusTwo; }

    void Select(const Ref<InputField>& field);
    bool IsFirstRight() const;
    const Ref<Label>& SelectedCaret() const {
        return mSelectedField == _InputFieldOne ? _InputFieldOneTextCaret : _InputFieldTwoTextCaret;
    }

    Ref<InputField> mSelectedField;
};

// A date, whose slashes come by themselves.
class NumbersForm : public DetailsForm {
public:
    Ref<InputField> REQUIRED(_InputField);
    Ref<Label> FIELD(_InputFieldCaret);

    void OnClickedIF(Ref<InputField> field) { ShowCaret(_InputFieldCaret, field->_Text); }

private:
    void Show() override;
    void AddChar(const std::string& character) override;
    void ClearLastChar() override;
    bool IsRight() const override;
    void ClearWrong() override { Write(_InputField, _InputFieldCaret, ""); }
    float PauseAfterSlide() const override { return 1; }
};

// One of four options. A tap on it is an answer.
class ChooseForm : public DetailsForm {
public:
    Ref<InputField> REQUIRED(_InputField);
    Ref<Label> FIELD(_InputFieldCaret);
    Ref<Sprite> FIELD(ButtonOn);
    Ref<Sprite> FIELD(ButtonOff);
    std::vector<Ref<SpriteRenderer>> FIELD(_OptionRenderers);
    std::vector<Ref<Label>> REQUIRED(_OptionsText);

    void SetOptionText(const std::vector<std::string>& options);
    void ResetForm();
    void OnClickedIF(Ref<InputField> field) { ShowCaret(_InputFieldCaret, field->_Text); }

private:
    void Show() override { ResetForm(); }
    void AddChar(const std::string& character) override;
    bool IsRight() const override;
    void ClearWrong() override { ResetForm(); }
};

} // namespace com::quarrow::ozc::micronesiafillingapplicationformpuzzle
