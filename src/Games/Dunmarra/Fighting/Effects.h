#pragma once
// For the effects of the fights. Each component turns its own object. A turn about the x or y axis is a tilt.
#include "Games/Base/Prelude.h"

namespace Games::Fighting {

// Turns by random angles each time the object is activated.
class RandomTurn : public Component {
public:
    bool FIELD(x), FIELD(y), FIELD(z);

private:
    void Enabled() override;
};

// Turns all the time, until the object is deactivated.
class Spin : public Component {
public:
    float FIELD(xRotation), FIELD(yRotation), FIELD(zRotation); // degrees for each step. There are 60 steps a second

    void clickOn();
    void clickOff() { mIsOn = false; }

private:
    void Started() override { clickOn(); }
    void Frame() override;
    void Disabled() override { clickOff(); }
    void rotate();

    bool mIsOn = false;
    double mDue = 0; // seconds since the last step
};

// Turns the mesh inside out. Flat meshes have no normals, so it reverses the order of each triangle's corners.
class ReversedMesh : public Component {
    void Started() override;
};

} // namespace Games::Fighting

namespace com::quarrow::dunmarra::ch3::fightingminigame {
class randomParticleRotationfightingminigame : public Games::Fighting::RandomTurn {};
class rotationfightingminigame : public Games::Fighting::Spin {};
class ReverseNormalsfightingminigame : public Games::Fighting::ReversedMesh {};
} // namespace com::quarrow::dunmarra::ch3::fightingminigame

namespace com::quarrow::dunmarra::ch8::fightingminigame {
class randomParticleRotationfightingminigame : public Games::Fighting::RandomTurn {};
} // namespace com::quarrow::dunmarra::ch8::fightingminigame

// Named for scene 3, though the boss stands in scene 4.
namespace DQ_CH8_SC3_PZ7_Boss_MiniGame {
class randomParticleRotation : public Games::Fighting::RandomTurn {};
class rotation : public Games::Fighting::Spin {};
class ReverseNormals : public Games::Fighting::ReversedMesh {};
} // namespace DQ_CH8_SC3_PZ7_Boss_MiniGame
