/*
 * Moves, sends out and draws particles. In each animation phase, ParticleClock calls Step for the
 * active components: it moves the flying particles, removes those whose life is over and lets Emit
 * add new ones. Play, Stop and the like only set flags and times or empty the list, and the next
 * Step goes by them. Places are in the object's units, or in its board's with _InWorld, so Emit,
 * Draw and WorldBounds must make the same choice.
 */
#include "Engine/Drawing/Particles.h"

#include "Engine/Base/Random.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/SpriteRenderer.h"

#include <algorithm>
#include <cmath>

namespace Engine {

COMPONENT(Particles, Play, Pause, Resume, Stop, Clear)

// Moves all flying particles.
class ParticleClock {
public:
    ParticleClock() {
        World::Current().On(Phase::Animation, [this] {
            // Destroyed and inactive ones go before any is moved. BaseEnabled adds them again.
            std::erase_if(mMoving, [](const Ref<Particles>& particles) { return !particles || !particles->IsActive(); });
            for (const Ref<Particles>& particles : mMoving)
                particles->Step(World::Current().FrameTime());
        });
    }
    void Add(Particles* particles) {
        // One that is disabled and enabled again between two frames is still listed. Twice in the
        // list, it would move at double speed.
        if (std::ranges::find(mMoving, particles, &Ref<Particles>::Get) == mMoving.end())
            mMoving.push_back(particles);
    }

private:
    std::vector<Ref<Particles>> mMoving;
};

// ---- What content and puzzles call ----

template <class Call> void Particles::Each(const Call& call) {
    for (const Ref<Particles>& particles : Owner()->GetAllBelow<Particles>(true))
        call(*particles);
}

void Particles::Play() {
    Each([](Particles& particles) {
        // With the time back at 0, the bursts come again.
        particles.mPaused = false;
        particles.mEmitting = true;
        particles.mTime = particles.mDue = 0;
    });
}

void Particles::Pause() {
    Each([](Particles& particles) { particles.mPaused = true; });
}

void Particles::Resume() {
    Each([](Particles& particles) { particles.mPaused = false; });
}

void Particles::Stop() {
    // The pause has to end too, or particles still flying would hang in the air.
    Each([](Particles& particles) { particles.mEmitting = particles.mPaused = false; });
}

void Particles::Clear() {
    Each([](Particles& particles) { particles.mParticles.clear(); });
}

void Particles::BaseEnabled() {
    World::Current().Part<ParticleClock>().Add(this);
    if (_PlayWhenEnabled)
        mEmitting = true;
}

// Unlike Stop and Clear, this affects only the component itself.
void Particles::BaseDisabled() {
    mEmitting = mPaused = false;
    mTime = mDue = 0;
    mParticles.clear();
}

// ---- Their way ----

static float Pick(Vec2 range) { return Random::ForLooks(range.x, range.y); }

void Particles::Step(float seconds) {
    if (mPaused || (!mEmitting && mParticles.empty()) || IsGroupHeld())
        return;
    for (Particle& particle : mParticles) {
        particle.age += seconds;
        particle.velocity += _Gravity * seconds;
        particle.at += particle.velocity * seconds;
        particle.angle += particle.spin * seconds;
    }
    // Done before Emit, so that these make room under _MaxCount.
    std::erase_if(mParticles, [](const Particle& particle) { return particle.age >= particle.life; });
    // With a duration of 0, the loop below would never use up its seconds.
    float duration = std::max(_Duration, 0.01f);
    while (mEmitting && seconds > 0) {
        // A frame is split where a round ends: at 0.9 of 1 second, a frame of 0.3 becomes 0.1 and,
        // if it loops, 0.2 of the next round. Emit must come before mTime moves on, because it
        // looks for bursts from mTime onwards.
        float part = std::clamp(duration - mTime, 0.0f, seconds);
        Emit(part);
        seconds -= part;
        mTime += part;
        if (mTime >= duration) {
            mTime = 0;
            mEmitting = _Loop;
        }
    }
}

void Particles::Emit(float seconds) {
    // The fraction is kept for later: at 10 per second, steps of 0.04 add 0.4 each, so the third
    // makes 1.2, sends out one particle and keeps 0.2.
    mDue = std::min(mDue + _Rate * seconds, static_cast<float>(_MaxCount));
    int count = static_cast<int>(mDue);
    mDue -= static_cast<float>(count);
    for (const auto& [time, burst] : _Bursts)
        if (time >= mTime && time < mTime + seconds)
            count += burst;
    Matrix start = _InWorld ? Owner()->ToBoard() : Matrix();
    // Particles beyond _MaxCount are dropped, not put off.
    for (count = std::min(count, _MaxCount - static_cast<int>(mParticles.size())); count > 0; count--) {
        // _ShapeSize is the full width and height. The square root spreads particles evenly over
        // the circle. Without it, they would crowd in the middle.
        Vec2 at;
        if (_Shape == ParticleShape::Box)
            at = Vec2{Random::ForLooks(-0.5f, 0.5f), Random::ForLooks(-0.5f, 0.5f)} * _ShapeSize;
        else if (_Shape == ParticleShape::Circle)
            at = Direction(Random::ForLooks(0, 360)) * std::sqrt(Random::ForLooks()) * 0.5f * _ShapeSize;
        // Half of the spread lies on either side: 90 with a spread of 60 gives 60 to 120 degrees.
        Vec2 velocity = Direction(_Direction + Random::ForLooks(-0.5f, 0.5f) * _Spread) * Pick(_Speed);
        // With _InWorld, the object's scale goes into the size here, as Draw then uses only the
        // board's matrix. The least life keeps the age ratio from dividing by zero.
        mParticles.push_back({.at = start.Point(at),
                              .velocity = start.Direction(velocity),
                              .angle = Pick(_Turn),
                              .spin = Pick(_Spin),
                              .size = Pick(_Size) * start.x.Length(),
                              .age = 0,
                              .life = std::max(Pick(_Life), 0.001f),
                              .color = _Color});
    }
}

// ---- Drawing ----

void Particles::Draw(Painter& painter) const {
    if (!_Sprite)
        return;
    Matrix toWorld = _InWorld ? Owner()->BoardToWorld() : Owner()->ToWorld();
    for (const Particle& particle : mParticles) {
        float age = Ratio(particle.age, particle.life);
        Vec2 right = Direction(particle.angle) * (particle.size * ValueAt(_SizeOverLife, age, 1.0f));
        // The second axis is the first after a quarter turn, so the sprite turns and grows without
        // being distorted.
        DrawSprite(painter, *_Sprite, toWorld * Matrix{right, {-right.y, right.x}, particle.at}, _Sprite->Bounds(),
                   particle.color * ValueAt(_ColorOverLife, age));
    }
}

Box Particles::WorldBounds() const {
    Box box = cNowhere;
    if (!_Sprite)
        return box;
    Matrix toWorld = _InWorld ? Owner()->BoardToWorld() : Owner()->ToWorld();
    // A distance from the sprite's origin, so the particle's angle doesn't matter.
    float radius = std::max(_Sprite->Bounds().min.Length(), _Sprite->Bounds().max.Length());
    for (const Particle& particle : mParticles) {
        Vec2 reach = Vec2{radius, radius} * (particle.size * ValueAt(_SizeOverLife, Ratio(particle.age, particle.life), 1.0f));
        box = box.Around(toWorld.Point(particle.at - reach)).Around(toWorld.Point(particle.at + reach));
    }
    return box;
}

} // namespace Engine
