#pragma once
// A sheet with six numbered places, and a slate that shows one riddle at a time. The player taps one of the answers: a right one
// types the riddle's line onto the sheet, and two wrong ones in one riddle empty the whole sheet. Solved with six lines.
// "KH2_CH4_SC2_PZ4_Deciphering_Puzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::DecipherPuzzle {

class DecipherPuzzleManager;

struct DecipherClueInfo {
    std::string FIELD(romanNumeral);
    LocaleString FIELD(paperClueText); // what a right answer writes on the paper
    Vec2 FIELD(cluePosn);              // the place of this text on the paper
    Ref<Sprite> FIELD(riddleSprite);
    int FIELD(clueAnswerIndex); // the right choice
    std::vector<LocaleString> FIELD(riddleAnswerChoices);
};

class DecipherClueData : public DataAsset {
public:
    std::vector<DecipherClueInfo> FIELD(clueData); // the first six are asked
};

class PaperClue : public Component {
public:
    Ref<Label> FIELD(romanNumeral);
    Ref<Label> REQUIRED(paperClueText);

    void InitPaperClue(const DecipherClueInfo& clue);
    void RevealClueText() { SetShown(paperClueText, true); }
};

class ClueAnswer : public Piece<DecipherPuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> FIELD(correctAnswer); // the marks
    Ref<Object> FIELD(wrongAnswer);
    Ref<Label> REQUIRED(answerText);
    int FIELD(answerIndex);

    void InitClueAnswer(const DecipherClueInfo& clue);
    void SetAnswerStatus(bool isRight);

private:
    void OnPointerClick(PointerEvent&) override;

    bool mIsChosen = false;
};

class DecipherPuzzleManager : public Puzzle {
public:
    Ref<PaperClue> REQUIRED(paperCluePrefab);
    Ref<DecipherClueData> REQUIRED(clueDict);
    Ref<Label> FIELD(currentClueRomanNumeral);
    Ref<SpriteRenderer> REQUIRED(decipherRender); // the riddle
    Ref<ClueAnswer> REQUIRED(clueAnswerPrefab);
    std::vector<Vec2> FIELD(clueAnswerPosns);
    Ref<Object> FIELD(paperBG);
    Ref<SoundClip> FIELD(correctAnswer);
    Ref<SoundClip> FIELD(wrongAnswer);
    Ref<SoundClip> FIELD(revealClue);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the places and the answers
    int FIELD(movesToSolve, 6);
    int FIELD(incorrectMoveLimit, 2); // the limit for each riddle

    DecipherPuzzleManager() : Puzzle({.id = "KH2_CH4_SC2_PZ4_Deciphering_Puzzle", .completion = cButtonsBackLast}) {}

    void ValidateAnswer(Ref<ClueAnswer> answer);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override { UpdateLocaleTexts(); }
    void ShowSolved() override;

    void InitPaperClues();
    void RandomizeClue();
    void InitClueAnswers();
    void UpdateLocaleTexts();
    void HidePaperAndSolvedClues();

    Routine RevealNextClueDelay();
    Routine TypePaperClueText();
    Routine ResetDelay();

    const DecipherClueInfo& Riddle() const { return clueDict->clueData[mClueIndex]; }
    int RightAnswer() const { return Riddle().clueAnswerIndex; }

    std::vector<Ref<PaperClue>> mPlaces; // by clue
    std::vector<Ref<ClueAnswer>> mAnswers;
    std::set<int> mSolvedClues;
    int mClueIndex = -1; // the riddle that is shown; a new start doesn't begin with it
    int mWrongMoves = 0; // in this riddle
    SHOWN(mClueIndex);
    SHOWN(RightAnswer);
};

} // namespace com::quarrow::kh2::DecipherPuzzle
