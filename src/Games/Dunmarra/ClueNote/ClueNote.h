#pragma once
// A note with blanks, and scraps of paper with the words that are missing. The player drags each scrap to its blank: a right one
// goes up in smoke, and its word appears in the note; a wrong one goes back and glows. Solved when no blank is left.
// The note is written in several languages, and the blanks move to where their words stand. The board may give the id; else it is
// "DQ_CH6_SC2_PZ4_Clue_Note_Puzzle"
#include "Engine/Colliders/Query.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::DQ::DQ_CH6_SC2_PZ4_Clue_Note_Puzzle {

class ClueNotePuzzleManager;

struct LocalizationPositionData {
    std::string FIELD(ID); // the code of the language, such as "de"
    std::vector<Vec2> FIELD(SlotPosition);
};

struct LocalizationTextData {
    std::string FIELD(ID);
    Ref<Object> FIELD(_Text);
};

class ClueNotePuzzleData : public DataAsset {
public:
    float FIELD(DragBorder_Min_x, 0.01f); // margins of the view that a dragged scrap can't enter, as parts of the view's size
    float FIELD(DragBorder_Max_x, 0.01f);
    float FIELD(DragBorder_Min_y, 0.01f);
    float FIELD(DragBorder_Max_y, 0.01f);
    int FIELD(BlockSortingOrder, 10);   // the order of a scrap at rest
    std::vector<Vec2> FIELD(DragScale); // the scale of a scrap that is held, by its Id
    ColliderFilter FIELD(SlotContactFilter);
    float FIELD(IncorrectSequenceTime, 0.5f); // seconds
    std::vector<LocalizationPositionData> FIELD(_LocalizationPositionData);
};

class PieceSlot : public Component {
public:
    int FIELD(Id); // the Id of the scrap that belongs here
    Ref<Label> FIELD(_Text);
    float FIELD(MaxAcceptableDistance, 0.5f); // units, from middle to middle

    bool m_IsActive = false; // filled
};

class PuzzlePiece : public Piece<ClueNotePuzzleManager>, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    int FIELD(Id); // the Id of its word
    Ref<SpriteRenderer> REQUIRED(_SpriteRenderer);
    Ref<Collider> REQUIRED(_Collider); // the part of the scrap that has to lie on the blank
    Ref<Object> FIELD(GlowImage);      // the warning
    Ref<Object> REQUIRED(InitialPosition);

    void LayOut();
    void GoHome();
    TweenTicket FadeOut(float seconds);

private:
    void OnPointerDown(PointerEvent&) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void SetOrder(int order);
    std::vector<Ref<Drawable>> Pictures() const { return _SpriteRenderer->Owner()->GetAllBelow<Drawable>(true); }

    Vec2 mOriginalScale;
    bool mIsHeld = false;
};

class ClueNotePuzzleManager : public Puzzle {
public:
    std::vector<Ref<PuzzlePiece>> REQUIRED(_PuzzlePieces);
    std::vector<Ref<PieceSlot>> REQUIRED(_PieceSlots);
    Ref<ClueNotePuzzleData> REQUIRED(_ClueNotePuzzleData);
    Ref<Object> REQUIRED(MinBound); // the corners of the area in which a scrap can be dragged
    Ref<Object> REQUIRED(MaxBound);
    Ref<Object> FIELD(SmokePartical);
    Ref<Object> FIELD(ParagraphParent);                  // the parent of the notes in all languages
    std::vector<Ref<Object>> FIELD(SlotDefaultPosition); // by the blanks' Id, for languages without positions of their own
    std::vector<LocalizationTextData> FIELD(_LocalizationTextData);
    Ref<Object> FIELD(_DefaultText); // the note for those languages
    Ref<SoundClip> FIELD(_WrongSelectionSound);
    Ref<SoundClip> FIELD(_CorrectSelectionSound);
    Ref<SoundClip> FIELD(_IconPickSound);
    Ref<SoundClip> FIELD(_IconDropSound);

    ClueNotePuzzleManager();

    Box DragArea() const; // the area on the board
    void Drop(Ref<PuzzlePiece> piece);

    int m_BlockSortingOrder = 0; // the order for the scrap that is picked up next

private:
    void LayOut() override;
    void ShowTexts() override { SetupTextForLocalization(); }
    void ShowSolved() override;
    void Solved() override;
    void Closed() override { SetShown(SmokePartical, false); }

    void SetupTextForLocalization();
    void ShowNote(const Ref<Object>& text);
    Routine PlayCorrectSequence(Ref<PuzzlePiece> piece, Ref<PieceSlot> slot);
    Routine PlayIncorrectSequence(Ref<PuzzlePiece> piece);
    void CheckForCompletion();
};

} // namespace com::quarrow::DQ::DQ_CH6_SC2_PZ4_Clue_Note_Puzzle
