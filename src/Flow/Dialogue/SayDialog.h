#pragma once
#include "Engine/Input/Pointer.h"
#include "Engine/Text/Label.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Image.h"
#include "Flow/Dialogue/Character.h"

namespace Flow {

struct SayOptions {
    bool clearPrevious = true;
    bool waitForInput = true; // a tap ends the line
    bool fadeWhenDone = true;
    bool stopVoiceover = true; // with the line
    bool waitForVO = false;    // the line lasts as long as the voice
    Ref<SoundClip> voiceOverClip = {};
};

// Writes what characters say, letter by letter. A tap shows the rest of the line at once, the next one ends it. Its object
// is what is tapped, so give it a rectangle as large as the screen.
class SayDialog : public Component, public PointerClickHandler {
public:
    Ref<Label> FIELD(nameText);
    Ref<Label> FIELD(storyText);
    Ref<Image> FIELD(characterImage);
    Ref<Object> FIELD(continueMark); // seen while it waits for a tap
    float FIELD(lettersPerSecond, 60);
    float FIELD(fadeDuration, 0.25f); // seconds, for the CanvasGroup beside it
    bool FIELD(enableChatHistory, false);

    // The dialog in use: the one that was set, else the first of the scene. There may be none.
    static Ref<SayDialog> GetSayDialog();
    static void SetActiveSayDialog(Ref<SayDialog> dialog);

    void SetActive(bool active);
    void SetCharacter(Ref<Character> character);
    void SetCharacterImage(Ref<Sprite> portrait);
    Ref<Character> SpeakingCharacter() const { return mSpeaker; }

    // One line at a time: a new one ends the one before.
    void Say(const std::string& text, SayOptions options, std::function<void()> completion);
    void Stop(); // the completion isn't called
    bool IsWriting() const { return mLine.IsRunning() && !mIsWritten; }

    void OnPointerClick(PointerEvent& event) override;

private:
    Routine Write(std::string text, SayOptions options);
    void Finish();

    Ref<Character> mSpeaker;
    RoutineTicket mLine;
    std::function<void()> mCompletion;
    bool mIsWritten = false, mIsTapped = false;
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
