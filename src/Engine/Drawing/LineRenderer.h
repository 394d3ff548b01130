#pragma once
#include "Engine/Base/Curve.h"
#include "Engine/Drawing/Drawable.h"

namespace Engine {

// A line through its points.
class LineRenderer : public Drawable {
public:
    std::vector<Vec2> FIELD(_Points); // in the units of its object
    bool FIELD(_InWorld, false);      // if true, the points are places in the world
    bool FIELD(_Closed, false);
    float FIELD(_Width, 0.1f);
    Curve<float> FIELD(_WidthAlong); // multiplied with _Width. 0 is the beginning of the line, and 1 its end
    Curve<Color> FIELD(_ColorAlong); // multiplied with _Color
    bool FIELD(_RoundEnds, false);

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;
};

// A trail behind a moving object. Its width and colour can change from the object (0) to the end of the trail (1).
class TrailRenderer : public Drawable {
public:
    float FIELD(_Time, 0.5f); // the seconds until it has disappeared from a place
    float FIELD(_Width, 0.1f);
    Curve<float> FIELD(_WidthAlong);
    Curve<Color> FIELD(_ColorAlong);

    void Clear() { mPlaces.clear(); }

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;

private:
    void BaseEnabled() override { Clear(); }
    void BaseLateFrame() override;

    struct Place {
        Vec2 at; // a place on its board or screen canvas
        float age;
    };
    std::vector<Place> mPlaces; // from the oldest to the newest
};

} // namespace Engine
