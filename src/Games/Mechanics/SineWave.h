#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// A moving sine wave, which can be compared with another one. Once it is put on the other wave, it stops. It begins at the
// marker, and lies above the middle of its object's parent, wherever its own object is.
class SineWave : public Component {
public:
    Ref<LineRenderer> REQUIRED(_SineWave);
    float FIELD(_Amplitude);
    float FIELD(_Frequency);
    float FIELD(_PhaseShift);
    float FIELD(animSpeed, 1);         // the speed at which it scrolls
    Ref<Object> REQUIRED(_StartPoint); // marks the left end

    // "raise" is added to all heights before they are doubled.
    void SetUpLine(int points, float spacing, float raise);
    void StartOver();             // begins again with the values from content
    void ResetSineWave();         // only amplitude, frequency and phase shift. Does nothing if the wave is on another one
    void Retune(float frequency); // changes the frequency without a jump in the picture

    bool IsNear(const SineWave& target, float tolerance) const; // compares amplitude, frequency and every fifth point
    void LieOn(const SineWave& target);
    bool IsMatched() const { return mIsMatched; }
    SHOWN(IsMatched);

private:
    void Frame() override;
    void Draw(std::vector<Vec2> points);

    float mSpacing = 0, mRaise = 0;
    float mInitAmp = 0, mInitFreq = 0, mInitPhase = 0, mInitSpeed = 0;
    float mScroll = 0, mShift = 0;
    bool mIsMatched = false;
    std::vector<Vec2> mPoints; // the points on the board
};

} // namespace Games
