#pragma once
// Five rings of different sizes on the first of three posts. The player drags the top ring of a post to another one, where it
// lies only on a larger ring. Solved when all of them are on the third post.
// "Nelson Bay-Towerofhanoipuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Stacks.h"

namespace Quarrow::Puzzles::TowerOfHanoi {

struct Disc {
    Ref<Object> FIELD(go);                   // the disc, which has a collider
    Ref<SpriteRenderer> FIELD(draggedImage); // shown while it is dragged
    int FIELD(size);
};

// It takes the drags of all that is below it.
class TowerOfHanoi : public Puzzle, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    float FIELD(_DiscHeight, 0.3f);
    std::vector<Disc> FIELD(_Discs);           // the largest first
    std::vector<Ref<Object>> REQUIRED(towers); // each with a collider
    Ref<SoundClip> FIELD(settleclip);

    TowerOfHanoi() : Puzzle({.id = "Nelson Bay-Towerofhanoipuzzle"}) {}

private:
    static constexpr int cTowers = 3, cGoal = 2;

    bool SetUp() override;
    void LayOut() override { StackOn(0); }
    void ShowSolved() override { StackOn(cGoal); }

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    int DiscOf(Ref<Object> object) const;
    int TowerAt(Ref<Object> object) const;
    Vec2 HomeOf(int disc) const; // on the board
    void AddToTower(int tower, int disc);
    void ShowDragged(int disc, bool dragged);
    void StackOn(int tower);
    bool IsGoalReached() const { return mStackTower.On(cGoal).size() == _Discs.size(); }

    Stacks<int> mStackTower; // discs, by their place in _Discs
    int mDraggedDisc = -1;
    Vec2 mDragBeginOffset; // the way from the finger to the disc
};

} // namespace Quarrow::Puzzles::TowerOfHanoi
