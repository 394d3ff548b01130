// The part of DanceGame that shows and plays what a hit or a miss does.
#include "App/Sound/VelloSoundManager.h"
#include "DanceGame.h"

namespace Games {

static constexpr float cFullBar = 24, cBarLength = 6.8f; // hits; units of its pointer

// ---- Hits and misses ----

void DanceGame::ShowVerdict(Ref<DanceEntity> entity, DanceEntity::Verdict verdict, Ref<DancePart> part) {
    using enum DanceEntity::Verdict;
    if (verdict == Nothing)
        return;
    PlaySound(verdict == Miss ? _MissSound : _HitSound);
    ShowLineUIFeedback(verdict == Miss ? "Line_grey" : "Line_glow");
    if (verdict == Miss || !part)
        ShowEntityFeedback(entity);
    if (verdict == Miss)
        return;
    if (part)
        ShowEntityFeedback(entity, part);
    if (entity->_EntityParticle)
        entity->_EntityParticle->Play();
    if (!IsTutorialRunning())
        ShowVisualAndTextFeedbacks();
    if (verdict == PartHit)
        return;
    if (IsTutorialRunning())
        OnTutorialHit(entity);
    else
        SetPoints(mPoints + 1);
}

// For example "R_glow" for a red ball that was hit.
Ref<Sprite> DanceGame::EntitySprite(Ref<DanceEntity> entity, bool wasHit) const {
    static const std::map<EntityType, std::string> cStarts = {
        {EntityType::None, ""}, {EntityType::Tapable, "R"}, {EntityType::MultiTap, "P"}, {EntityType::HeldAndRelease, "Y"}};
    return GetSprite(cStarts.at(entity->Type()) + (wasHit ? "_glow" : "_grey"));
}

void DanceGame::ShowEntityFeedback(Ref<DanceEntity> entity) {
    for (const Ref<SpriteRenderer>& renderer : entity->_SpriteRenderers)
        renderer->_Sprite = EntitySprite(entity, entity->_WasExecuted);
}

void DanceGame::ShowEntityFeedback(Ref<DanceEntity> entity, Ref<DancePart> part) {
    SetPicture(part->Get<SpriteRenderer>(), EntitySprite(entity, true));
    if (!entity->_EntityParticle)
        return;
    Ref<Object> particle = entity->_EntityParticle->Owner();
    particle->SetParent(part->Owner(), Keep::LocalPlacement);
    particle->SetLocalPosition({});
    particle->SetScale(1);
}

void DanceGame::SetPoints(int points) {
    mPoints = points;
    ShowFill(Fill());
}

float DanceGame::Fill() const { return std::min(static_cast<float>(mPoints) * (1 + ExtraPoints()) / cFullBar, 1.0f); }

// ---- Cheers ----

template <class T> static T PickForLooks(const std::vector<T>& items) {
    auto index = static_cast<size_t>(Random::ForLooks(0, static_cast<float>(items.size())));
    return items[std::min(index, items.size() - 1)];
}

void DanceGame::ShowVisualAndTextFeedbacks() {
    if (mCombo.IsRunning() || --mHitsToCombo > 0)
        return;
    mHitsToCombo = 3;
    ResetAllFeedbacks(); // content may have shown some of them meanwhile
    std::vector<Ref<Object>> places = _FeedbacksPositions;
    Sequence cheer;
    for (const auto* pictures : {&_VisualFeedbacks, &_TextFeedbacks}) {
        if (pictures->empty() || places.empty())
            continue;
        Ref<Object> picture = PickForLooks(*pictures)->Owner(), place = PickForLooks(places);
        std::erase(places, place);
        picture->SetParent(place, Keep::LocalPlacement);
        picture->SetLocalPosition({});
        cheer.Insert(0, ScaleTo(picture, 2, 1)).Insert(1, ScaleTo(picture, 0, 1));
    }
    cheer.Insert(1, [this] { PlaySound(_TextFeedbackSound); });
    mCombo = Play(cheer);
}

void DanceGame::ResetAllFeedbacks() {
    for (const auto* pictures : {&_VisualFeedbacks, &_TextFeedbacks})
        for (const Ref<SpriteRenderer>& picture : *pictures)
            picture->Owner()->SetScale(0);
    if (_ComboFeedback)
        _ComboFeedback->Owner()->SetScale(0);
}

// ---- The line ----

void DanceGame::ShowLineUIFeedback(const std::string& key) { SetPicture(_EndingLine, GetSprite(key)); }

void DanceGame::ShowTapFeedback() {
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

void DanceGame::ShowHeldFeedback(float xScale, bool hideGlow) {
    if (!_EndingLineGlow)
        return;
    mTapGlow.Kill();
    mHeldGlow.Kill();
    SetShown(_EndingLineGlow, true);
    _EndingLineGlow->_Color.a = 1;
    mHeldGlow = Play(ScaleXTo(_EndingLineGlow->Owner(), xScale, 0.35f, {.complete = [this, hideGlow] {
                                  if (!hideGlow)
                                      ResetTapUI();
                              }}));
}

void DanceGame::ResetTapUI() {
    if (!_EndingLineGlow)
        return;
    SetShown(_EndingLineGlow, false);
    _EndingLineGlow->_Color = {1, 1, 1, 0};
    _EndingLineGlow->Owner()->SetScale(1);
}

// ---- Bar, texts and dancers ----

void DanceGame::ShowFill(float fill) {
    if (_BarFill)
        _BarFill->SetScale({fill, fill > 0 ? 1.0f : 0.0f});
    if (_BarPointer)
        _BarPointer->SetLocalPosition({fill * cBarLength, 0});
}

void DanceGame::ShowWaveText(float delay) {
    Ref<Label> label = WaveLabel();
    if (!label)
        return;
    HideWaveText();
    SetShown(label, true);
    std::string title = _WaveText.GetLocalized();
    label->_Text = fmt::format("{} {}", title.empty() ? "Wave" : title, mLevelIndex + 1);
    Vec2 end = destinationTransform->LocalPosition();
    mWaveTitle = Play(Sequence()
                          .Interval(delay)
                          .Append(LocalMoveTo(label->Owner(), end, Distance(label->Owner()->LocalPosition(), end)))
                          .Join(FadeTo(label, 0, 5))
                          .Append([this] { HideWaveText(); }));
}

void DanceGame::HideWaveText() {
    Ref<Label> label = WaveLabel();
    if (!label)
        return;
    mWaveTitle.Kill();
    SetShown(label, false);
    label->Owner()->SetLocalPosition(mWaveTextInitialPos);
    label->_Color.a = 1;
}

void DanceGame::DisplaySequenceText(const std::string& text) {
    SetShown(SequenceLabel(), !text.empty());
    SetText(SequenceLabel(), text);
}

void DanceGame::ShowLevelFailPanel(bool overlay, bool text) {
    SetShown(_BlackOverlay, overlay);
    SetShown(_PanelText, text);
    if (_TimerText)
        _TimerText->Owner()->SetScale(0);
}

void DanceGame::StartAnimationsAfterDialogs(bool start) {
    for (const Ref<Skeleton>& dancer : _SkeletonAnimations)
        if (dancer)
            dancer->SetEnabled(start);
}

// ---- Music ----

void DanceGame::PlayBGMSound(float fadeSeconds) {
    if (!_BGMClip)
        return;
    mMusic = VelloSoundManager::GetSoundAudio(VelloSoundManager::PlaySound(_BGMClip, true));
    if (mMusic && fadeSeconds > 0)
        mMusic->SetVolume(1, fadeSeconds, 0);
}

void DanceGame::StopBGMSound(float fadeSeconds) {
    if (!mMusic)
        return;
    mMusic->FadeOutSeconds = fadeSeconds;
    std::exchange(mMusic, nullptr)->Stop();
}

void DanceGame::Paused(bool paused) {
    if (!mMusic)
        return;
    if (paused)
        mMusic->Pause();
    else
        mMusic->Resume();
}

} // namespace Games
