#pragma once
// A DJ's desk. It plays a melody while its keys light up one after another, and the player taps them in the same order,
// each with its note. A wrong key makes the desk play again. Each right melody turns a light green. Solved after the
// third.
// "Cyprus-DJMiniGamePuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Recall.h"
#include "Games/Mechanics/SpriteTable.h"

#include "Engine/Sound/SoundSource.h"

namespace com::quarrow::ozc::cyprusdjminigamepuzzle {

class CyprusDJMiniGameManager;
using CyprusSpriteData = SpriteRecord;

class CyprusPuzzleDatabase : public DataAsset {
public:
    std::vector<CyprusSpriteData> FIELD(_CyprusSpriteData); // "PlayButton", and each lit key by its number
    // The pictures are named by the key's number and "_green" (right), "_red" (wrong) or "_grey" (another key was tapped).
    std::vector<CyprusSpriteData> FIELD(_CyprusFeedbackSpriteData);
    Ref<Sprite> FIELD(_RedSp), FIELD(_BlueSp), FIELD(_GreenSp); // a level's light: wrong, present, done
};

class DJ_Keys : public Piece<CyprusDJMiniGameManager>, public PointerClickHandler {
public:
    int FIELD(_Index);                          // its place in Dj_Keys
    Ref<SpriteRenderer> REQUIRED(clickedPiece); // its light

    void SetGlowState(bool value);
    void SetSortingOrderForEntity(bool resetToDefault);
    void ResetEntitySprite();
    void AssignClickedEntitySpriteFromList(bool isFeedbackSprite, int id, bool showFeedback, bool isInActive);
    void AssignSpritesOnLevelComplete(bool isFeedbackSprite, int id);

private:
    void Created() override { mDefaultEntitySortingOrder = clickedPiece->_Order; }
    void OnPointerClick(PointerEvent&) override;

    int mDefaultEntitySortingOrder = 0;
};

class CyprusDJMiniGameManager : public Puzzle {
public:
    Ref<CyprusPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    std::vector<Ref<Skeleton>> FIELD(_SkeletonAnimations); // the second is the disc, the third the equaliser
    std::vector<Ref<SpriteRenderer>> FIELD(lights);        // one for each level
    Ref<SpriteRenderer> FIELD(playButtonRenderer);         // lit while a melody plays
    std::vector<Ref<DJ_Keys>> REQUIRED(Dj_Keys);
    std::vector<std::string> FIELD(outputSequence);  // each level's keys: "0312". Three levels at most are played
    std::vector<Ref<SoundClip>> FIELD(_LevelSounds); // each level's melody
    std::vector<Ref<SoundClip>> FIELD(Level01_KeysAudio), FIELD(Level02_KeysAudio), FIELD(Level03_KeysAudio); // notes, by key
    std::vector<Ref<SoundClip>> FIELD(allKeysAudio);  // heard at keys for which a level has no note
    std::vector<Ref<SoundClip>> FIELD(_ButtonSounds); // played by PlayButtonAssociatedSound
    Ref<SoundClip> FIELD(_WrongFeedback);
    Ref<SoundSource> FIELD(_MinigameCompleteAudioSource); // its clip is the jingle after a level
    float FIELD(volume, 1);                               // the volume at which the last jingle begins to fade

    CyprusDJMiniGameManager();

    void OnPlayButtonClicked(); // plays the level, unless something else goes on
    void PlayButtonAssociatedSound(int index);

    void OnKeyTapped(Ref<DJ_Keys> key);
    bool CheckIfValidEntityClicked();
    Ref<Sprite> GetSpritesFromList(bool isFeedback, const std::string& key) const;
    int WantedKey() const { return mMelody.Next(); }
    SHOWN(WantedKey);

private:
    void Enabled() override;
    void BaseDisabled() override;
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;

    int Levels() const { return std::min<int>(outputSequence.size(), 3); }
    void SetLevel(int level);
    Routine Begin();
    Routine PlayLevel();
    Sequence LightKeys(double melodySeconds);
    Routine Press(Ref<DJ_Keys> key);
    void ShowTap(Ref<DJ_Keys> key);
    Routine ChangeLevel();

    Ref<SoundClip> Melody() const { return EntryOf(_LevelSounds, mLevelIndex); }
    Ref<SoundClip> NoteOf(int key) const;
    const std::vector<Ref<SoundClip>>& GetAudioClipsAccordingToLevel() const;
    Ref<SoundClip> Jingle() const;
    void ShowLight(int level, Ref<Sprite> look);
    void DarkenKeys();
    void ShowAllGreen();
    void EnableAnimations(bool enabled);
    void Animate(int skeleton, const std::string& animation, bool loop);

    Recall mMelody;
    int mLevelIndex = 0;
};

} // namespace com::quarrow::ozc::cyprusdjminigamepuzzle
