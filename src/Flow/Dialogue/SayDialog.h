#pragma once
#include "Engine/Drawing/Camera.h"
#include "Engine/Input/Pointer.h"
#include "Engine/Text/Label.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/Image.h"
#include "Flow/Dialogue/Character.h"

namespace Flow {

struct SayOptions {
    bool clearPrevious = true;
    bool waitForInput = true; // a tap ends the line
    bool fadeWhenDone = true;
    bool stopVoiceover = true; // whether the voice ends with the line
    bool waitForVO = false;    // the line lasts as long as the voice
    Ref<SoundClip> voiceOverClip = {};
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

    // The dialog in use: the one that was set, else the first that the present game's HUD shows. There may be none.
    static Ref<SayDialog> GetSayDialog();
    static void SetActiveSayDialog(Ref<SayDialog> dialog);

    void SetActive(bool active);
    void SetCharacter(Ref<Character> character);
    void SetCharacterImage(Ref<Sprite> portrait);
    RoutineTicket Say(const std::string& text, const SayOptions& options); // runs until the player has read the line
    void Stop();                                                           // ends the line, and hides the dialog
    void PutAway();                                                        // hides a line that has stayed after it was read

    void OnPointerClick(PointerEvent&) override { Tap(); }

private:
    void Created() override;
    void Started() override;
    void Enabled() override { StartPicking(this); }
    void Disabled() override { StopPicking(); }
    // During a line, it takes the taps on the whole screen, whatever its object shows.
    bool IsHit(Vec2) const override { return mLine.IsRunning(); }
    Box HitBounds() const override { return Camera::Of(Owner())->SeenWorld(); }
    DrawOrder HitOrder() const override { return DrawOrderOf(Owner()); }
    bool IsUI() const override { return true; }

    void Tap();
    Routine Write(std::string text, SayOptions options);
    void FadeAway();

    bool mIsWanted = false; // somebody talks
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
