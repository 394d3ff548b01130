#pragma once
#include "App/Localization/LocaleString.h"
#include "DanceEntity.h"

namespace Brackmoor::Sound {
class Audio;
}

namespace Games {

// What a dance shows and plays. It knows no rules. DanceGame derives from it, because content sets the fields of both on one
// component.
class DanceShow : public Puzzle {
public:
    std::vector<Ref<Skeleton>> FIELD(_SkeletonAnimations); // the dancers
    Ref<Object> FIELD(_UIElements);                        // hidden when it is solved
    Ref<Object> FIELD(_BarFill);                           // its scale is the bar
    Ref<Object> FIELD(_BarPointer);                        // stands at the end of the bar
    Ref<SpriteRenderer> FIELD(_EndingLine);                // the line: at rest, or as the last hit or miss has left it
    Ref<SpriteRenderer> FIELD(_EndingLineNormal);          // if there is none, taps don't glow
    Ref<SpriteRenderer> FIELD(_EndingLineGlow);
    std::vector<Ref<SpriteRenderer>> FIELD(_VisualFeedbacks); // one of each kind cheers every few hits
    std::vector<Ref<SpriteRenderer>> FIELD(_TextFeedbacks);
    std::vector<Ref<Object>> FIELD(_FeedbacksPositions);
    Ref<SpriteRenderer> FIELD(_ComboFeedback);
    Ref<Object> FIELD(_BlackOverlay); // lies behind the words of a lost game, and behind its countdown
    Ref<Label> FIELD(_PanelText);
    Ref<Label> FIELD(_TimerText);

    LocaleString FIELD(_WaveText);
    LocaleString FIELD(_LevelFailText);
    LocaleString FIELD(_TryAgainText);
    LocaleString FIELD(_SequenceCompleteText);
    LocaleString FIELD(_SequenceFailText);

    Ref<SoundClip> FIELD(_BGMClip); // the music
    Ref<SoundClip> FIELD(_BGM);     // isn't heard, but without it only the tutorial has music
    Ref<SoundClip> FIELD(_HitSound);
    Ref<SoundClip> FIELD(_MissSound);
    Ref<SoundClip> FIELD(_TextFeedbackSound);
    Ref<SoundClip> FIELD(_LevelCompleteSound);
    Ref<SoundClip> FIELD(_LevelFailSound);
    Ref<SoundClip> FIELD(_TimerSound);

    void ResetLineUI() { ShowLineUIFeedback("Line_normal"); }

protected:
    using Puzzle::Puzzle;

    // ---- What content names differently in the two games ----
    virtual Ref<Sprite> GetSprite(const std::string& key) const = 0;
    virtual Ref<Label> WaveLabel() const = 0;
    virtual Ref<Label> SequenceLabel() const = 0;

    bool SetUp() override;
    void ShowHit(Ref<DanceEntity> entity, Ref<DancePart> part); // of the whole, if the part is null
    void ShowMiss(Ref<DanceEntity> entity);
    void ShowEntityFeedback(Ref<DanceEntity> entity);
    void ShowVisualAndTextFeedbacks();
    void ResetAllFeedbacks();
    void ShowTapFeedback();
    void ShowHeldFeedback(float xScale, bool hideGlow);
    void ResetTapUI();
    void ShowFill(float fill);
    void ShowWaveText(int wave, Vec2 end, float delay);
    void DisplaySequenceText(const std::string& text);
    void ShowLevelFailPanel(bool overlay, bool text);
    void StartAnimationsAfterDialogs(bool start);
    void PlayBGMSound(float fadeSeconds); // unless it plays already
    void StopBGMSound(float fadeSeconds);

private:
    void ShowSolved() override;
    void Enabled() override;
    void BaseDisabled() override;
    void Opened() override { Paused(false); }
    void Paused(bool paused) override;
    void Closed() override { Paused(true); }
    void Destroyed() override { StopBGMSound(0); }

    Ref<Sprite> EntitySprite(Ref<DanceEntity> entity, bool wasHit) const;
    void ShowLineUIFeedback(const std::string& key);
    void HideWaveText();

    int mHitsToCombo = 4; // goes on from game to game
    TweenTicket mCombo, mTapGlow, mHeldGlow, mWaveTitle;
    Vec2 mWaveTextInitialPos;
    std::shared_ptr<Brackmoor::Sound::Audio> mMusic;
};

} // namespace Games
