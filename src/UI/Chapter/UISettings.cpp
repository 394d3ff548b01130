/*
 * Runs the settings inside a chapter: it silences the game while they are enabled, turns the tabs
 * into pages and leads out of the chapter. Each tab's handler hands its page to ShowPage. The
 * three confirm buttons first deal with the player's data and then call LeaveChapter. Enabled and
 * Disabled form a pair around the silence, with this component as its key.
 */
#include "UI/Chapter/UISettings.h"

#include "App/Base/GameMessageKeys.h"
#include "App/MainApp/LeaveChapter.h"
#include "App/Screens/UISystem.h"
#include "App/Sound/GameSilence.h"
#include "App/Sound/OptionalSound.h"
#include "UI/Settings/SoundSwitch.h"

namespace Quarrow::Game::Common {

COMPONENT(UISettings, CloseSettings, PlayUIButtonAudio)

void UISettings::Enabled() {
    SilenceGame(this);
    // The language page is shown before its toggle is set. If the toggle then reports a change,
    // ShowPage finds the page already active and plays no click on opening.
    ShowOnly({languageRoot, optionsRoot, restartRoot, supportRoot, mainMenuRoot, levelSelectRoot}, languageRoot);
    languageToggle->SetOn(true);
    // The toggle means mute, hence the negation here and in OnSoundToggleValueChange.
    soundToggle->SetOn(!IsSoundOn());
}

void UISettings::Started() {
    languageToggle->_Changed.Listen(this, &UISettings::OnLanguageToggleValueChange);
    optionsToggle->_Changed.Listen(this, &UISettings::OnOptionsToggleValueChange);
    restartToggle->_Changed.Listen(this, &UISettings::OnRestartToggleValueChange);
    supportToggle->_Changed.Listen(this, &UISettings::OnSupportToggleValueChange);
    mainMenuToggle->_Changed.Listen(this, &UISettings::OnMainMenuToggleValueChange);
    levelSelectToggle->_Changed.Listen(this, &UISettings::OnLevelSelectToggleValueChange);
    soundToggle->_Changed.Listen(this, &UISettings::OnSoundToggleValueChange);
    chapterResetButton->_Clicked.Listen(this, &UISettings::OnChapterResetButtonClick);
    mainMenuButton->_Clicked.Listen(this, &UISettings::OnMainMenuButtonClick);
    levelSelectButton->_Clicked.Listen(this, &UISettings::OnLevelSelectButtonClick);
    closeButton->_Clicked.Listen(this, &UISettings::CloseSettings);
}

// This also runs when the settings are destroyed with their scene. Otherwise the next chapter would be silent.
void UISettings::Disabled() { EndSilence(this); }

// A switch of tabs hides one page and shows another. Only the one that appears plays the click, so
// it sounds once.
void UISettings::ShowPage(Ref<Object> page, bool shown) {
    if (page->IsActiveSelf() == shown)
        return;
    page->SetActive(shown);
    if (shown)
        PlayUIButtonAudio();
}

void UISettings::PlayUIButtonAudio() { PlayUISoundIfSet(_UIButtonAudio); }

void UISettings::CloseSettings() {
    PlayUIButtonAudio();
    Post(key_UI_SettingsClosed);
    UISystem::Instance()->Close(this);
}

void UISettings::OnSoundToggleValueChange(bool status) {
    // The sound is switched before the click is played, so that the click can be heard when the
    // sound comes back. Muting plays none.
    SwitchSound(!status);
    if (!status)
        PlayUIButtonAudio();
}

// ---- The ways out ----

void UISettings::OnChapterResetButtonClick() {
    PlayUIButtonAudio();
    // Keeps a second click from resetting the chapter again while it is being left.
    chapterResetButton->SetInteractable(false);
    Ref<UserGameData> player = UserGameData::Instance();
    // Read once, so that the reset, the message and the event all name the same chapter.
    int chapter = player->mSelectedChapterIndex;
    LogInfo("reseting this level {}", chapter);
    player->ResetChapter(chapter);
    Post(key_LevelSelectReset, chapter);
    player->LogChapterResetEvent("Settings", chapter);
    LeaveChapter(&MainApp::LoadMainMenu);
}

void UISettings::OnMainMenuButtonClick() {
    PlayUIButtonAudio();
    mainMenuButton->SetInteractable(false);
    UserGameData::Instance()->OnMainMenuLoadSaveState();
    LeaveChapter(&MainApp::LoadMenu);
}

void UISettings::OnLevelSelectButtonClick() {
    levelSelectButton->SetInteractable(false);
    // Leads to the same menu as a restart, but without ResetChapter, so the chapter's progress is
    // kept.
    UserGameData::Instance()->OnMainMenuLoadSaveState();
    LeaveChapter(&MainApp::LoadMainMenu);
}

} // namespace Quarrow::Game::Common
