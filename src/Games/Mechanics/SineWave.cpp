/*
 * Computes a scrolling sine curve in each frame and hands its points to a line renderer. SetUpLine
 * comes first: it makes the points and remembers the values that StartOver and ResetSineWave bring
 * back. IsNear compares the points last drawn, and LieOn copies the target's points and freezes
 * the wave until StartOver.
 */
#include "Games/Mechanics/SineWave.h"

#include <algorithm>
#include <numbers>

namespace Games {

static constexpr float cHeight = 2; // the height of a wave with an amplitude of 1
static constexpr size_t cComparedPoint = 5;

void SineWave::SetUpLine(int points, float spacing, float raise) {
    mPoints.assign(points, {});
    mSpacing = spacing;
    mRaise = raise;
    mInitAmp = _Amplitude;
    mInitFreq = _Frequency;
    mInitPhase = _PhaseShift;
    mInitSpeed = animSpeed;
}

void SineWave::StartOver() {
    // Has to be cleared first, since ResetSineWave leaves a matched wave alone.
    mIsMatched = false;
    mScroll = mShift = 0;
    animSpeed = mInitSpeed;
    ResetSineWave();
}

void SineWave::ResetSineWave() {
    if (mIsMatched)
        return;
    _Amplitude = mInitAmp;
    Retune(mInitFreq);
    _PhaseShift = mInitPhase;
}

void SineWave::Retune(float frequency) {
    // Keeps mShift + mScroll * _Frequency the same. At a scroll of 4, a change from 2 to 3 lowers
    // mShift by 4: 0 + 8 becomes -4 + 12.
    mShift -= mScroll * (frequency - _Frequency);
    _Frequency = frequency;
}

bool SineWave::IsNear(const SineWave& target, float tolerance) const {
    if (std::abs(std::abs(_Amplitude) - target._Amplitude) > tolerance || std::abs(_Frequency - target._Frequency) > tolerance)
        return false;
    for (size_t i = 0; i < std::min(mPoints.size(), target.mPoints.size()); i += cComparedPoint)
        if (std::abs(mPoints[i].y - target.mPoints[i].y) >= tolerance)
            return false;
    return true;
}

void SineWave::LieOn(const SineWave& target) {
    Draw(target.mPoints);
    mIsMatched = true;
}

void SineWave::Frame() {
    if (mIsMatched || IsGroupHeld())
        return;
    mScroll += animSpeed * World::Current().FrameTime();
    std::vector<Vec2> points(mPoints.size());
    float left = _StartPoint->BoardPosition().x, middle = Owner()->Parent()->BoardPosition().y;
    // With 100 points this is 10, so at a spacing of 0.1 a frequency of 1 gives one whole wave
    // along the line.
    float wholeLine = 0.1f * static_cast<float>(points.size());
    for (size_t i = 0; i < points.size(); i++) {
        float x = left + mSpacing * static_cast<float>(i);
        float along = x * 2 * std::numbers::pi_v<float> / wholeLine + mScroll;
        points[i] = {x, middle + cHeight * (mRaise + _Amplitude * std::sin(_PhaseShift + mShift + along * _Frequency))};
    }
    Draw(std::move(points));
}

void SineWave::Draw(std::vector<Vec2> points) {
    // These stay in board space, so that IsNear can compare waves whose objects lie apart.
    mPoints = std::move(points);
    _SineWave->_Points.clear();
    for (Vec2 point : mPoints)
        _SineWave->_Points.push_back(_SineWave->Owner()->ToLocal(Owner()->BoardToWorld(point)));
}

} // namespace Games
