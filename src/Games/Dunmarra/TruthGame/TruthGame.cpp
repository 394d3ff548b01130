/*
 * Runs a quiz as a small state machine: GoTo sets the step, which decides whether the dialog box
 * is shown and what the labels say. A click on an answer button schedules Answer, which takes the
 * question off the list, moves the arms and then shows the verdict. A click on the dialog box
 * leads on from there, to the next question, the win or the lost state. Each attempt draws its
 * questions up front and asks them from the back of the list, so an empty list after a right reply
 * means the win.
 */
#include "TruthGame.h"

#include "App/Localization/LocaleString.h"

namespace com::quarrow::dq::truthMiniGame {

COMPONENT(MiniGameButton)
COMPONENT(TruthMiniQuestionManager, OnClickDialogBox, OnClickRetry)

static constexpr size_t cStatements = 5;
static constexpr float cRightArmLimit = -30, cLeftArmLimit = 36; // degrees

static std::string Text(int id, const std::string& fallback) { return LocaleString{id, fallback}.GetLocalized(); }

void MiniGameButton::OnPointerClick(PointerEvent&) {
    if (!Game()->IsAsking())
        return;
    Game()->PlaySound(Game()->buttonclick);
    Play(Sequence().Append(FadeTo(idleButton, 0.5f, 0.5f)).Append(FadeTo(idleButton, 1, 0.5f)));
    Schedule(Game()->Answer(buttonState));
}

TruthMiniQuestionManager::TruthMiniQuestionManager()
    : Puzzle({.id = "DQ_CH3_SC2_PZ10_Truth_MiniGame",
              .completion = cButtonsBackFirst,
              .hides = Buttons::Both,
              .resetsToStart = false, // she doesn't say her opening line again
              .pausesUnder = cAnyCover}) {}

bool TruthMiniQuestionManager::SetUp() {
    // The limits in MoveArms are signed, so an angle is taken as the shortest turn from 0: 330
    // degrees counts as -30.
    mInitialRightAngle = ShortestTurn(0, M_RightArm->LocalAngle());
    mInitialLeftAngle = ShortestTurn(0, M_LeftArm->LocalAngle());
    std::set<int> ids;
    for (const Question& question : Questions)
        ids.insert(question.questionId);
    // Counts different ids, not entries, since ShuffleQuestions drops every entry with a drawn id.
    // With fewer than five, its pool would run empty before the loop ends.
    return ids.size() >= cStatements || WrongData("Questions has {} different ids, and needs {}", ids.size(), cStatements);
}

void TruthMiniQuestionManager::LayOut() {
    BeginAttempt();
    // Until then the step is Silence, in which neither the answer buttons nor the dialog box
    // react.
    After(0.5, [this] { GoTo(Step::OpeningLine); });
}

void TruthMiniQuestionManager::ResetGame() {
    if (!BeginReset())
        return;
    RestoreLook();
    girlstate->_Sprite = girlangrywin;
    ShowVerdict(false);
    SetShown(tryAgainText, false);
    BeginAttempt();
    // BeginAttempt has set the step to Silence, so Ask leaves the brief text out.
    Ask();
}

void TruthMiniQuestionManager::Solved() {
    // Emptied before GoTo, which writes the number of questions left to its label.
    mQuestionsLeft.clear();
    GoTo(Step::Silence);
    ShowVerdict(false);
    SetShown(tryAgainText, false);
    questionDisplaybox->SetActive(false);
    girlstate->_Sprite = girlangrywin;
    for (const Ref<MiniGameButton>& button : Owner()->GetAllBelow<MiniGameButton>(true))
        button->idleButton->_Color.a = 1;
    M_RightArm->SetLocalAngle(0);
    M_LeftArm->SetLocalAngle(0);
    for (int i = 0; const Ref<Object>& hand : handstate)
        SetShown(hand, i++ >= 2);
}

// ---- The game ----

void TruthMiniQuestionManager::BeginAttempt() {
    mCurrentRightAngle = mInitialRightAngle;
    mCurrentLeftAngle = mInitialLeftAngle;
    mStep = Step::Silence;
    ShuffleQuestions();
}

void TruthMiniQuestionManager::ShuffleQuestions() {
    mQuestionsLeft.clear();
    // Draws from a copy, so that Questions stays whole for the next attempt.
    for (std::vector<Question> left = Questions; mQuestionsLeft.size() < cStatements;) {
        // Refers to the element in mQuestionsLeft, which doesn't grow again before the next round.
        // A reference into the pool would not survive the erasing below.
        const Question& drawn = mQuestionsLeft.emplace_back(Random::Pick(left));
        std::erase_if(left, [&](const Question& question) { return question.questionId == drawn.questionId; });
    }
}

void TruthMiniQuestionManager::Ask() {
    // Only copied: the question stays in the list, and in the count on show, until Answer removes
    // it.
    mCurrentQuestion = mQuestionsLeft.back();
    // Has to be read before GoTo overwrites the step.
    mShowsBriefText = mStep == Step::OpeningLine;
    GoTo(Step::Question);
}

Routine TruthMiniQuestionManager::Answer(bool answer) {
    Lock busy = Busy();
    bool right = answer == mCurrentQuestion.State;
    mQuestionsLeft.pop_back();
    // The step is still Question, so the statement stays and just the count goes down. The reply
    // waits for GoTo, after the arms have moved.
    ShowTexts();
    co_await MoveArms(right);
    questionboxglowsprite->_Sprite = right ? corrctglow : wrongglow;
    girlstate->_Sprite = right ? girlangrywin : girlangrylose;
    losewintext->_Color = right ? wintxtcolor : losetextcolor;
    PlaySound(chanceleft);
    ShowVerdict(true);
    GoTo(right ? Step::RightReply : Step::WrongReply);
}

Routine TruthMiniQuestionManager::MoveArms(bool right) {
    float step = right ? ArmAngelMovement : -ArmAngelMovement;
    // A right answer moves an arm only if it stays short of its limit. With steps of 10 from 0,
    // the right arm goes to -10 and -20 and stops, as -30 is not above -30; the left one goes to
    // 10, 20 and 30, as 40 is past 36. A wrong answer moves an arm back only while it is on the
    // open side of 0. The arms are judged separately, so one can move while the other rests.
    bool rightMoves = right ? mCurrentRightAngle - step > cRightArmLimit : mCurrentRightAngle < 0;
    bool leftMoves = right ? mCurrentLeftAngle + step < cLeftArmLimit : mCurrentLeftAngle > 0;
    if (right ? rightMoves : leftMoves)
        PlaySound(handsmoving);
    mCurrentRightAngle -= rightMoves ? step : 0;
    mCurrentLeftAngle += leftMoves ? step : 0;
    // Not awaited: both arms take the same time, so waiting for the right one covers both.
    Play(LocalTurnTo(M_LeftArm, mCurrentLeftAngle, armMovementTime));
    co_await Play(LocalTurnTo(M_RightArm, mCurrentRightAngle, armMovementTime));
}

void TruthMiniQuestionManager::OnClickDialogBox() {
    if (!TakesInput())
        return;
    if (mStep == Step::WrongReply) {
        PlaySound(gameover);
        SetShown(losewintext, false);
        SetShown(tryAgainText, true);
        // Hides the dialog box, and no branch here leads out of this step; ResetGame does.
        GoTo(Step::Lost);
    } else if (mStep == Step::RightReply && mQuestionsLeft.empty()) {
        PlaySound(solvedstate);
        Completed();
    } else if (mStep == Step::RightReply) {
        ShowVerdict(false);
        Ask();
    } else if (mStep == Step::OpeningLine)
        Ask();
}

// ---- Looks ----

void TruthMiniQuestionManager::GoTo(Step step) {
    mStep = step;
    dialogbox->SetActive(step == Step::OpeningLine || step == Step::RightReply || step == Step::WrongReply);
    ShowTexts();
}

void TruthMiniQuestionManager::ShowVerdict(bool shown) {
    questionDisplaybox->SetActive(!shown);
    SetShown(questionboxglowsprite, shown);
    SetShown(losewintext, shown);
}

// Derives the texts from the state alone, so it can run again in the middle of a step, as it does
// in Answer.
void TruthMiniQuestionManager::ShowTexts() {
    M_QuestionText->_Text =
        mStep == Step::Question ? Text(mCurrentQuestion.questionlocalizationid, mCurrentQuestion.Questiontext) : "";
    M_BriefText->_Text = Line();
    losewintext->_Text = mStep == Step::RightReply   ? Text(13059, "You Win!")
                         : mStep == Step::WrongReply ? Text(13060, "You Lose!")
                                                     : "";
    attemptsremainign->_Text = std::to_string(mQuestionsLeft.size());
}

std::string TruthMiniQuestionManager::Line() const {
    switch (mStep) {
    case Step::OpeningLine: return Text(13028, "We may be friends, but how well do you know me?");
    case Step::Question: return mShowsBriefText ? mCurrentQuestion.briefText : "";
    case Step::RightReply: return Text(mCurrentQuestion.correctdialoglocalizationid, mCurrentQuestion.correctdialog);
    case Step::WrongReply: return Text(mCurrentQuestion.wrongdialoglocalizationid, mCurrentQuestion.wrongdialog);
    default: return "";
    }
}

} // namespace com::quarrow::dq::truthMiniGame
