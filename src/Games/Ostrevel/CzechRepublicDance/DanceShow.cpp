/*
 * Turns what the derived game reports into pictures, tweens, texts and music. Pictures come from
 * string keys, those of an entity being made from its type and whether it was hit. Effects that
 * can overlap keep a ticket: a running cheer or tap glow swallows the next one, while a held glow
 * or a wave title replaces the one before. SetUp has to run before cheers and wave texts, because
 * it drops null pictures and remembers where the title rests.
 */
#include "DanceShow.h"

#include "App/Sound/VelloSoundManager.h"

namespace Games {

// A fill of 0.5 puts the pointer at 3.4.
static constexpr float cBarLength = 6.8f; // in units of its pointer

bool DanceShow::SetUp() {
    // Later code picks from these lists and dereferences the result without a check, so nulls have
    // to go first.
    std::erase(_VisualFeedbacks, nullptr);
    std::erase(_TextFeedbacks, nullptr);
    if (WaveLabel())
        mWaveTextInitialPos = WaveLabel()->Owner()->LocalPosition();
    return true;
}

void DanceShow::ShowSolved() {
    StopBGMSound(0);
    ResetLineUI();
    ShowFill(1);
}

// ---- Hits and misses ----

void DanceShow::ShowHit(Ref<DanceEntity> entity, Ref<DancePart> part) {
    PlaySound(_HitSound);
    ShowLineUIFeedback("Line_glow");
    // A hit on a part changes the picture of that part alone. The whole entity takes its picture
    // from WasHit(), so the hit must be recorded in the entity before this is called.
    if (part)
        SetPicture(part->Get<SpriteRenderer>(), EntitySprite(entity, true));
    else
        ShowEntityFeedback(entity);
    Ref<Particles> particles = entity->_EntityParticle;
    // The entity has one particle object for all its parts, so it is moved to the part just hit
    // before it plays.
    if (part && particles) {
        particles->Owner()->SetParent(part->Owner(), Keep::LocalPlacement);
        particles->Owner()->SetLocalPosition({});
        particles->Owner()->SetScale(1);
    }
    if (particles)
        particles->Play();
}

void DanceShow::ShowMiss(Ref<DanceEntity> entity) {
    PlaySound(_MissSound);
    ShowLineUIFeedback("Line_grey");
    ShowEntityFeedback(entity);
}

// For example "R_glow" for a red ball that was hit.
Ref<Sprite> DanceShow::EntitySprite(Ref<DanceEntity> entity, bool wasHit) const {
    static const std::map<EntityType, std::string> cStarts = {
        {EntityType::None, ""}, {EntityType::Tapable, "R"}, {EntityType::MultiTap, "P"}, {EntityType::HeldAndRelease, "Y"}};
    // For a purple ball that was missed this gives "P_grey". A type that is absent from the map
    // makes at() throw.
    return GetSprite(cStarts.at(entity->Type()) + (wasHit ? "_glow" : "_grey"));
}

void DanceShow::ShowEntityFeedback(Ref<DanceEntity> entity) {
    for (const Ref<SpriteRenderer>& renderer : entity->_SpriteRenderers)
        renderer->_Sprite = EntitySprite(entity, entity->WasHit());
}

// ---- Cheers ----

template <class T> static T PickForLooks(const std::vector<T>& items) {
    // The list must not be empty, or size() - 1 wraps round. The min covers a random number equal
    // to the upper bound: with 3 items, 2.9 and 3.0 both give index 2.
    auto index = static_cast<size_t>(Random::ForLooks(0, static_cast<float>(items.size())));
    return items[std::min(index, items.size() - 1)];
}

void DanceShow::ShowVisualAndTextFeedbacks() {
    // The counter begins at 4 and is set back to 3, so the first cheer comes with the fourth call
    // and later ones with every third. Calls during a cheer don't count, since the decrement is
    // then skipped.
    if (mCombo.IsRunning() || --mHitsToCombo > 0)
        return;
    mHitsToCombo = 3;
    ResetAllFeedbacks(); // content may have shown some of them meanwhile
    // A copy, from which each chosen place is removed, so that the two pictures don't land on the
    // same one. With a single place only the first picture appears.
    std::vector<Ref<Object>> places = _FeedbacksPositions;
    Sequence cheer;
    for (const auto* pictures : {&_VisualFeedbacks, &_TextFeedbacks}) {
        if (pictures->empty() || places.empty())
            continue;
        Ref<Object> picture = PickForLooks(*pictures)->Owner(), place = PickForLooks(places);
        std::erase(places, place);
        picture->SetParent(place, Keep::LocalPlacement);
        picture->SetLocalPosition({});
        // Both pictures grow to double size in the first second and shrink to nothing in the next,
        // together.
        cheer.Insert(0, ScaleTo(picture, 2, 1)).Insert(1, ScaleTo(picture, 0, 1));
    }
    cheer.Insert(1, [this] { PlaySound(_TextFeedbackSound); });
    mCombo = Play(cheer);
}

void DanceShow::ResetAllFeedbacks() {
    for (const auto* pictures : {&_VisualFeedbacks, &_TextFeedbacks})
        for (const Ref<SpriteRenderer>& picture : *pictures)
            picture->Owner()->SetScale(0);
    if (_ComboFeedback)
        _ComboFeedback->Owner()->SetScale(0);
}

// ---- The line ----

void DanceShow::ShowLineUIFeedback(const std::string& key) { SetPicture(_EndingLine, GetSprite(key)); }

void DanceShow::ShowTapFeedback() {
    // Quick taps don't restart the glow; it runs its 0.7 seconds to the end.
    if (mTapGlow.IsRunning() || !_EndingLineNormal || !_EndingLineGlow)
        return;
    ResetTapUI();
    SetShown(_EndingLineGlow, true);
    Ref<Object> glow = _EndingLineGlow->Owner();
    mTapGlow = Play(Sequence()
                        .Append(FadeTo(_EndingLineGlow, 1, 0.35f))
                        .Join(ScaleTo(glow, {2, 1}, 0.35f))
                        .Append(ScaleTo(glow, 1, 0.35f))
                        .Join(FadeTo(_EndingLineGlow, 0, 0.35f))
                        .Append([this] { ResetTapUI(); }));
}

void DanceShow::ShowHeldFeedback(float xScale, bool hideGlow) {
    if (!_EndingLineGlow)
        return;
    // Both tickets drive the same glow object, so either would otherwise go on changing it during
    // the new tween.
    mTapGlow.Kill();
    mHeldGlow.Kill();
    SetShown(_EndingLineGlow, true);
    _EndingLineGlow->_Color.a = 1;
    mHeldGlow = Play(ScaleXTo(_EndingLineGlow->Owner(), xScale, 0.35f, {.complete = [this, hideGlow] {
                                  // With hideGlow false the glow is put away once the tween ends;
                                  // with true it stays visible at xScale.
                                  if (!hideGlow)
                                      ResetTapUI();
                              }}));
}

void DanceShow::ResetTapUI() {
    if (!_EndingLineGlow)
        return;
    SetShown(_EndingLineGlow, false);
    _EndingLineGlow->_Color = {1, 1, 1, 0};
    _EndingLineGlow->Owner()->SetScale(1);
}

// ---- Bar, texts and dancers ----

void DanceShow::ShowFill(float fill) {
    // An empty bar is flattened in height too. The fill isn't clamped here, so callers keep it
    // between 0 and 1.
    if (_BarFill)
        _BarFill->SetScale({fill, fill > 0 ? 1.0f : 0.0f});
    if (_BarPointer)
        _BarPointer->SetLocalPosition({fill * cBarLength, 0});
}

void DanceShow::ShowWaveText(int wave, Vec2 end, float delay) {
    Ref<Label> label = WaveLabel();
    if (!label)
        return;
    // Has to come before the label is shown, because it hides it. It also returns the label to its
    // resting place, from which the distance below is measured.
    HideWaveText();
    SetShown(label, true);
    std::string title = _WaveText.GetLocalized();
    label->_Text = fmt::format("{} {}", title.empty() ? "Wave" : title, wave);
    mWaveTitle = Play(Sequence()
                          .Interval(delay)
                          .Append(LocalMoveTo(label->Owner(), end, Distance(label->Owner()->LocalPosition(), end)))
                          .Join(FadeTo(label, 0, 5))
                          .Append([this] { HideWaveText(); }));
}

void DanceShow::HideWaveText() {
    Ref<Label> label = WaveLabel();
    if (!label)
        return;
    mWaveTitle.Kill();
    SetShown(label, false);
    label->Owner()->SetLocalPosition(mWaveTextInitialPos);
    label->_Color.a = 1;
}

void DanceShow::DisplaySequenceText(const std::string& text) {
    SetShown(SequenceLabel(), !text.empty());
    SetText(SequenceLabel(), text);
}

void DanceShow::ShowLevelFailPanel(bool overlay, bool text) {
    SetShown(_BlackOverlay, overlay);
    SetShown(_PanelText, text);
    // The countdown is scaled to nothing whichever parts of the panel are shown.
    if (_TimerText)
        _TimerText->Owner()->SetScale(0);
}

void DanceShow::StartAnimationsAfterDialogs(bool start) {
    for (const Ref<Skeleton>& dancer : _SkeletonAnimations)
        if (dancer)
            dancer->SetEnabled(start);
}

// ---- Music ----

void DanceShow::Enabled() { VelloSoundManager::PauseAllAmbience(); }
void DanceShow::BaseDisabled() { VelloSoundManager::ResumeAllAmbience(); }

void DanceShow::PlayBGMSound(float fadeSeconds) {
    // A held mMusic means that music is already there, even if paused, so a second call changes
    // nothing.
    if (!_BGMClip || mMusic)
        return;
    mMusic = VelloSoundManager::GetSoundAudio(VelloSoundManager::PlaySound(_BGMClip, true));
    if (mMusic && fadeSeconds > 0)
        mMusic->SetVolume(1, fadeSeconds, 0);
}

void DanceShow::StopBGMSound(float fadeSeconds) {
    if (!mMusic)
        return;
    mMusic->FadeOutSeconds = fadeSeconds;
    // Emptying mMusic lets the next PlayBGMSound start afresh, and makes a repeated stop harmless.
    std::exchange(mMusic, nullptr)->Stop();
}

void DanceShow::Paused(bool paused) {
    if (!mMusic)
        return;
    if (paused)
        mMusic->Pause();
    else
        mMusic->Resume();
}

} // namespace Games
