/*
 * Adds turns to the tilt and angle an object already has, and flips the corner order of a mesh's
 * triangles. Both turning components go through TurnBy, which wraps each sum; one calls it once
 * per activation, the other in fixed time steps. The lists at the end register the same three
 * classes under the names that scene data uses, so the scenes share one implementation.
 */
#include "Games/Dunmarra/Fighting/Effects.h"

#include "Engine/Drawing/MeshRenderer.h"

namespace Games::Fighting {

COMPONENT(Spin, clickOn, clickOff)

static void TurnBy(Object& object, float x, float y, float z) {
    object.SetTilt({WrapAngle(object.Tilt().x + x), WrapAngle(object.Tilt().y + y)});
    object.SetLocalAngle(WrapAngle(object.LocalAngle() + z));
}

void RandomTurn::Enabled() {
    auto angle = [](bool turns) { return turns ? Random::ForLooks(0, 360) : 0; };
    TurnBy(*Owner(), angle(x), angle(y), angle(z));
}

void Spin::clickOn() {
    mIsOn = true;
    // Starting again drops any leftover time, so the step taken at once here is followed by the
    // next a full 0.0167 seconds later.
    mDue = 0;
    rotate();
}

// This isn't a repeated call, because another try at the fight would cancel that.
void Spin::Frame() {
    static constexpr double cStep = 0.0167;
    // Time that doesn't fill a step stays in mDue: a frame of 0.04 seconds makes two steps and
    // leaves 0.0066. While the group is held mDue doesn't grow, so no steps are made up for
    // afterwards.
    if (mIsOn && !IsGroupHeld())
        for (mDue += World::Current().FrameTime(); mDue >= cStep; mDue -= cStep)
            rotate();
}

void Spin::rotate() { TurnBy(*Owner(), xRotation, yRotation, zRotation); }

void ReversedMesh::Started() {
    // Swapping two corners is enough to reverse a triangle: 0, 1, 2 becomes 1, 0, 2. Corners left
    // over at the end that make no whole triangle stay as they are.
    if (Ref<MeshRenderer> mesh = Get<MeshRenderer>())
        for (size_t first = 0; first + 2 < mesh->_Triangles.size(); first += 3)
            std::swap(mesh->_Triangles[first], mesh->_Triangles[first + 1]);
}

} // namespace Games::Fighting

namespace com::quarrow::dunmarra::ch3::fightingminigame {
COMPONENT_AS(randomParticleRotationfightingminigame, Games::Fighting::RandomTurn)
COMPONENT_AS(rotationfightingminigame, Games::Fighting::Spin)
COMPONENT_AS(ReverseNormalsfightingminigame, Games::Fighting::ReversedMesh)
} // namespace com::quarrow::dunmarra::ch3::fightingminigame

namespace com::quarrow::dunmarra::ch8::fightingminigame {
COMPONENT_AS(randomParticleRotationfightingminigame, Games::Fighting::RandomTurn)
} // namespace com::quarrow::dunmarra::ch8::fightingminigame

// Named for scene 3, though the boss stands in scene 4.
namespace DQ_CH8_SC3_PZ7_Boss_MiniGame {
COMPONENT_AS(randomParticleRotation, Games::Fighting::RandomTurn)
COMPONENT_AS(rotation, Games::Fighting::Spin)
COMPONENT_AS(ReverseNormals, Games::Fighting::ReversedMesh)
} // namespace DQ_CH8_SC3_PZ7_Boss_MiniGame
