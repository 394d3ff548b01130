#pragma once
// A friend makes five statements about herself, and the player answers each with True or False. A right answer opens her arms a
// step; a wrong one ends the attempt, and the next has new statements. Solved with five right answers in a row.
// "DQ_CH3_SC2_PZ10_Truth_MiniGame"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::dq::truthMiniGame {

class TruthMiniQuestionManager;

struct Question {
    int FIELD(questionId);                                                     // no attempt has one twice
    std::string FIELD(Questiontext), FIELD(correctdialog), FIELD(wrongdialog); // used for ids that the table lacks
    std::string FIELD(briefText); // stands under the very first statement, in every language
    bool FIELD(State);            // the right answer
    int FIELD(questionlocalizationid), FIELD(correctdialoglocalizationid), FIELD(wrongdialoglocalizationid);
};

class MiniGameButton : public Piece<TruthMiniQuestionManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(idleButton);
    bool FIELD(buttonState); // the answer that it gives

private:
    void OnPointerClick(PointerEvent&) override;
};

class TruthMiniQuestionManager : public Puzzle {
public:
    std::vector<Question> FIELD(Questions);
    Ref<Label> REQUIRED(M_QuestionText), REQUIRED(losewintext), REQUIRED(attemptsremainign);
    Ref<Label> REQUIRED(M_BriefText); // also shows her opening line and her replies
    Ref<Object> FIELD(tryAgainText), REQUIRED(questionDisplaybox), REQUIRED(dialogbox);
    Ref<SpriteRenderer> REQUIRED(questionboxglowsprite), REQUIRED(girlstate);
    Ref<Sprite> FIELD(corrctglow), FIELD(wrongglow), FIELD(girlangrywin), FIELD(girlangrylose);
    std::vector<Ref<Object>> FIELD(handstate); // two during play, then those of the solved game
    Ref<Object> REQUIRED(M_RightArm), REQUIRED(M_LeftArm);
    float FIELD(ArmAngelMovement); // degrees for one answer
    float FIELD(armMovementTime);  // seconds
    Color FIELD(wintxtcolor), FIELD(losetextcolor);
    Ref<SoundClip> FIELD(buttonclick), FIELD(handsmoving), FIELD(chanceleft), FIELD(gameover), FIELD(solvedstate);

    TruthMiniQuestionManager();
    void ResetGame() override;

    void OnClickDialogBox();
    void OnClickRetry() { ResetGame(); }
    bool IsAsking() const { return TakesInput() && mStep == Step::Question; }
    Routine Answer(bool answer);

private:
    enum class Step { Silence, OpeningLine, Question, RightReply, WrongReply, Lost };

    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void Solved() override;

    void BeginAttempt();
    void ShuffleQuestions();
    void Ask();
    Routine MoveArms(bool right);

    void GoTo(Step step);
    void ShowVerdict(bool shown); // shows the verdict with the banner, in place of the statement
    std::string Line() const;

    Step mStep = Step::Silence;
    std::vector<Question> mQuestionsLeft; // the questions of this attempt that are still to be answered, the next one last
    Question mCurrentQuestion;
    bool mShowsBriefText = false;
    float mInitialRightAngle = 0, mInitialLeftAngle = 0, mCurrentRightAngle = 0, mCurrentLeftAngle = 0;

    bool Truth() const { return mCurrentQuestion.State; }
    SHOWN(Truth);
};

} // namespace com::quarrow::dq::truthMiniGame
