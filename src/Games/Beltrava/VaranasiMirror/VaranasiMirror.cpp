// The shards of a mirror. The player taps them to turn them, and drags them into the frame. Solved when all have snapped.
// "Varanasi-MirrorPuzzle"
#include "Games/Beltrava/Assembling/Assembling.h"

namespace Quarrow::Puzzles::VaranasiMirrorPuzzle {

class VaranasiPuzzleManager : public Assembling::Assembly {
public:
    std::vector<Ref<Object>> FIELD(_BoundaryT); // the lower left and the upper right corner of where a shard can be dragged
    Ref<SoundClip> FIELD(rotateGlass);
    Ref<SoundClip> FIELD(dropGlassPiece);

    VaranasiPuzzleManager() : Assembly({.id = "Varanasi-MirrorPuzzle"}, {{-12, -7}, {12, 7}}) {}
    void PlaySound(const std::string& name) {
        if (name == "rotate" || name == "drop")
            Puzzle::PlaySound(name == "rotate" ? rotateGlass : dropGlassPiece);
    }

private:
    Vec2 Bounded(Vec2 place) const override {
        bool hasCorners = _BoundaryT.size() == 2 && _BoundaryT[0] && _BoundaryT[1];
        return hasCorners ? Clamped(place, {_BoundaryT[0]->LocalPosition(), _BoundaryT[1]->LocalPosition()}) : place;
    }
    void PlaySnapSound() override { PlaySound("drop"); }
    void PlayTurnSound() override { PlaySound("rotate"); }
};

COMPONENT_AS(VaranasiDragHandler, Assembling::TurningPart, SetColliderState)
COMPONENT(VaranasiPuzzleManager, PlaySound)

} // namespace Quarrow::Puzzles::VaranasiMirrorPuzzle
