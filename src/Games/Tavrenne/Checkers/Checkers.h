#pragma once
// A game against the computer on a board of cells. The player's shells move one or two columns to the right, the computer's to
// the left. One that lands beside opponents turns them; one that captures nothing leaves a new shell behind. When the side to
// move has no move, more shells win. Solved when the player wins. "KH2_CH3_SC2_PZ6_Checkers_MiniGame"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"
#include "Rules.h"

namespace com::quarrow::chapter3::checkersminigame {

class CheckersMinigameManager;

// A cell.
class GridPiece : public Piece<CheckersMinigameManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(glowRenderer); // shown while the chosen shell may move here

    void ShowPossible(bool possible, float alpha = 1);

    Cell gridPos;

private:
    void OnPointerClick(PointerEvent&) override;
};

// Each cell has one of its own, hidden while nothing lies there.
class Shell : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(spriteRenderer);
    Ref<SpriteRenderer> FIELD(glowrenderer);

    void PressedState(bool pressed); // it lies above all others then
};

enum class PlayerType { Player, AI };

// A side's name and its count of shells.
class Player : public Component {
public:
    PlayerType FIELD(playerType);
    Ref<Label> FIELD(pointDisplay);
    Ref<Label> FIELD(playernametxt);

    void ShowTurn(bool isOn) const;
    void ShowScore(size_t own, size_t other) const;
    GridType Side() const { return playerType == PlayerType::AI ? GridType::ENEMYSHELL : GridType::PLAYERSHELL; }
};

struct TutorialStepDatas {
    LocaleString FIELD(messageString);
    Cell FIELD(gridtopoint);
    Ref<Object> FIELD(popupposition);     // where the message goes
    Ref<Object> FIELD(notgridtopointobj); // what the first step shows, and where the hand is in the last one
};

class CheckersMinigameManager : public Puzzle {
public:
    int FIELD(width, 7), FIELD(height);
    float FIELD(cellgapX), FIELD(cellgapY), FIELD(cellsize); // a cell lies at origin + cellgap * (cellsize + its column or row)
    Ref<Object> REQUIRED(origin);
    Ref<GridPiece> REQUIRED(gridPrefab);
    Ref<Object> REQUIRED(parent);
    Ref<Shell> REQUIRED(shellPrefab);
    Ref<Object> REQUIRED(shellparent);
    Ref<Sprite> FIELD(playerShell), FIELD(enemyShell);
    Ref<Sprite> FIELD(playerShellglow), FIELD(enemyShellglow);
    Ref<Sprite> FIELD(playerShellfreeze), FIELD(enemyShellfreeze); // the pictures of a shell that can't move
    Ref<Player> REQUIRED(user), REQUIRED(com);
    Ref<Label> FIELD(turnText);
    LocaleString FIELD(playerTurnstring), FIELD(aiTurnstring);
    Ref<SpriteRenderer> FIELD(playerturnGlow), FIELD(enemyturnGlow);
    Ref<Object> FIELD(resetPopup), FIELD(losePopup), FIELD(wonPopup); // shown at a tie, a defeat, and a win
    int FIELD(levelNumber);
    std::vector<int> FIELD(aiPointsattackrange); // by level: the player's lead at which the computer strikes back
    Ref<SoundClip> FIELD(shelltapsound), FIELD(shellmovingsound), FIELD(possiblemovesappearsound), FIELD(shellblockedsound);
    Ref<SoundClip> FIELD(levellosesound), FIELD(levelwinsound);

    // The first match begins with the offer of a lesson: a hand points at three moves, and each tap on it taps what it points at.
    Ref<Object> FIELD(tutorialyesornopopup);
    Ref<Object> FIELD(tutorialFeedbackpopup);
    Ref<Label> FIELD(feedbackText);
    std::vector<TutorialStepDatas> FIELD(tutorialObjectToPointDatas); // eight
    int FIELD(tutorialstepCompleted);                                 // the step that it begins with
    bool FIELD(isTutorialcompleted);                                  // also true if the tutorial was declined
    Ref<Object> FIELD(handPointer);
    Ref<SpriteRenderer> FIELD(handrenderer);
    Ref<Collider> FIELD(handcollider);
    Ref<Collider> FIELD(anywhereTapcollider);
    Ref<SpriteRenderer> FIELD(handuiLeft), FIELD(handuiRight); // markers of the last step
    Ref<Object> FIELD(goodLuckpopup);
    Ref<SoundClip> FIELD(buttonclicksound), FIELD(leveltransitionsound);

    CheckersMinigameManager();

    void OnClickPathsandShells(Cell cell);
    void OnClickRetryinPopup(bool canplaysound);
    void OnClickYesInTutorial();
    void OnclickNoinTutorial();
    void OnClickHandPointer() { mIsHandTapped = true; }
    void OnClickTaptocontinue();

    const CheckersBoard& Shells() const { return mBoard; }
    Ref<GridPiece> CellAt(Cell cell) const { return mPlaces.Contains(cell) ? mPlaces[cell].cell : nullptr; }
    bool IsPlayerturn() const { return mIsPlayersTurn; }

private:
    struct Place {
        Ref<GridPiece> cell;
        Ref<Shell> shell;
    };

    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void ShowSolved() override;

    void MakeTile(Cell cell);
    void EnableorDisableAllGridcolliders(bool enable);
    void SetUpBoard(const std::map<int, GridType>& columns);
    void ShowShells();
    void ShowShell(Cell cell, GridType side, bool canMove);

    void Select(Cell cell);
    void ClearSelection();
    Routine MoveSelectedPiece(Cell to);
    Routine AICalculation(MoveType playersLast);
    Routine MoveShell(Cell from, Cell to);

    void SetTurn(bool isPlayers);
    void UpdateScore();
    void GameOverCheck();

    // ---- The lesson, in CheckersTutorial.cpp ----
    static constexpr int cClosingStep = 7;

    void OfferTutorial(); // unless it is done, or the board has none
    void HideTutorial();
    bool HasTutorialSteps() const;
    const TutorialStepDatas& Step() const { return tutorialObjectToPointDatas[mStep]; }
    bool PointsAtCell() const { return mStep > 0 && mStep < cClosingStep; }
    Routine ShowStepsinTutorial();
    Routine PointAtCell();
    void FadeOtherPossibleGlows(Cell pos);
    void ShowWords();
    void HideWords();
    void SetFeedbackPopup(bool enablePopup);
    void ShowMessage();
    void ActivatehandPointer(bool canAnimate);
    void Deactivatehandpointer();

    CheckersBoard mBoard;
    GridOf<Place> mPlaces;
    CheckersMind mMind;
    std::optional<Cell> mSelectedPiece;
    bool mIsPlayersTurn = false;
    SHOWN(mIsPlayersTurn);

    int mStep = 0; // of the lesson
    bool mIsHandTapped = false;
    Ref<Object> mShown; // by the first step, until its end
    TweenTicket mPulse;
    Lock mHiddenButtons;
};

} // namespace com::quarrow::chapter3::checkersminigame
