#pragma once
// A spirit board. A symbol shows the letters of its word, and they light up one after another, in any order. The player
// taps the letters on the board in that order, and for each the planchette glides there and back. A wrong answer is
// followed by another order. Solved after the last symbol.
// The board gives the id.
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Recall.h"

namespace com::Quarrow::DQ::OuijaBoardPuzzle {

enum class PuzzleState { INIT, RESET, LEVEL_RESET, SKIP, COMPLETED };
enum class AlphabetState { NONE, SELECTED, CORRECT, WRONG };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
};

class Alphabet : public Piece<PuzzleStateController>, public PointerClickHandler {
public:
    int FIELD(m_Index); // A is 0
    Ref<Sprite> FIELD(m_NormalSprite), FIELD(m_SelectedSprite), FIELD(m_CorrectFeedbackSprite), FIELD(m_WrongFeedbackSprite);
    Event<Ref<Alphabet>> FIELD(onSelect); // a tap that counts, for Board.OnAlphabetSelected

    void UpdateState(AlphabetState state);

private:
    void OnPointerClick(PointerEvent&) override;
};

class PatternSymbol : public Component {
public:
    std::string FIELD(m_Text); // capitals, one for each label
    std::vector<Ref<Label>> REQUIRED(m_Labels);
    Color FIELD(m_NormalColor, {1, 1, 1, 1});
    Color FIELD(m_HiglightColor, {0, 1, 0, 1});
    float FIELD(m_BlinkDuration, 1); // seconds
    Ref<SoundClip> FIELD(m_BlinkSound);

    std::vector<int> Shuffle(); // the letters in the order in which HighLight shows them
    Sequence HighLight();

private:
    std::vector<int> mIndices; // the indexes of the labels, in that order
};

class Board : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Alphabet>> FIELD(m_Alphabets);
    std::vector<Ref<Alphabet>> FIELD(m_CorrectAlphabets); // that a skip shows as correct
    Ref<Object> REQUIRED(m_Planchette);
    float FIELD(m_MoveDuration, 1);                             // seconds of the planchette's way, there or back
    float FIELD(m_FeedbackDuration, 1);                         // seconds
    std::vector<Ref<PatternSymbol>> REQUIRED(m_PatternSymbols); // a level each
    Ref<SoundClip> FIELD(m_AlphabetSelectSound), FIELD(m_CorrectFeedback), FIELD(m_WrongFeedback);
    Ref<SoundClip> FIELD(m_PlanchetteMovingSound), FIELD(m_PlanchetteReturnSound);

    void OnAlphabetSelected(Ref<Alphabet> letter) { Schedule(Point(letter)); }
    int WantedLetter() const { return mPattern.Next(); }
    SHOWN(WantedLetter);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetBoard(bool initialize);
    Routine ShowPattern();
    Routine Point(Ref<Alphabet> letter);
    Routine GlideTo(Vec2 place, Ref<SoundClip> sound);
    Routine ValidateSolution();
    void Completed(bool skip);
    void ShowLetters(const std::vector<Ref<Alphabet>>& letters, AlphabetState state);

    Recall mPattern;
    std::vector<Ref<Alphabet>> mSelectedLetters;
    Vec2 mPlanchetteStartPosition; // its place on the board
    int mCurrentLevel = 0;
};

} // namespace com::Quarrow::DQ::OuijaBoardPuzzle
