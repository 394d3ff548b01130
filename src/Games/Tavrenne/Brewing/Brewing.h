#pragma once
// What the solvent and the potion puzzle share: things that are carried to a bowl, and a recipe book that opens at a tap.
// While the book is open, nothing can be carried.
#include "Flow/Block.h"
#include "Games/Mechanics/CluePopup.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::KH2::Puzzles {

class BrewingPuzzle : public Puzzle {
public:
    bool TakesMoves() const;
    void CloseRecipes() const;

protected:
    explicit BrewingPuzzle(bool resetsToStart) : Puzzle({.resetsToStart = resetsToStart, .pausesUnder = cAnyCover}) {}

private:
    void Solved() override { CloseRecipes(); }
    void Closed() override { CloseRecipes(); }
};

class RecipeBook : public CluePopup {
protected:
    void OnPointerDown(PointerEvent&) override;
};

// It is lifted as soon as it is pressed, and dropped at the release, whether or not it has been dragged.
class BrewingPiece : public Piece<BrewingPuzzle, Draggable>, public PointerDownHandler, public PointerUpHandler {
protected:
    virtual void Lift() = 0;
    virtual void Lower() { RestoreOrder(); }
    virtual void Drop() = 0;

    void PickUp(Ref<SoundClip> sound, int order) { // for Lift
        Puzzle::PlaySound(sound);
        RaiseOrder(Picture(), order);
    }
    void ShowAtWork(Ref<Object> working, bool works) { // a pestle or a spoon has another picture while it works
        BackToStart();
        Picture()->SetEnabled(!works);
        SetShown(working, works);
    }
    bool Reaches(Ref<Object> tip, Ref<Object> bowl, float reach) const;
    // Content may leave out the corners.
    Vec2 Between(Ref<Object> min, Ref<Object> max, Vec2 place) const {
        return min && max ? Clamped(place, {PlaceOf(min), PlaceOf(max)}) : place;
    }

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
    bool Grip() override { return mIsHeld; }
    void LetGo(bool) override {} // the release has come before the end of the drag

    bool mIsHeld = false;
};

} // namespace Quarrow::KH2::Puzzles
