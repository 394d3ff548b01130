#pragma once
// A keypad with a display of six boxes, and a note that grows when it is tapped and tells the code. Six wrong digits, or enter
// before the sixth, are shown as wrong and cleared. Solved by the sixth right digit.
// The Tavrenne tutorial comes twice: first only the note answers; then the keys do, and it points at the skip after a while.
// "KH2_CH1_SC1_PZ1_Door_Code_Puzzle"
#include "Flow/Block.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/HelpTimer.h"
#include "Games/Mechanics/TypedCode.h"

namespace com::quarrow::kh2::KH2_CH1_SC1_PZ1_Stage_Door_Code_Puzzle {

class Stage_Door_Code_Manager;

class StageDoorButtonScript : public Piece<Stage_Door_Code_Manager>, public PointerDownHandler {
public:
    int FIELD(ButtonID); // a digit, 10 for backspace, 11 for enter

private:
    void OnPointerDown(PointerEvent&) override;
};

class Note : public Piece<Stage_Door_Code_Manager>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(NoteClickClip);

    Routine Grow();
    Routine Shrink();

    bool IsNoteOpen = false, IsInteractable = true;

private:
    void Enabled() override { IsInteractable = true; }
    void OnPointerDown(PointerEvent&) override;
    TweenTicket Move(Vec2 place, float angle, float scale);
    void SetOrder(int order);
    void SetArea(Vec2 size);
};

class Stage_Door_Code_Manager : public Puzzle {
public:
    Ref<SoundClip> FIELD(KeyPressClip);
    Ref<SoundClip> FIELD(ErrorClip);
    std::vector<Ref<Object>> FIELD(Feedback);      // by key: its pressed look
    std::vector<Ref<Sprite>> FIELD(Digits);        // by digit
    std::vector<Ref<Sprite>> FIELD(CorrectDigits); // by box
    std::vector<Ref<Sprite>> FIELD(WrongDigits);   // by digit
    std::vector<Ref<SpriteRenderer>> REQUIRED(TextBoxes);
    Ref<Note> FIELD(_note);
    Ref<Flow::Block> FIELD(ClueNoteDialogBlock); // runs whenever the note has opened

    Stage_Door_Code_Manager();

    void PressKey(int key);
    void TapNote();

private:
    enum class Visit { Unguided, ForTheNote, ForTheCode };

    bool SetUp() override;
    void LayOut() override { mEntry.Clear(); }
    void Ready() override;
    void Paused(bool paused) override;
    void ShowSolved() override;
    void Solved() override;
    void Closed() override;
    void Frame() override;

    void ShowEntry(TypedCode::Look look);
    void CloseCluePopup();
    Routine OpenNote();
    Routine CloseNote();
    Routine CloseNoteAndComplete();
    void ResetSkipTutorialTimer();
    void DiablePointerAndMessage();

    bool IsNoteOpen() const { return _note && _note->IsNoteOpen; }

    TypedCode mEntry;
    Lock mNoClose; // held while the note is open
    Visit mVisit = Visit::Unguided;
    HelpTimer mTimer;
    bool mIsSkipShown = false;
};

} // namespace com::quarrow::kh2::KH2_CH1_SC1_PZ1_Stage_Door_Code_Puzzle
