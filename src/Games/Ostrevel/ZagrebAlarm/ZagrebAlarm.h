#pragma once
// An alarm system. Two rows of patterns are turned by the arrows at their ends, until their middles show the pair that is asked
// for. Solved when five pairs have been shown before the bar is empty. Otherwise a tap begins a new game, with other patterns.
// "Zagreb-HackingPuzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::OZC::ZagrebHackingPuzzle {

class HackingRace;

enum class Arrows { TopLeft, TopRoght, BottomLeft, BottomRight };

// A cell of the board, or one of the patterns that can be shown there.
class PatternItem : public Component {
public:
    int FIELD(m_Index); // two cells with the same one show the same pattern
    Ref<Sprite> FIELD(m_Sprite);
    Ref<SpriteRenderer> FIELD(m_BorderSprite);
    Ref<SpriteRenderer> FIELD(m_PatternSprite); // its object's own, unless given

    void SetData(int index, Ref<Sprite> sprite);
    void SetBorderColor(bool isEnabled);
    void SetPatternAlpha(float alpha) { m_PatternSprite->_Color = {1, 1, 1, alpha}; }

private:
    void Created() override;
};

class ArrowClickEventHandler : public Piece<HackingRace>, public PointerClickHandler {
public:
    Arrows FIELD(m_CurrentArrow);

private:
    void OnPointerClick(PointerEvent&) override;
    void Created() override;
    void Frame() override; // it is darker while it wouldn't answer

    Color mColor;
};

// The button on the screens before a game and after a lost one.
class HackingPuzzleStartHandler : public Piece<HackingRace>, public PointerClickHandler {
    void OnPointerClick(PointerEvent&) override;
};

// All but the id, in which the twin in the Nimbrel collection differs.
class HackingRace : public Puzzle {
public:
    using Patterns = std::vector<Ref<PatternItem>>;
    Patterns REQUIRED(m_ReferencePatternSpriteList); // five or more different ones, of which each game takes five
    Patterns REQUIRED(m_TopInteractableItems);       // the two rows that turn
    Patterns REQUIRED(m_BottomInteractableItems);
    Patterns REQUIRED(m_TopResultItems); // the pairs that are asked for, one above the other
    Patterns REQUIRED(m_BottomResultItems);

    float FIELD(_timerDuration, 40);    // seconds
    Ref<Object> FIELD(m_FullFillImage); // as high as the full bar
    Ref<Object> FIELD(m_FillImage);     // the bar
    Ref<SpriteRenderer> FIELD(m_FillSprite);

    Ref<Object> FIELD(_GreenOverlay);    // shown for a second after each pair
    Ref<Object> FIELD(_PuzzleStartRoot); // shown with either of the next two
    Ref<Object> REQUIRED(_PuzzleStartScreen);
    Ref<Object> REQUIRED(_PuzzleFailedScreen);

    Ref<SoundClip> FIELD(_arrowTapSound);
    Ref<SoundClip> FIELD(_levelCompleteSound);
    Ref<SoundClip> FIELD(_failSound);

    void StartPuzzle();
    void OnArrowClicked(Arrows arrow);
    bool CanMove() const { return TakesInput() && !mIsTimeUp; }

    // For plays: the arrow that turns what isn't right yet.
    Arrows Wanted() const;
    SHOWN(Wanted);

protected:
    explicit HackingRace(PuzzleRules rules);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;

    void ShowStartRoot(Ref<Object> screen);
    void InitGame();
    void LoadResultBlocks();
    void LoadInteractableBlocks();
    void SetBorders();

    void RotateArray(Arrows arrow);
    bool IsRight(const Patterns& row, const Patterns& results) const;
    void CheckLevelStatus();
    Routine DelayForCorrectMatch();

    void SetFillBar(float value);
    Routine PuzzleFailed();

    Patterns mTopPatterns, mBottomPatterns; // what the two rows show
    int mCurrentLevel = 0;
    SHOWN(mCurrentLevel);
    bool mIsTimeUp = true; // no game is running
    bool mIsReplay = false;
    TweenTicket mTimer;
    RoutineTicket mFlash;
};

class ZagrebHackingPuzzleManager : public HackingRace {
public:
    ZagrebHackingPuzzleManager() : HackingRace({.id = "Zagreb-HackingPuzzle"}) {}
};

} // namespace Quarrow::OZC::ZagrebHackingPuzzle
