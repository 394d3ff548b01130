#pragma once
#include "Engine/Base/Curve.h"
#include "Engine/Drawing/Drawable.h"
#include "Engine/Drawing/Sprite.h"

namespace Engine {

enum class ParticleShape { Point, Circle, Box };

// Sends out many small sprites. Ranges are [from, to], and each particle draws its own value from them. Play, Pause, Resume,
// Stop and Clear reach the particles of the objects below too, so that an effect can be made of several.
class Particles : public Drawable {
public:
    Ref<Sprite> FIELD(_Sprite);
    float FIELD(_Rate, 10);              // a second
    std::map<float, int> FIELD(_Bursts); // so many at once, at these times: [[0, 20], [0.5, 10]]
    float FIELD(_Duration, 1);           // seconds until it ends or begins again
    bool FIELD(_Loop, true);
    bool FIELD(_PlayWhenEnabled, true);
    int FIELD(_MaxCount, 1000);

    ParticleShape FIELD(_Shape, ParticleShape::Point); // where they begin
    Vec2 FIELD(_ShapeSize, {1, 1});
    float FIELD(_Direction, 90); // where they fly, in degrees
    float FIELD(_Spread, 360);   // and how far they may be off
    bool FIELD(_InWorld, false); // those on their way don't follow the object, only its board

    Vec2 FIELD(_Life, {1, 1}); // seconds
    Vec2 FIELD(_Speed, {1, 1});
    Vec2 FIELD(_Size, {1, 1}); // times the sprite's own size
    Vec2 FIELD(_Turn);         // degrees at the beginning
    Vec2 FIELD(_Spin);         // degrees a second
    Vec2 FIELD(_Gravity);
    Curve<float> FIELD(_SizeOverLife);  // from 0 to 1
    Curve<Color> FIELD(_ColorOverLife); // times _Color, which each keeps as it was when it began

    void Play(); // from the beginning; those on their way fly on
    void Pause();
    void Resume();
    void Stop(); // sends out no more
    void Clear();
    bool IsEmitting() const { return mEmitting && !mPaused; }
    bool IsAlive() const; // something is still to be seen or to come, here or below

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
    float mTime = 0, mDue = 0; // since the beginning; the part of a particle that the rate has come to
    bool mEmitting = false, mPaused = false;
};

} // namespace Engine
