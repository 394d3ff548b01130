#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// A sine wave that scrolls along a line. Once it lies on another one, it stands.
class SineWave : public Component {
public:
    Ref<LineRenderer> REQUIRED(_SineWave); // on the same object
    float FIELD(_Amplitude);
    float FIELD(_Frequency);
    float FIELD(_PhaseShift);
    float FIELD(animSpeed, 1);         // at which it scrolls
    Ref<Object> REQUIRED(_StartPoint); // its left end; its height is that of the wave's parent

    // The raise is added to all heights, and doubled like the amplitude.
    void SetUpLine(int points, float spacing, float raise);
    void StartOver();             // with the values that content has given it
    void ResetSineWave();         // only amplitude, frequency and phase shift, and nothing once it lies on another
    void Retune(float frequency); // changes it without a jump of the part that is seen

    bool IsNear(const SineWave& target, float tolerance) const; // in its numbers, and in each fifth point
    void LieOn(const SineWave& target);
    bool IsMatched() const { return mIsMatched; }
    SHOWN(IsMatched);

private:
    void Frame() override;

    float mSpacing = 0, mRaise = 0;
    float mInitAmp = 0, mInitFreq = 0, mInitPhase = 0, mInitSpeed = 0;
    float mScroll = 0, mShift = 0;
    bool mIsMatched = false;
};

} // namespace Games
