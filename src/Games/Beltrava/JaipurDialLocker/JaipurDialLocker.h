#pragma once
// A locker with four rings round one centre. The player turns one, and the rings that are linked to it turn with it or against
// it. Each has a lamp, which is lit while it stands at its angle. Solved, in mid-drag, as soon as all are lit.
// "Jaipur-Dialpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace Quarrow::Puzzles::JaipurDialLockerPuzzle {

class JaipurDialLockerPuzzleManager;

class LinkedDials : public DataAsset {
public:
    struct LinkedDialData {
        int FIELD(dialIndex, 0);
        int FIELD(dialDir, 0); // 1 turns with the dragged ring, -1 against it. Others don't turn
    };
    std::vector<LinkedDialData> FIELD(linkedDialData);
};

class Dial : public Piece<JaipurDialLockerPuzzleManager, Turnable> {
public:
    void InitializeDial(Ref<Sprite> sprite, int sortingOrder, float size, std::vector<LinkedDials::LinkedDialData> links);

private:
    bool Grip() override;
    std::vector<Driven> DrivenWheels() const override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;

    std::vector<LinkedDials::LinkedDialData> mLinkedDials;
};

// Its lists have one entry for each ring, the hindmost first. Pictures, lamps and links may be missing.
class JaipurDialLockerPuzzleManager : public Puzzle {
public:
    Ref<Dial> REQUIRED(ringTemplate);
    std::vector<Ref<Sprite>> FIELD(ringSprites);
    std::vector<float> FIELD(ringSizes); // diameters
    std::vector<Ref<LinkedDials>> FIELD(linkedDialData);
    std::vector<float> FIELD(solutionAngles); // degrees
    std::vector<Ref<SpriteRenderer>> FIELD(alignmentIndicators);
    std::vector<Ref<Sprite>> FIELD(defaultIndicatorStates);
    std::vector<Ref<Sprite>> FIELD(alignedIndicatorStates);
    Ref<Object> REQUIRED(puzzleTransform); // the rings' parent
    Ref<SoundClip> FIELD(_Rotate);
    int FIELD(dialCount, 4);
    int FIELD(mStartSortingOrder, 1);

    JaipurDialLockerPuzzleManager() : Puzzle({.id = "Jaipur-Dialpuzzle"}) {}

    void ValidateSolution();

    std::vector<Ref<Dial>> dials;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
};

} // namespace Quarrow::Puzzles::JaipurDialLockerPuzzle
