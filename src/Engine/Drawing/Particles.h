#pragma once
#include "Engine/Base/Curve.h"
#include "Engine/Drawing/Drawable.h"
#include "Engine/Drawing/Sprite.h"

namespace Engine {

enum class ParticleShape { Point, Circle, Box };

// Sends out many small sprites. For a field that is a range, [from, to], each particle gets a random value. Play, Pause, Resume,
// Stop and Clear also affect the particles of all objects below, so that an effect can consist of several.
class Particles : public Drawable {
public:
    Ref<Sprite> FIELD(_Sprite);
    float FIELD(_Rate, 10);              // particles per second
    std::map<float, int> FIELD(_Bursts); // how many come at once, by second: [[0, 20], [0.5, 10]]
    float FIELD(_Duration, 1);           // seconds until it ends, or begins again if it loops
    bool FIELD(_Loop, true);
    bool FIELD(_PlayWhenEnabled, true);
    int FIELD(_MaxCount, 1000);

    ParticleShape FIELD(_Shape, ParticleShape::Point); // the area in which they begin
    Vec2 FIELD(_ShapeSize, {1, 1});
    float FIELD(_Direction, 90); // the direction in which they fly, in degrees
    float FIELD(_Spread, 360);   // the angle over which they spread
    bool FIELD(_InWorld, false); // flying particles don't follow the object, only its board

    Vec2 FIELD(_Life, {1, 1}); // seconds
    Vec2 FIELD(_Speed, {1, 1});
    Vec2 FIELD(_Size, {1, 1}); // multiplied with the sprite's own size
    Vec2 FIELD(_Turn);         // the angle at the beginning
    Vec2 FIELD(_Spin);         // degrees per second
    Vec2 FIELD(_Gravity);
    Curve<float> FIELD(_SizeOverLife);  // from the beginning of its life, 0, to the end, 1
    Curve<Color> FIELD(_ColorOverLife); // multiplied with _Color. A particle keeps the _Color that was set when it began

    void Play(); // starts from the beginning. Particles that are flying already stay
    void Pause();
    void Resume();
    void Stop(); // sends out no more particles
    void Clear();
    bool IsEmitting() const { return mEmitting && !mPaused; }

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;

private:
    friend class ParticleClock;
    struct Particle {
        Vec2 at, velocity;
        float angle, spin, size, age, life;
        Color color;
    };

    void BaseEnabled() override;
    void BaseDisabled() override;
    template <class Call> void Each(const Call& call);
    void Step(float seconds);
    void Emit(float seconds);

    std::vector<Particle> mParticles;
    float mTime = 0, mDue = 0; // the time since the beginning, and the fraction of the next particle that is due
    bool mEmitting = false, mPaused = false;
};

} // namespace Engine
