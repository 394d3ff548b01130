// The parts of two guns, which the player drags onto their outlines. They don't turn, and a part that has snapped can be taken
// away again. Solved when all are in place at once.
// "GwaliorGun_MakingPuzzle"
#include "Games/Beltrava/Assembling/Assembling.h"

namespace Quarrow::Puzzles::GunAssemblePuzzle {

class PuzzleManager : public Assembling::Assembly {
public:
    std::vector<Ref<SoundClip>> FIELD(m_GunAssemble_Sample); // a snap plays one of the first six

    PuzzleManager() : Assembly({.id = "GwaliorGun_MakingPuzzle"}, {{-6, -3}, {7, 3}}) {}

private:
    void PlaySnapSound() override {
        if (int count = std::min<int>(m_GunAssemble_Sample.size(), 6))
            PlaySound(m_GunAssemble_Sample[static_cast<int>(Random::ForLooks(0, count)) % count]);
    }
};

COMPONENT_AS(DragObject, Assembling::Part)
COMPONENT(PuzzleManager, CompletePuzzle, ResetPuzzle)

} // namespace Quarrow::Puzzles::GunAssemblePuzzle
