#pragma once
#include "Engine/Base/Curve.h"
#include "Engine/Drawing/Drawable.h"

namespace Engine {

// A line through its points.
class LineRenderer : public Drawable {
public:
    std::vector<Vec2> FIELD(_Points); // on its object
    bool FIELD(_InWorld, false);      // they are points of the world
    bool FIELD(_Closed, false);
    float FIELD(_Width, 0.1f);
    Curve<float> FIELD(_WidthAlong); // times _Width; 0 is its beginning, 1 its end
    Curve<Color> FIELD(_ColorAlong); // times _Color
    bool FIELD(_RoundEnds, false);

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;
};

// What an object leaves behind as it moves. From the object, 0, to the end, 1, it can change its width and colour.
class TrailRenderer : public Drawable {
public:
    float FIELD(_Time, 0.5f); // seconds until it has faded from a place
    float FIELD(_Width, 0.1f);
    Curve<float> FIELD(_WidthAlong);
    Curve<Color> FIELD(_ColorAlong);
    bool FIELD(_Emitting, true);

    void Clear() { mPlaces.clear(); }

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;

private:
    void BaseEnabled() override { Clear(); }
    void BaseLateFrame() override;

    struct Place {
        Vec2 at; // on its board
        float age;
    };
    std::vector<Place> mPlaces; // the oldest first
};

} // namespace Engine
