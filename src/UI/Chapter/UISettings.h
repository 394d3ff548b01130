#pragma once
#include "App/Screens/UIScreen.h"

namespace Quarrow::Game::Common {

// The settings inside a chapter: six tabs, of which three lead out of it.
class UISettings : public UIScreen {
public:
    Ref<Toggle> OPTIONAL(languageToggle), OPTIONAL(optionsToggle), OPTIONAL(restartToggle), OPTIONAL(supportToggle),
        OPTIONAL(mainMenuToggle), OPTIONAL(levelSelectToggle);
    Ref<Object> OPTIONAL(languageRoot), OPTIONAL(optionsRoot), OPTIONAL(restartRoot), OPTIONAL(supportRoot),
        OPTIONAL(mainMenuRoot), OPTIONAL(levelSelectRoot);
    Ref<Button> OPTIONAL(chapterResetButton);
    Ref<Button> OPTIONAL(mainMenuButton);    // leads to the home page
    Ref<Button> OPTIONAL(levelSelectButton); // leads to the game's main menu
    Ref<Button> REQUIRED(closeButton);
    Ref<Toggle> OPTIONAL(soundToggle); // while it is on, all is silent
    Ref<SoundClip> FIELD(_UIButtonAudio);

    void CloseSettings();
    void OnChapterResetButtonClick();
    void OnMainMenuButtonClick();
    void OnLevelSelectButtonClick();
    void OnSoundToggleValueChange(bool status);
    void PlayUIButtonAudio();

    void OnLanguageToggleValueChange(bool on) { ShowPage(languageRoot, on); }
    void OnOptionsToggleValueChange(bool on) { ShowPage(optionsRoot, on); }
    void OnRestartToggleValueChange(bool on) { ShowPage(restartRoot, on); }
    void OnSupportToggleValueChange(bool on) { ShowPage(supportRoot, on); }
    void OnMainMenuToggleValueChange(bool on) { ShowPage(mainMenuRoot, on); }
    void OnLevelSelectToggleValueChange(bool on) { ShowPage(levelSelectRoot, on); }

private:
    void Enabled() override;
    void Started() override;
    void Disabled() override;
    void OnBack() override { CloseSettings(); }
    void ShowPage(Ref<Object> page, bool shown);
};

} // namespace Quarrow::Game::Common
