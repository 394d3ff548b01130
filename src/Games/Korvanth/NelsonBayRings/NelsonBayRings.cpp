/*
 * Keeps in mStackTower which disc lies on which tower, and works out the resting positions on the
 * board from it. A drag starts in OnBeginDrag, which picks the disc and its offset from the
 * finger; OnDrag moves only the object, and OnEndDrag finds the tower under the release and leaves
 * the decision to AddToTower. Discs are passed around as indexes into _Discs, so SetUp has to fix
 * that list and the stacking rule before StackOn can build a tower.
 */
#include "NelsonBayRings.h"

namespace Quarrow::Puzzles::TowerOfHanoi {

COMPONENT(TowerOfHanoi)

bool TowerOfHanoi::SetUp() {
    if (towers.size() < cTowers)
        return WrongData("it needs {} towers", cTowers);
    towers.resize(cTowers);
    // Entries without an object go before the sizes are compared, so an index always means a place
    // in the shortened list.
    std::erase_if(_Discs, [](const Disc& disc) { return !disc.go; });
    // Sizes must fall strictly: 5, 4, 4 fails at i = 2. StackOn depends on this, because it puts
    // down index 0 first and each later disc must be smaller to be taken.
    for (size_t i = 1; i < _Discs.size(); i++)
        if (_Discs[i].size >= _Discs[i - 1].size)
            return WrongData("_Discs[{}] needs to be smaller than the one before", i);
    mStackTower = {cTowers, [this](int upper, int lower) { return _Discs[upper].size < _Discs[lower].size; }};
    return true;
}

void TowerOfHanoi::StackOn(int tower) {
    mStackTower.Clear();
    for (int disc = 0; disc < std::ssize(_Discs); disc++)
        AddToTower(tower, disc);
}

Vec2 TowerOfHanoi::HomeOf(int disc) const {
    int on = mStackTower.StackOf(disc);
    // The level counts from 0 at the bottom, so with a _DiscHeight of 0.3 the third disc lies 0.9
    // above the tower's position. The disc must already be on a stack.
    auto level = std::ranges::find(mStackTower.On(on), disc) - mStackTower.On(on).begin();
    return towers[on]->BoardPosition() + Vec2(0, _DiscHeight * (level + 1));
}

// A disc that may not lie there goes back to where it was.
void TowerOfHanoi::AddToTower(int tower, int disc) {
    // The stack changes first, since HomeOf reads the new level from it.
    if (mStackTower.Takes(tower, disc))
        mStackTower.Put(disc, tower);
    _Discs[disc].go->SetBoardPosition(HomeOf(disc));
}

// ---- The finger ----

int TowerOfHanoi::DiscOf(Ref<Object> object) const {
    auto found = std::ranges::find_if(_Discs, [object](const Disc& disc) { return object && object->IsBelow(disc.go); });
    return found != _Discs.end() ? static_cast<int>(found - _Discs.begin()) : -1;
}

// A disc counts for the tower on which it lies.
int TowerOfHanoi::TowerAt(Ref<Object> object) const {
    if (int disc = DiscOf(object); disc >= 0)
        return mStackTower.StackOf(disc);
    auto found = std::ranges::find_if(towers, [object](const Ref<Object>& tower) { return object && object->IsBelow(tower); });
    return found != towers.end() ? static_cast<int>(found - towers.begin()) : -1;
}

void TowerOfHanoi::OnBeginDrag(PointerEvent& event) {
    int disc = DiscOf(event.hit);
    // The order matters: disc < 0 is ruled out before the index is used. A disc still sliding home
    // can't be grabbed, or the tween and the finger would both move it.
    event.cancelDrag = !TakesInput() || disc < 0 || !mStackTower.IsTop(disc) || TweensOf(_Discs[disc].go).Exists();
    if (event.cancelDrag)
        return;
    mDraggedDisc = disc;
    // Keeps the grabbed spot under the finger: a disc at (2, 1) pressed at (1.5, 1) gets the
    // offset (0.5, 0) and doesn't jump.
    mDragBeginOffset = _Discs[disc].go->BoardPosition() - event.pressedBoard;
    ShowDragged(disc, true);
}

void TowerOfHanoi::OnDrag(PointerEvent& event) { _Discs[mDraggedDisc].go->SetBoardPosition(event.board + mDragBeginOffset); }

void TowerOfHanoi::OnEndDrag(PointerEvent& event) {
    // The old tower must be read before AddToTower changes it. A forced end gives -1, as does a
    // release over no tower, and both lead back home.
    int home = mStackTower.StackOf(mDraggedDisc), tower = event.forced ? -1 : TowerAt(event.under);
    Ref<Object> disc = _Discs[mDraggedDisc].go;
    // AddToTower snaps the disc to its place at once, so the spot of the release is kept here as
    // the start of the slide back.
    Vec2 dropped = disc->BoardPosition();
    ShowDragged(mDraggedDisc, false);
    AddToTower(tower < 0 ? home : tower, mDraggedDisc);
    if (!event.forced)
        PlaySound(settleclip);
    if (!event.forced && mStackTower.StackOf(mDraggedDisc) == home) { // the player sees where it goes
        disc->SetBoardPosition(dropped);
        Play(BoardMoveTo(disc, HomeOf(mDraggedDisc), 0.2f));
    }
    if (IsGoalReached())
        Completed();
}

// While it is dragged, it has no collider: the release meets what lies behind it.
void TowerOfHanoi::ShowDragged(int disc, bool dragged) {
    _Discs[disc].go->GetBelow<Collider>()->SetEnabled(!dragged);
    SetLit(_Discs[disc].draggedImage, dragged);
}

} // namespace Quarrow::Puzzles::TowerOfHanoi
