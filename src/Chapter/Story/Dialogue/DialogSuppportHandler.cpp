/*
 * Plays the click for the dialogue's buttons and closes the chat log when the next line comes
 * without the continue button. A click on that button sets a flag, which OnNextLineEvent reads and
 * clears, so the click has to arrive before the event. The other buttons play the sound directly.
 */
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Story/Dialogue/ChatLog.h"

namespace Storyflow::Extension {

// The click of the dialogue's buttons. Content wires the say dialog's nextLine to OnNextLineEvent.
class DialogSuppportHandler : public Component {
public:
    Ref<SoundClip> FIELD(_UIButtonClickAudioClip);
    Ref<ChatLog> FIELD(chatlog);
    Ref<Button> OPTIONAL(dialogContinueButton);
    Ref<Button> OPTIONAL(skipButton);
    Ref<Button> OPTIONAL(chatLogLeftOpenButton);
    Ref<Button> OPTIONAL(chatLogRightOpenButton);
    Ref<Button> OPTIONAL(chatLogLeftCloseButton);
    Ref<Button> OPTIONAL(chatLogRightCloseButton);

    void ContinueButtonClicked() { mIsContinueClicked = true; }

    // The continue button has closed the log itself.
    void OnNextLineEvent() {
        PlayDialogUIButtonClickAudio();
        // Reading clears the flag, so one click spares the log only once.
        if (!std::exchange(mIsContinueClicked, false))
            HideChatLogPanel();
    }

    void HideChatLogPanel() {
        if (chatlog)
            chatlog->Hide();
    }

    void PlayDialogUIButtonClickAudio() {
        if (!_UIButtonClickAudioClip)
            return;
        // The prepared audio is kept and restarted, so quick clicks cut each other off instead of
        // piling up.
        if (mClickSound)
            mClickSound->Stop();
        else
            mClickSound = VelloSoundManager::GetAudio(VelloSoundManager::PrepareSound(_UIButtonClickAudioClip));
        mClickSound->Play(VelloSoundManager::GlobalSoundsVolume());
    }

private:
    void Created() override {
        // This button plays no sound here, because OnNextLineEvent does. Otherwise one click would
        // sound twice.
        dialogContinueButton->_Clicked.Listen(this, &DialogSuppportHandler::ContinueButtonClicked);
        for (Ref<Button> button :
             {skipButton, chatLogLeftOpenButton, chatLogRightOpenButton, chatLogLeftCloseButton, chatLogRightCloseButton})
            button->_Clicked.Listen(this, &DialogSuppportHandler::PlayDialogUIButtonClickAudio);
    }
    // The next click prepares a new audio.
    void Disabled() override { mClickSound = nullptr; }

    std::shared_ptr<Audio> mClickSound;
    bool mIsContinueClicked = false;
};
COMPONENT(DialogSuppportHandler, OnNextLineEvent, ContinueButtonClicked, PlayDialogUIButtonClickAudio, HideChatLogPanel)

} // namespace Storyflow::Extension
