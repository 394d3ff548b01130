#pragma once
#include "Engine/Input/Pointer.h"
#include "Engine/Text/Label.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/Image.h"
#include "Flow/Dialogue/Character.h"

#include <deque>

namespace Flow {

struct SayOptions {
    bool clearPrevious = true;
    bool waitForInput = true; // a tap ends the line
    bool fadeWhenDone = true;
    bool stopVoiceover = true; // whether the voice ends with the line
    bool waitForVO = false;    // the line lasts as long as the voice
    Ref<SoundClip> voiceOverClip = {};
    Ref<Component> askedBy = {};         // who may withdraw the line
    std::function<void()> read = [] {};  // called when the player has read it
    std::function<void()> begun = [] {}; // called when the line is shown, which may be later than it is asked for
    std::function<void()> ended = [] {}; // called when the line goes away for whatever reason, before "read"
};

// Writes what characters say, letter by letter. A tap anywhere shows the rest of the line at once, the next one ends it.
class SayDialog : public LiveInput, public PointerClickHandler, public Pickable {
public:
    Ref<Label> OPTIONAL(nameText);
    Ref<Label> REQUIRED(storyText);
    Ref<Image> OPTIONAL(characterImage);
    Ref<Object> OPTIONAL(continueMark);   // seen while it waits for a tap
    Ref<Button> OPTIONAL(continueButton); // does what a tap does
    float FIELD(lettersPerSecond, 60);
    float FIELD(fadeDuration, 0.25f); // seconds, for the CanvasGroup beside it
    bool FIELD(enableChatHistory, false);
    Event<> FIELD(nextLine); // heard at each tap

    // The dialog in use: the wanted one, else the one that has shown the last line, else the first. Those that the present game's
    // HUD hides are passed over. There may be none.
    static Ref<SayDialog> GetSayDialog(Ref<SayDialog> wanted = {});
    static void SetActiveSayDialog(Ref<SayDialog> dialog);

    void SetActive(bool active);
    // Both are for the line that is said next.
    void SetCharacter(Ref<Character> character) { mSpeaker = character; }
    void SetCharacterImage(Ref<Sprite> portrait) { mPortrait = portrait; }

    // Shows the line, or lets it wait while another one or a question is shown. A line that is said in the frame in which the
    // last one was read comes before all that wait, so that the lines of two blocks don't mix.
    void Say(const std::string& text, SayOptions options);
    void Stop();                             // removes the line that is shown, without calling "read"
    void Withdraw(const Component* askedBy); // removes all lines of this component, and hides the dialog if it showed one of them
    void PutAway();                          // hides a line that has stayed after it was read
    Ref<Component> ShownFor() const { return mShown ? mShown->options.askedBy : nullptr; }

    void OnPointerClick(PointerEvent&) override { Tap(); }

private:
    struct Line {
        std::string text;
        SayOptions options;
        Ref<Character> speaker;
        Ref<Sprite> portrait;
    };

    void Created() override;
    void Started() override;
    void Enabled() override { StartPicking(this); }
    void Disabled() override { StopPicking(); }
    void Destroyed() override { EndLine(); }
    // During a line, it takes the taps on the whole screen, whatever its object shows.
    bool IsHit(Vec2) const override { return mShown.has_value(); }
    Box HitBounds() const override { return Camera::Of(Owner())->SeenWorld(); }
    DrawOrder HitOrder() const override { return DrawOrderOf(Owner()); }
    bool IsUI() const override { return true; }

    void Tap();
    void EndLine();
    void ShowSpeaker(Ref<Character> character, Ref<Sprite> portrait);
    void Begin(Line line);
    Routine BeginWaiting();
    Routine Write(std::string text, SayOptions options);
    void FadeAway();

    Ref<Character> mSpeaker;
    Ref<Sprite> mPortrait;
    std::optional<Line> mShown;
    std::deque<Line> mWaiting;
    RoutineTicket mLine;
    bool mIsTapped = false;
};

// Symbols in lines that stand for tags: "*important*" for "<b>important</b>".
class CustomTag : public Component {
public:
    std::string FIELD(tagStartSymbol);
    std::string FIELD(tagEndSymbol);
    std::string FIELD(replaceTagStartWith);
    std::string FIELD(replaceTagEndWith);

    static std::vector<Ref<CustomTag>> ActiveTags();
    static std::string Replace(std::string text); // all of them
};

} // namespace Flow
