#pragma once
// An electric box with a grid of blocks. Some have a fixed number; each tap on one of the others shows its next number, 1 to 6.
// Solved when each row and each column adds up to the total. Only the sums count, so numbers may repeat.
// "Estonia-ElectricBoxPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Notches.h"

namespace com::quarrow::ozc::ElectricBoxPuzzle {

class ElectricBoxPuzzleManager;

class ElectricBoxPuzzleData : public DataAsset {
public:
    std::vector<int> FIELD(m_StartSequence); // by block: its fixed number, or 0 for an empty one
};

class ElectricBlockItem : public Piece<ElectricBoxPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(m_NumberSprite); // a fixed block keeps the picture that it has
    Ref<SpriteRenderer> FIELD(m_BGSprite);
    Ref<Sprite> FIELD(feedbackGreenSprite);
    Ref<Sprite> FIELD(feedbackBlueSprite);
    bool FIELD(IsClickable);
    int FIELD(finalNumToShow); // the number that a skip shows. With -1 or 0, the block stays as it is
    Ref<SoundClip> FIELD(btnTapSound);

    void SetData(int value);
    void SetFinalState();
    void OnComplete() { ShowBackground(feedbackGreenSprite); }
    int Value() const { return mNumber.at; }
    SHOWN(Value);

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowNumber(int number);
    void ShowBackground(const Ref<Sprite>& background);
    void ShowDeSelectionState();

    Notches mNumber{.count = 6, .first = 1};
};

class ElectricBoxPuzzleManager : public Puzzle {
public:
    int FIELD(_TotalSum, 21);
    Ref<ElectricBoxPuzzleData> REQUIRED(sequenceData);
    std::vector<Ref<Sprite>> FIELD(_NumbersSpriteArray);     // the first shows 1
    std::vector<Ref<ElectricBlockItem>> REQUIRED(blockItem); // row by row
    int FIELD(Rows, 6);
    int FIELD(Columns, 6);

    ElectricBoxPuzzleManager();

    void OnItemSelected();

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override { TellStory("ShowEstoniaPuzzleStartDialog"); }
    void ShowSolved() override;

    bool CheckSum() const;
};

} // namespace com::quarrow::ozc::ElectricBoxPuzzle
