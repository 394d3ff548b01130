#pragma once
// A tale that the player tells by tapping its figures in order. Only the next one takes a tap, which plays a short scene, and the
// text over the stage grows. Solved with the tenth scene. The board gives the id.
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::KH2_CH7_SC2_PZ5_Story_Puzzle {

// Gives the marked parts of a text, "<color=>...</color>", their colours in turn. Parts beyond the last colour keep their words,
// without a mark. Nothing when there are more colours than parts.
std::optional<std::string> ColorParts(std::string text, const std::vector<std::string>& colors);

// What a scene shows, hides and moves, by index.
class Sequence : public Component {
public:
    Ref<Collider> FIELD(_SequenceTrigger); // lies on the figure that begins it, and is off at first
    std::vector<Ref<Object>> FIELD(_SequenceObjects);
    std::vector<Ref<Object>> FIELD(_GlowStates);
    std::vector<std::string> FIELD(_DialogueSequences); // a colour for each marked part of the text
};

class StoryPuzzleManager : public Puzzle {
public:
    std::string FIELD(m_PuzzleID);
    std::vector<Ref<Sequence>> FIELD(_Sequences); // ten scenes, and perhaps how it all looks after a skip
    Ref<Label> FIELD(_Dialogue);
    std::vector<LocaleString> FIELD(m_Dialogues); // three of the scenes change to the next text
    int FIELD(m_DialogueId, 0);                   // the number of the text at the start
    LocaleString FIELD(m_SkipText);
    Ref<SpriteRenderer> FIELD(BlackOverlay);
    Ref<Collider> FIELD(m_VineInteractionTrigger); // begins the last scene; off at first
    Ref<SoundClip> FIELD(_InteractionAudio);
    Ref<SoundClip> FIELD(_FadeOutAudio);

    StoryPuzzleManager() : Puzzle({.hides = Buttons::Reset, .resets = false}) {}
    std::string pId() const override { return m_PuzzleID; }

    void Tap();
    void DisableInitialState(Ref<Object> object); // called by content: fades it away

private:
    using Objects = std::vector<Ref<Object>>;

    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override { ShowText(); }
    void ShowSolved() override;

    Routine PlayScene();
    Routine BlowAway();
    Routine WakeAndSend();
    Routine Grow();
    Routine Travel();
    Routine PassTheNight();
    Routine Wake();
    Routine OpenTheDoor();
    Routine Shrink();
    Routine Bloom();
    Routine End();

    Sequence& Scene(int id) const { return *_Sequences.at(id); }
    void BeginScene(int id);
    void TellMore(int texts = 0);
    void ShowText();
    void FadeGlows(const Objects& objects, bool in);
    static void SetVisible(const Objects& objects);

    int mNextScene = 0;    // the scene that the next tap plays
    int mColoredScene = 0; // the scene whose colours the text has
    int mText = 0;         // an index in m_Dialogues. -1 is m_SkipText
};

// Each figure that can be tapped.
class SequenceManager : public Piece<StoryPuzzleManager>, public PointerClickHandler {
    void OnPointerClick(PointerEvent&) override { Game()->Tap(); }
};

} // namespace com::quarrow::KH2_CH7_SC2_PZ5_Story_Puzzle
