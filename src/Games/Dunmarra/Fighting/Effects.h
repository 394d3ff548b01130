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
