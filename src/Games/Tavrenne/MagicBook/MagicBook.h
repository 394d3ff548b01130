#pragma once
// A book of magic. On each page the player finds and taps a hidden sign as often as there are circles: a trail of sparks fills
// one for each. Then the page's emblem makes room for a text that writes itself, and the page turns. The last sign on the last
// page solves it; the book closes by itself when that page has turned.
// "KH2_CH6_SC3_PZ7_Magic_Book_Puzzle", unless the board gives another id.
#include "Flow/Block.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::KH2::KH2_CH6_SC3_PZ7_Magic_Book_Puzzle {

class MagicBookLevel;
class KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager;

class KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Data : public DataAsset {
public:
    Vec2 FIELD(CircleInitialPos, {3.55f, 0.1800001f}); // where the emblem is while the page is searched
    Vec2 FIELD(CircleInitialScale, {1.648966f, 1.648966f});
    Vec2 FIELD(CircleFinalPos, {3.57f, 3.25f}); // where the emblem is over the text
    Vec2 FIELD(CircleFinalScale, {1, 1});
    float FIELD(CircleAnimDuration, 1.5f); // all in seconds
    float FIELD(TrailParticalDuration, 1.5f);
    float FIELD(PageTurnDuration, 1);
    float FIELD(TextTypingInterval, 0.1f); // seconds for a character
    float FIELD(WaitAfterShowingText, 1);
    float FIELD(WaitDurationBeforeFlippingPageOnSkip, 0.5f);
};

class MagicBookSymbol : public Piece<KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager>, public PointerDownHandler {
public:
    void SetIsFound(bool found); // its first child shows it

    Ref<MagicBookLevel> CurrentLevel; // its page
    bool IsFound = false;

private:
    void OnPointerDown(PointerEvent&) override;
};

class MagicBookLevel : public Piece<KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager> {
public:
    Ref<Label> FIELD(m_Text);
    std::vector<Ref<MagicBookSymbol>> FIELD(m_Symbols);
    std::vector<Ref<Object>> FIELD(m_CountCircles); // the circles in the order in which they fill. The first child is the filling
    Ref<Object> FIELD(m_PageUiCircle);              // the emblem

    void Initialize();
    void OnSkip();
    void OnSymbolFound(Ref<MagicBookSymbol> symbol);
    bool LevelCompleted() const { return mFoundSymbols >= m_CountCircles.size(); }

private:
    Routine FillCircle(Ref<MagicBookSymbol> symbol);
    Routine PlayCircleAnim();
    Routine PlayTextAnim();

    size_t mFoundSymbols = 0;
};

class KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager : public Puzzle {
public:
    Ref<KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Data> REQUIRED(MagicBookPuzzleData);
    Ref<Flow::Block> FIELD(m_InitializeBookPageBlock); // runs at the start and at a reset
    Ref<Flow::Block> FIELD(m_UpdateBookPageBlock);     // after each page
    std::vector<Ref<MagicBookLevel>> FIELD(m_Levels);  // the pages
    Ref<Object> FIELD(TrailPartical);
    Ref<Object> FIELD(m_PageTurnObject); // its children are the frames of a turning page
    Ref<Object> FIELD(m_StatuePiece);    // comes out with the last page
    Ref<MiniGameView> FIELD(m_MiniGameView);
    Ref<SoundClip> FIELD(m_PageTurnClip);
    Ref<SoundClip> FIELD(SymbolTraverseClip); // heard while the emblem moves
    Ref<SoundClip> FIELD(TypewritingClip);
    Ref<SoundClip> FIELD(ParticalClip);
    std::vector<Ref<SoundClip>> FIELD(SymbolClickClips); // by how many signs were found before on the page

    KH2_CH6_SC3_PZ7_Magic_Book_Puzzle_Manager();

    void CheckForCompletion(Ref<MagicBookLevel> level);
    Routine PlayPageTurningAnim();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void SetLevel(size_t LevelId);
    std::vector<Ref<Object>> Frames() const;
    Routine WaitBeforeFlippingPageOnSkip();

    size_t mCurrentLevel = 0;
    bool mIsSkipped = false;
};

} // namespace com::quarrow::KH2::KH2_CH6_SC3_PZ7_Magic_Book_Puzzle
