/*
 * Asks riddles in random order and writes a line on the paper for each one solved. SetUp spawns
 * the places and answers once; LayOut and RandomizeClue then only refill them. A tap goes from
 * ClueAnswer to ValidateAnswer, which schedules RevealNextClueDelay for a right answer, or
 * ResetDelay once the wrong ones reach the limit. mClueIndex picks the riddle for all of this, and
 * mSolvedClues keeps solved ones from returning.
 */
#include "Deciphering.h"

namespace com::quarrow::kh2::DecipherPuzzle {

DATA_ASSET(DecipherClueData)
COMPONENT(PaperClue)
COMPONENT(ClueAnswer)
COMPONENT(DecipherPuzzleManager)

constexpr int cRiddles = 6;
constexpr float cTypingSeconds = 3.5f;

// ---- The paper and the answers ----

void PaperClue::InitPaperClue(const DecipherClueInfo& clue) {
    Owner()->SetActive(true);
    Owner()->SetLocalPosition(clue.cluePosn);
    SetText(romanNumeral, clue.romanNumeral);
    paperClueText->_Text.clear();
    paperClueText->_VisibleCharacters = -1;
    SetShown(paperClueText, false);
}

void ClueAnswer::InitClueAnswer(const DecipherClueInfo& clue) {
    mIsChosen = false;
    SetShown(correctAnswer, false);
    SetShown(wrongAnswer, false);
    answerText->_Text = clue.riddleAnswerChoices[answerIndex].GetLocalized();
}

void ClueAnswer::SetAnswerStatus(bool isRight) {
    SetShown(correctAnswer, isRight);
    SetShown(wrongAnswer, !isRight);
}

void ClueAnswer::OnPointerClick(PointerEvent&) {
    // The input check comes first, so a refused tap doesn't use up the answer. A second tap on the
    // same wrong answer isn't counted again.
    if (Game()->TakesInput() && !std::exchange(mIsChosen, true))
        Game()->ValidateAnswer(this);
}

// ---- The game ----

bool DecipherPuzzleManager::SetUp() {
    const std::vector<DecipherClueInfo>& clues = clueDict->clueData;
    if (std::ssize(clues) < cRiddles || movesToSolve < 1 || movesToSolve > cRiddles)
        return WrongData("clueDict needs {} riddles, and movesToSolve is one to {}", cRiddles, cRiddles);
    // The first riddle sets how many answers are spawned, so the others have to offer the same
    // number.
    size_t choices = clues[0].riddleAnswerChoices.size();
    if (clueAnswerPosns.size() < choices)
        return WrongData("clueAnswerPosns has no place for some of the {} choices", choices);
    for (const DecipherClueInfo& clue : clues | std::views::take(cRiddles))
        if (clue.riddleAnswerChoices.size() != choices || !AreIndexes({clue.clueAnswerIndex}, choices))
            return WrongData("riddle {} needs {} choices like the first, and one of them right", clue.romanNumeral, choices);
    // Every clue gets a place, even beyond the six that are asked, so mPlaces and clueData share
    // their indexes.
    for (const DecipherClueInfo& clue : clues)
        mPlaces.push_back(Spawn(paperCluePrefab, puzzleTransform, clue.cluePosn));
    for (size_t i = 0; i < choices; i++) {
        mAnswers.push_back(Spawn(clueAnswerPrefab, puzzleTransform, clueAnswerPosns[i]));
        mAnswers.back()->answerIndex = static_cast<int>(i);
    }
    return true;
}

void DecipherPuzzleManager::LayOut() {
    mSolvedClues.clear();
    InitPaperClues();
    RandomizeClue();
}

void DecipherPuzzleManager::InitPaperClues() {
    for (size_t i = 0; i < mPlaces.size(); i++)
        mPlaces[i]->InitPaperClue(clueDict->clueData[i]);
}

void DecipherPuzzleManager::RandomizeClue() {
    std::vector<int> left;
    // Leaves out the riddle just shown, even after a reset has emptied mSolvedClues. The list
    // can't run empty: after five solved riddles one is left, and the sixth ends the game before
    // another pick.
    for (int i = 0; i < cRiddles; i++)
        if (i != mClueIndex && !mSolvedClues.contains(i))
            left.push_back(i);
    mClueIndex = Random::Pick(left);
    mWrongMoves = 0;
    SetText(currentClueRomanNumeral, Riddle().romanNumeral);
    decipherRender->_Sprite = Riddle().riddleSprite;
    InitClueAnswers();
}

void DecipherPuzzleManager::InitClueAnswers() {
    for (const Ref<ClueAnswer>& answer : mAnswers)
        answer->InitClueAnswer(Riddle());
}

void DecipherPuzzleManager::UpdateLocaleTexts() {
    for (const Ref<ClueAnswer>& answer : mAnswers)
        answer->answerText->_Text = Riddle().riddleAnswerChoices[answer->answerIndex].GetLocalized();
    // A clue is in mSolvedClues before its line is typed, so a line still being typed changes its
    // language too.
    for (int clue : mSolvedClues)
        mPlaces[clue]->paperClueText->_Text = clueDict->clueData[clue].paperClueText.GetLocalized();
}

void DecipherPuzzleManager::ValidateAnswer(Ref<ClueAnswer> answer) {
    bool isRight = answer->answerIndex == RightAnswer();
    answer->SetAnswerStatus(isRight);
    PlaySound(isRight ? correctAnswer : wrongAnswer);
    if (isRight)
        Schedule(RevealNextClueDelay());
    else if (++mWrongMoves >= incorrectMoveLimit)
        Schedule(ResetDelay());
}

Routine DecipherPuzzleManager::RevealNextClueDelay() {
    Lock busy = Busy(), dead = DeadButtons(), noInput = SceneInputOff();
    // Has to happen before the count below and before RandomizeClue, which both rely on it.
    mSolvedClues.insert(mClueIndex);
    co_await TypePaperClueText();
    if (std::ssize(mSolvedClues) == movesToSolve) {
        HidePaperAndSolvedClues();
        Completed();
        co_return;
    }
    co_await Seconds(1);
    RandomizeClue();
}

Routine DecipherPuzzleManager::TypePaperClueText() {
    Ref<Label> line = mPlaces[mClueIndex]->paperClueText;
    auto type = [line](float part) {
        // Shows one character more than the part reached: halfway through 40 characters it is 21.
        // At the end, -1 shows them all.
        line->_VisibleCharacters = part < 1 ? static_cast<int>(part * line->Layout().characterCount) + 1 : -1;
    };
    line->_Text = Riddle().paperClueText.GetLocalized();
    // Cuts the text to its first character before it is revealed; InitPaperClue left the label at
    // -1, which would show the whole line for a moment.
    type(0);
    mPlaces[mClueIndex]->RevealClueText();
    PlaySound(revealClue);
    co_await Play(NumberTo(0, 1, cTypingSeconds, type, {.ease = Ease::Linear}));
}

Routine DecipherPuzzleManager::ResetDelay() {
    Lock busy = Busy(), dead = DeadButtons();
    co_await Seconds(1);
    Restart();
}

void DecipherPuzzleManager::HidePaperAndSolvedClues() {
    SetShown(paperBG, false);
    ShowAll(mPlaces, false);
}

void DecipherPuzzleManager::ShowSolved() {
    // Uses the riddle picked last, so LayOut has to come first: mClueIndex is -1 until then.
    mAnswers[RightAnswer()]->SetAnswerStatus(true);
    HidePaperAndSolvedClues();
}

} // namespace com::quarrow::kh2::DecipherPuzzle
