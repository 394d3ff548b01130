#pragma once
// A piano. Each right key of a melody stays down and lights a glow; a wrong one puts all back. Cards beside it open into clues.
// Solved when the whole melody is entered, which is then played back.
// "DQ_CH3_SC1_PZ2_Piano_Puzzle"
#include "Games/Mechanics/ClueCard.h"

namespace com::quarrow::dq::piano {

class PuzzleManager;

class Key : public Piece<PuzzleManager>, public PointerDownHandler, public PointerUpHandler, public TwoThumbs {
public:
    Ref<Object> REQUIRED(UnPressedKey); // the pressed picture lies under it
    int FIELD(M_keyIdentity);
    Ref<SoundClip> FIELD(keyclip);

    void PressKey() { UnPressedKey->SetActive(false); }
    void RemoveKey() { UnPressedKey->SetActive(true); }

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
};

struct AnswerKey {
    std::vector<Ref<Key>> FIELD(keys);
};

class PuzzleManager : public Puzzle {
public:
    std::vector<AnswerKey> FIELD(answerKeys); // the melodies, by level
    std::vector<Ref<Key>> FIELD(allKeyList);
    std::vector<Ref<SpriteRenderer>> FIELD(glowSpriterenders); // one for each note, here and in the clue
    std::vector<Ref<SpriteRenderer>> FIELD(glowSpriterenderinPopup);
    Ref<SoundClip> FIELD(mWrong_Clip_KeySelected);
    std::vector<Ref<Object>> FIELD(cluePopups);
    std::vector<Ref<Object>> FIELD(cluetrigger); // the cards of the clues
    Ref<Object> FIELD(target);
    Ref<Object> FIELD(outsideclick);
    bool FIELD(_IsAllowedToClick, true); // whether the cards open
    Ref<SoundClip> FIELD(_PopupTapSound);

    PuzzleManager();

    void Strike(Key& key);
    void LetGo(Key& key, bool forced);
    void OpenCluePopup(std::optional<int> index); // the tapped card; none for a tap beside the clue. Both close an open clue
    void NextlevelLoad();
    void DisableBackButton() { mHidden = Hide(Buttons::Close); }
    void EnableBackbutton() { mHidden = {}; }

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override { mHidden = Hide(Buttons::Reset); } // until a key is struck
    void ShowReset() override;
    void ShowSolved() override;
    void Solved() override { Schedule(PlayBack()); }

    const std::vector<Ref<Key>>& Melody() const { return answerKeys[mLevel].keys; }
    void ReleaseKeys();
    void LightGlows(size_t count);
    Routine PlayBack();

    size_t mLevel = 0;
    std::vector<Ref<Key>> mStruckKeys; // the keys of the melody that the player has struck
    ClueCard mClue;
    int mClueInUse = 0;
    Ref<Key> mHeld;
    Lock mHidden;
};

} // namespace com::quarrow::dq::piano
