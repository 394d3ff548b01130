#pragma once
// A journal with empty places, and loose pictures that the player drags. One that is let go on its own place becomes a drawing
// there, and the caption changes; any other stays where it is let go. Solved when all are placed.
// The Dunmarra tutorial guides it.
// "DQ_CH1_SC1_PZ1_Notebook_Journal_Puzzle"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/GuidedPuzzle.h"

namespace com::quarrow::dq::NotebookJournalPuzzle {

class NotebookJournalPuzzleManager;

struct NotebookClueInfo {
    Vec2 FIELD(initPosn);
    Vec2 FIELD(targetPosn);
    Ref<Sprite> FIELD(picSprite);
    Ref<Sprite> FIELD(bookSprite);
    float FIELD(rotnAngle); // the tilt that it takes when it is picked up
};

class NotebookClueData : public DataAsset {
public:
    std::vector<NotebookClueInfo> FIELD(notebookClueData);
};

class NotebookClue : public Piece<NotebookJournalPuzzleManager, Draggable> {
public:
    Ref<SpriteRenderer> REQUIRED(clueRender);

    void InitClue(int index, const NotebookClueInfo& info);
    void ShowPlaced(bool placed);

    int clueIndex = 0;
    bool isDropped = false; // whether it is on its own place

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;

    NotebookClueInfo mInfo;
};

class BookSlot : public Component {
public:
    void InitSlot();

    Ref<NotebookClue> occupyingPic; // may be a wrong one
    int offsetPicCount = 0;         // how many pictures were pushed aside here, because the slot was taken
};

class NotebookJournalPuzzleManager : public GuidedPuzzle {
public:
    Ref<NotebookClue> REQUIRED(clueTemplate);
    Ref<BookSlot> REQUIRED(slotTemplate);
    Ref<NotebookClueData> REQUIRED(clueDict);
    std::vector<Ref<Object>> FIELD(picObjects); // by picture: what appears in the book
    std::vector<Ref<Object>> FIELD(unsolvedText);
    std::vector<Ref<Object>> FIELD(solvedText);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of pictures and slots; all places are in its units
    Ref<SoundClip> FIELD(mCorrectFeedbackSound);
    Ref<SoundClip> FIELD(mPickSound);
    Ref<SoundClip> FIELD(mDropSound);
    float FIELD(xMin, -5.8f);
    float FIELD(xMax, 6.55f);
    float FIELD(xMinFourByThree, -4.2f); // the limit on screens narrower than 16:9
    float FIELD(xMaxFourByThree, 4.55f);
    float FIELD(yMin, -4.25f);
    float FIELD(yMax, 2.8f);

    NotebookJournalPuzzleManager();

    void PickUp(NotebookClue& clue);
    Vec2 WithinLimits(Vec2 place) const;
    void Drop(Ref<NotebookClue> clue);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void PushAside(NotebookClue& clue, BookSlot& slot);
    void LeaveLying(NotebookClue& clue);
    void SetPlaced(NotebookClue& clue, bool placed);
    void ToggleBookPicAndClueText(int index, bool state);

    std::vector<Ref<NotebookClue>> mClues;
    std::vector<Ref<BookSlot>> mSlots;
    int mHighestOrder = 4; // the highest order of a picture that was left lying
};

} // namespace com::quarrow::dq::NotebookJournalPuzzle
