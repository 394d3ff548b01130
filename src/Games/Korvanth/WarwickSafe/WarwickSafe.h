#pragma once
// A safe with ten keys and a display of four places. No digit can be taken back: four wrong ones are shown as wrong and
// cleared. Solved by the fourth right digit.
// "Warwick-Safelockerpuzzle"
#include "Games/Mechanics/TypedCode.h"

namespace Quarrow::Puzzles::Warwick_SafeLockerPuzzle {

class SafeLockerManager;

class NumKey : public Piece<SafeLockerManager>,
               public PointerDownHandler,
               public PointerUpHandler,
               public PointerClickHandler,
               public TwoThumbs {
public:
    int FIELD(_EntityIndex);
    Ref<SpriteRenderer> FIELD(_PressedSpR), FIELD(_EntityValueSpR); // its pressed look and its label

    void SetUp(Ref<Sprite> label, int index);

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnPointerClick(PointerEvent&) override;
};

class DisplayManager : public Component {
public:
    std::vector<Ref<Sprite>> FIELD(displayDigits), FIELD(wrongDisplayDigits); // by key
    std::vector<Ref<Sprite>> FIELD(solvedDisplayDigits);                      // by place
    std::vector<Ref<SpriteRenderer>> FIELD(enteredDisplay);

    void Show(const TypedCode& entry, TypedCode::Look look);
};

class SafeLockerManager : public Puzzle {
public:
    Ref<DisplayManager> REQUIRED(_DisplayManager);
    std::vector<Ref<Sprite>> FIELD(_NumberLabels); // by key
    std::vector<int> FIELD(mSolutionIndexes);
    std::vector<Ref<NumKey>> FIELD(_AllEntities); // unless they are ten, the keys keep their own labels and indexes
    Ref<SoundClip> FIELD(_ItemTap), FIELD(_CorrectSequence), FIELD(_WrongSequence);

    SafeLockerManager();

    void EnterIndex(int index);

private:
    bool SetUp() override;
    void LayOut() override { mEntry.Clear(); }
    void ShowSolved() override { mEntry.Accept(); }

    TypedCode mEntry;
};

} // namespace Quarrow::Puzzles::Warwick_SafeLockerPuzzle
