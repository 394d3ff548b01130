#pragma once
// Sixteen keys of four kinds hang on four rows of rings. A drag shifts a key's row or column by one ring, and the key that leaves
// comes in at the other end. Solved when each row holds only the kind with its number.
// "Jhansi-Keyringpuzzle", in Nimbrel "Jhansi-Keyringpuzzle_NW"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Grid.h"

namespace Quarrow::Puzzles::JhansiKeyRingPuzzle {

class JhansiKeyRingPuzzleManager;

// A ring.
class Node : public Component {};

class Key : public Piece<JhansiKeyRingPuzzleManager>, public PointerDownHandler, public DragHandler {
public:
    Ref<SpriteRenderer> REQUIRED(keyRender);

    int Kind() const { return mColorIndex; }
    void SetKind(int kind);

private:
    void OnPointerDown(PointerEvent&) override { mIsDraggable = true; }
    void OnDrag(PointerEvent& event) override;

    int mColorIndex = 0;
    bool mIsDraggable = false; // a drag shifts once
};

class JhansiKeyRingPuzzleManager : public Puzzle {
public:
    Ref<Key> REQUIRED(keyTemplate);
    Ref<Node> REQUIRED(nodeTemplate);
    std::vector<Ref<Sprite>> REQUIRED(keySprites); // by kind
    std::vector<int> FIELD(defaultNodeKeyColors);  // the kinds at the start, row by row
    Ref<Object> REQUIRED(puzzleTransform);         // the parent of rings and keys; the places below are in its units
    float FIELD(startXPos, -3.14f);                // the place of the top left ring
    float FIELD(startYPos, 2.99f);
    float FIELD(colSpacing, 2.09f);
    float FIELD(rowSpacing, 2.31f);
    int FIELD(rowCount, 4);
    int FIELD(colCount, 4);
    Ref<SoundClip> FIELD(keydragclip);

    JhansiKeyRingPuzzleManager() : Puzzle({.id = "Jhansi-Keyringpuzzle", .nimbrelId = "Jhansi-Keyringpuzzle_NW"}) {}

    Routine MoveAffectedKeys(Ref<Key> dragged, SwipeDirection direction);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void Hang(Cell cell, int kind);
    void MoveEdgeKey(Cell entry, Cell step);
    void ValidateSolution();

    GridOf<Ref<Key>> mKeys, mKeysAtStart; // the keys as they hang now, and as they hung at the start
    TweenTicket mWrapIn;
};

} // namespace Quarrow::Puzzles::JhansiKeyRingPuzzle
