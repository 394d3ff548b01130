/*
 * Plays a melody with lit keys and lets the player repeat it, level by level. LayOut sets the
 * first level at the opening and starts Begin, which leads to PlayLevel; each tap then runs
 * through Press. A wrong key leads back to PlayLevel, a right one waits for the next, and the last
 * right one goes to ChangeLevel, which plays the next level or completes the puzzle. mMelody holds
 * the keys asked for and those entered, and mLevelIndex picks the sounds and the light. Each of
 * these routines holds a busy lock, so taps count only between them.
 */
#include "CyprusDj.h"

#include "App/Sound/VelloSoundManager.h"

namespace com::quarrow::ozc::cyprusdjminigamepuzzle {

DATA_ASSET(CyprusPuzzleDatabase)
COMPONENT(DJ_Keys)
COMPONENT(CyprusDJMiniGameManager, OnPlayButtonClicked, PlayButtonAssociatedSound)

static constexpr int cDisc = 1, cEqualiser = 2; // among the skeletons

// ---- The keys ----

void DJ_Keys::OnPointerClick(PointerEvent&) { Game()->OnKeyTapped(this); }

// Switching off also lowers the key again. Switching on leaves the order alone, so the key that
// ShowTap has raised stays on top.
void DJ_Keys::SetGlowState(bool value) {
    SetLit(clickedPiece, value);
    if (!value)
        SetSortingOrderForEntity(true);
}

void DJ_Keys::SetSortingOrderForEntity(bool resetToDefault) {
    // Counted from the default and not from the present value, so repeated calls don't add up: a
    // default of 5 gives 6 however often the key is raised.
    clickedPiece->_Order = mDefaultEntitySortingOrder + (resetToDefault ? 0 : 1);
}

void DJ_Keys::ResetEntitySprite() {
    SetSortingOrderForEntity(true);
    AssignClickedEntitySpriteFromList(false, _Index, false, false);
}

// Builds the sprite's name. For key 3 it is "3" at rest, "3_green" or "3_red" when tapped, and
// "3_grey" when another key was tapped; grey wins if both flags are set. With showFeedback, the
// check also plays sounds and animations, so just one key per tap may ask for it.
void DJ_Keys::AssignClickedEntitySpriteFromList(bool isFeedbackSprite, int id, bool showFeedback, bool isInActive) {
    std::string suffix;
    if (showFeedback)
        suffix = Game()->CheckIfValidEntityClicked() ? "_green" : "_red";
    if (isInActive)
        suffix = "_grey";
    clickedPiece->_Sprite = Game()->GetSpritesFromList(isFeedbackSprite, std::to_string(id) + suffix);
}

void DJ_Keys::AssignSpritesOnLevelComplete(bool isFeedbackSprite, int id) {
    clickedPiece->_Sprite = Game()->GetSpritesFromList(isFeedbackSprite, std::to_string(id) + "_green");
}

// ---- What the host calls ----

CyprusDJMiniGameManager::CyprusDJMiniGameManager()
    : Puzzle({.id = "Cyprus-DJMiniGamePuzzle",
              .completion = cButtonsBackBetween,
              .hides = Buttons::Close,
              .resetsToStart = false,
              .pausesUnder = cAnyCover}) {}

bool CyprusDJMiniGameManager::SetUp() {
    if (outputSequence.empty())
        return WrongData("outputSequence needs a level or more");
    // Each character is one key, so a level can use only keys 0 to 9. With seven keys, '6' passes
    // and '7' is refused. An empty level is refused too, and entries beyond Levels() aren't looked
    // at.
    for (const std::string& keys : outputSequence | std::views::take(Levels()))
        if (keys.empty() ||
            !std::ranges::all_of(keys, [this](char key) { return key >= '0' && key - '0' < std::ssize(Dj_Keys); }))
            return WrongData("outputSequence \"{}\" needs digits of keys", keys);
    // A tap enters the _Index, while the lights find a key by its place in Dj_Keys. If the two
    // differed, the player would have to tap another key than the one that glowed.
    for (int place = 0; const Ref<DJ_Keys>& key : Dj_Keys)
        if (key->_Index != place++)
            return WrongData("the _Index of {} isn't its place in Dj_Keys", key->Who());
    return true;
}

// A reset keeps the levels that are done, and the melody waits for the play button.
void CyprusDJMiniGameManager::LayOut() {
    mMelody.Forget();
    if (IsOpening()) {
        SetLevel(0);
        for (const Ref<SpriteRenderer>& light : lights)
            SetPicture(light, _PuzzleDatabase->_BlueSp);
        Schedule(Begin());
    } else {
        DarkenKeys();
        SetLit(playButtonRenderer, false);
        Animate(cEqualiser, "Equilizer_Stop", false);
    }
    ShowLight(mLevelIndex, _PuzzleDatabase->_BlueSp);
}

// Enabled and BaseDisabled belong together: what the first pauses, the second resumes.
void CyprusDJMiniGameManager::Enabled() { VelloSoundManager::PauseAllAmbience(); }
void CyprusDJMiniGameManager::BaseDisabled() { VelloSoundManager::ResumeAllAmbience(); }

void CyprusDJMiniGameManager::ShowSolved() {
    ShowAllGreen();
    PlaySound(Jingle());
}

void CyprusDJMiniGameManager::Solved() {
    SetLit(playButtonRenderer, false);
    EnableAnimations(false);
}

// ---- The melody ----

void CyprusDJMiniGameManager::SetLevel(int level) {
    // The text "031" becomes the keys 0, 3, 1. SetUp has checked only the first Levels() entries,
    // so the level must be below that number.
    mLevelIndex = level;
    std::vector<int> keys;
    for (char key : outputSequence[level])
        keys.push_back(key - '0');
    mMelody.Ask(std::move(keys));
}

Routine CyprusDJMiniGameManager::Begin() {
    // Held until PlayLevel is over, so no tap gets in between the wait and the melody.
    Lock busy = Busy();
    co_await Seconds(2); // one to grow, and one to look at the desk
    co_await PlayLevel();
}

void CyprusDJMiniGameManager::OnPlayButtonClicked() {
    if (TakesInput())
        Schedule(PlayLevel());
}

Routine CyprusDJMiniGameManager::PlayLevel() {
    Lock busy = Busy();
    sounds.StopAll();
    // Drops what was entered, so each replay, also the one after a mistake, begins the player's
    // attempt anew.
    mMelody.Forget();
    DarkenKeys();
    ShowLight(mLevelIndex, _PuzzleDatabase->_BlueSp);
    EnableAnimations(true);

    double seconds = Melody() ? Melody()->Length() : 0;
    sounds.Play(Melody());
    SetPicture(playButtonRenderer, GetSpritesFromList(false, "PlayButton"));
    SetLit(playButtonRenderer, true);
    Animate(cEqualiser, "Equilizer_Playing", true);
    Animate(cDisc, "Disc", true);
    TweenTicket lighting = Play(LightKeys(seconds));
    co_await Seconds(seconds);
    SetLit(playButtonRenderer, false);
    Animate(cEqualiser, "Equilizer_Stop", false);
    // The lights can outlast the sound, above all without a melody, when the wait before this is 0
    // seconds. Only after both do the keys go dark.
    co_await lighting;
    DarkenKeys();
}

// Designers tune a melody and the lengths of its notes to each other: from one light to the next, it takes the length of the note
// divided by that of the melody, and a key glows for the length of the melody divided by that of all notes of the level.
Sequence CyprusDJMiniGameManager::LightKeys(double melodySeconds) {
    // With a melody of 4 seconds, notes of 2 seconds each and 8 seconds for all notes of the
    // level, the lights start at 0, 0.5, 1 and so on, and each glows for 4 / 8 = 0.5 seconds. The
    // sum runs over the level's list of clips, not over the keys asked for.
    double start = 0, notesSeconds = 0;
    for (const Ref<SoundClip>& note : GetAudioClipsAccordingToLevel())
        notesSeconds += note ? note->Length() : 0;
    std::vector<float> starts;
    for (int key : mMelody.Asked()) {
        double note = NoteOf(key) ? NoteOf(key)->Length() : 0;
        starts.push_back(static_cast<float>(start));
        start += melodySeconds > 0 ? note / melodySeconds : 0;
    }
    auto glow = notesSeconds > 0 ? static_cast<float>(melodySeconds / notesSeconds) : 0;
    // It is 0 if the melody or all the notes have no length. The starts are replaced as well,
    // since without a melody they would all be 0.
    if (glow == 0) { // a tune without sounds is played in silence
        starts = EvenStarts(starts.size(), 0, 1);
        glow = 0.5f;
    }
    // The keys are looked up when each light changes, so the level must stay the same until the
    // sequence ends. PlayLevel sees to that by waiting for it.
    return LightInTurn(starts, glow, [this](int number, bool lit) { Dj_Keys[mMelody.Asked()[number]]->SetGlowState(lit); });
}

// ---- The player's turn ----

void CyprusDJMiniGameManager::OnKeyTapped(Ref<DJ_Keys> key) {
    if (TakesInput())
        Schedule(Press(key));
}

Routine CyprusDJMiniGameManager::Press(Ref<DJ_Keys> key) {
    Lock busy = Busy();
    // Must come before ShowTap, which colours the key by asking mMelody whether the entries are
    // right so far.
    mMelody.Enter(key->_Index);
    sounds.Play(NoteOf(key->_Index));
    ShowTap(key);
    bool isRight = mMelody.IsRight(), isDone = isRight && mMelody.IsFull();
    // A wrong key replays the level at once, wherever it falls, but the level's light turns red
    // only if it was the last one. PlayLevel makes it blue again.
    if (!isRight && mMelody.IsFull())
        ShowLight(mLevelIndex, _PuzzleDatabase->_RedSp);
    Lock hidden = Hide(isDone ? Buttons::Both : Buttons::None);
    co_await Seconds(0.289);
    // Lets the buttons go before the next routine, which may run for a whole melody.
    hidden = {};
    if (!isRight) {
        co_await Seconds(0.75);
        co_await PlayLevel();
    } else if (isDone) {
        co_await ChangeLevel();
    } else {
        DarkenKeys();
    }
}

void CyprusDJMiniGameManager::ShowTap(Ref<DJ_Keys> key) {
    for (const Ref<DJ_Keys>& each : Dj_Keys) {
        // Raised before it is lit. All keys light up here: the tapped one in green or red, the
        // others in grey.
        if (each == key)
            each->SetSortingOrderForEntity(false);
        each->AssignClickedEntitySpriteFromList(true, each->_Index, each == key, each != key);
        each->SetGlowState(true);
    }
}

// More than a question: a right key keeps the equaliser running, and a wrong one stops it, clears
// the disc's animation and plays the sound of a mistake.
bool CyprusDJMiniGameManager::CheckIfValidEntityClicked() {
    bool isRight = mMelody.IsRight();
    if (isRight) {
        Animate(cEqualiser, "Equilizer_Playing", true);
    } else {
        Animate(cEqualiser, "Equilizer_Stop", false);
        Animate(cDisc, "", true);
        PlaySound(_WrongFeedback);
    }
    return isRight;
}

Routine CyprusDJMiniGameManager::ChangeLevel() {
    ShowLight(mLevelIndex, _PuzzleDatabase->_GreenSp);
    // With three levels, index 2 is the last. Leaving here also keeps SetLevel from being asked
    // for a level that isn't there.
    if (mLevelIndex + 1 == Levels()) {
        ShowAllGreen();
        if (auto jingle = VelloSoundManager::GetSoundAudio(PlaySound(Jingle(), volume)))
            jingle->SetVolume(0, 4, volume);
        Completed();
        co_return;
    }
    SetLevel(mLevelIndex + 1);
    ShowLight(mLevelIndex, _PuzzleDatabase->_BlueSp);
    // All keys stay green while the jingle plays, until PlayLevel darkens them.
    for (const Ref<DJ_Keys>& key : Dj_Keys) {
        key->AssignSpritesOnLevelComplete(true, key->_Index);
        key->SetGlowState(true);
    }
    sounds.Play(Jingle());
    co_await Seconds(Jingle() ? Jingle()->Length() : 0);
    co_await PlayLevel();
}

// ---- Sounds and looks ----

void CyprusDJMiniGameManager::PlayButtonAssociatedSound(int index) {
    // Index 0 plays nothing; 1 plays the second entry of the list.
    if (index >= 1)
        PlaySound(EntryOf(_ButtonSounds, index));
}

const std::vector<Ref<SoundClip>>& CyprusDJMiniGameManager::GetAudioClipsAccordingToLevel() const {
    // All levels from the third on share one list.
    return mLevelIndex == 0 ? Level01_KeysAudio : mLevelIndex == 1 ? Level02_KeysAudio : Level03_KeysAudio;
}

Ref<SoundClip> CyprusDJMiniGameManager::NoteOf(int key) const {
    const std::vector<Ref<SoundClip>>& notes = GetAudioClipsAccordingToLevel();
    // A key beyond the level's list takes its note from allKeysAudio: with four clips, key 5 does
    // so. An empty entry within the list gives null and no replacement.
    return EntryOf(key < std::ssize(notes) ? notes : allKeysAudio, key);
}

Ref<SoundClip> CyprusDJMiniGameManager::Jingle() const {
    return _MinigameCompleteAudioSource ? _MinigameCompleteAudioSource->_Clip : nullptr;
}

Ref<Sprite> CyprusDJMiniGameManager::GetSpritesFromList(bool isFeedback, const std::string& key) const {
    return GetSpriteFromList(isFeedback ? _PuzzleDatabase->_CyprusFeedbackSpriteData : _PuzzleDatabase->_CyprusSpriteData, key);
}

void CyprusDJMiniGameManager::ShowLight(int level, Ref<Sprite> look) {
    SetPicture(EntryOf(lights, level), look);
    SetShown(EntryOf(lights, level), true);
}

void CyprusDJMiniGameManager::DarkenKeys() {
    for (const Ref<DJ_Keys>& key : Dj_Keys) {
        key->ResetEntitySprite();
        key->SetGlowState(false);
    }
}

void CyprusDJMiniGameManager::ShowAllGreen() {
    for (int level = 0; level < std::ssize(lights); level++)
        ShowLight(level, _PuzzleDatabase->_GreenSp);
    for (const Ref<DJ_Keys>& key : Dj_Keys) {
        key->AssignSpritesOnLevelComplete(true, key->_Index);
        key->SetGlowState(true);
    }
}

// While the animations are off, the object of the last one is hidden too.
void CyprusDJMiniGameManager::EnableAnimations(bool enabled) {
    for (const Ref<Skeleton>& skeleton : _SkeletonAnimations)
        if (skeleton)
            skeleton->SetEnabled(enabled);
    if (!_SkeletonAnimations.empty() && _SkeletonAnimations.back())
        _SkeletonAnimations.back()->Owner()->SetActive(enabled);
}

void CyprusDJMiniGameManager::Animate(int skeleton, const std::string& animation, bool loop) {
    Ref<Skeleton> figure = EntryOf(_SkeletonAnimations, skeleton);
    if (!figure)
        return;
    // An empty name clears the figure. An animation that is already set isn't started again, so
    // repeated calls don't make it jump back to its beginning.
    if (animation.empty())
        figure->Clear();
    else if (figure->Current() != animation)
        figure->Set(animation, {.loop = loop});
}

} // namespace com::quarrow::ozc::cyprusdjminigamepuzzle
