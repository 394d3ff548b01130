#pragma once
// A switch box whose lamps light up one after another. The player taps them in the same order; an OK button shows it
// again. Each right answer turns the needles by a quarter and brings a longer sequence. Solved after the last one.
// "Liechtenstein-CircuitSwitchBoxPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Recall.h"

namespace com::quarrow::ozc::liechtensteincircuitswitchpuzzle {

class LiechtensteinPuzzleManager;

struct LevelInfo {
    std::vector<int> FIELD(_GlowSequence); // ids of lamps
};

class LiechtensteinPuzzleDatabase : public DataAsset {
public:
    std::vector<LevelInfo> FIELD(_Levels);
};

class LiechtensteinPuzzleLightButtons : public Piece<LiechtensteinPuzzleManager>, public PointerDownHandler, public TwoThumbs {
public:
    int FIELD(_MyID);
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer); // shows nothing while it is dark
    Ref<Sprite> FIELD(lightGLowSprite), FIELD(greySprite);
    Ref<SoundClip> FIELD(btnTapSound), FIELD(btnGlowSound);

    void Light(bool lit);
    void ShowGrey() { mySpriteRenderer->_Sprite = greySprite; }
    void Reset();
    void ShowTap();

private:
    void OnPointerDown(PointerEvent&) override;

    TweenTicket mPulse;
};
using Lamp = LiechtensteinPuzzleLightButtons;

class LiechtensteinPuzzleOkButton : public Piece<LiechtensteinPuzzleManager>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> FIELD(spriteRenderer); // shows the pressedSprite for a moment
    Ref<Sprite> FIELD(pressedSprite);
    Ref<SoundClip> FIELD(btnTapSound);

    void Reset();

private:
    void OnPointerDown(PointerEvent&) override;
};

class LiechtensteinPuzzleManager : public Puzzle {
public:
    std::vector<Ref<Lamp>> REQUIRED(lightButtonLists);
    std::vector<Ref<Object>> FIELD(needleObjects);
    Ref<LiechtensteinPuzzleDatabase> REQUIRED(database);
    Ref<Object> FIELD(defaultFeedbackLight), FIELD(redLightObject), FIELD(greenLightObject);
    Ref<SoundClip> FIELD(correctFeedbackSound), FIELD(wrongFeedbackSound), FIELD(needleRotateSound);

    LiechtensteinPuzzleManager();

    void OnLampTapped(Ref<Lamp> lamp);
    void StartGlow(float delay = 0); // shows the present sequence, unless it is being shown
    int WantedLamp() const { return mSequence.Next(); }
    SHOWN(WantedLamp);

private:
    enum class Feedback { None, Right, Wrong };

    bool SetUp() override;
    void LayOut() override;
    void Ready() override { StartGlow(1); }
    void Closed() override;
    void ShowSolved() override;

    Routine GlowingLights(float delay);
    Routine LevelCompleteHandler();
    Routine LevelFailHandler();
    void LightAll();
    void TurnNeedles();
    void ShowFeedback(Feedback feedback);
    void ReleaseButtons();
    void ResetLamps();

    Recall mSequence;
    int mCurrentLevel = 0;
    std::vector<float> mNeedleStarts; // degrees
    RoutineTicket mShow, mFailure;
};

} // namespace com::quarrow::ozc::liechtensteincircuitswitchpuzzle
