#pragma once
// For the effect objects of the fights. Each acts on its own object; a turn about x or y is a tilt.
#include "Games/Base/Prelude.h"

namespace Games::Fighting {

// A further turn by chance each time it is switched on.
class RandomTurn : public Component {
public:
    bool FIELD(x), FIELD(y), FIELD(z);

private:
    void Enabled() override;
};

// From its start until it is switched off.
class Spin : public Component {
public:
    float FIELD(xRotation), FIELD(yRotation), FIELD(zRotation); // degrees a step, of which a second has 60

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

// Turns its mesh inside out. A flat one has no normals, so that is the winding of its triangles.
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
