#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {
class GameView;
}

namespace Quarrow::App {

// The keys of the message bus, with the types of what they carry. Content files hold the numbers. Some keys are posted or
// observed only there.
inline namespace GameMessageKeys {

// ---- The game ----
constexpr MessageKey<int> key_LevelSelect{1}; // index in the list
constexpr MessageKey<> key_SavePoint{2};
constexpr MessageKey<> key_coinsUpdated{3};
constexpr MessageKey<> key_ChapterCompleted{4};
constexpr MessageKey<> key_GameCompleted{5};
constexpr MessageKey<Ref<Common::GameView>> key_GameViewLoaded{6};
constexpr MessageKey<> key_GameSceneChange{7};
constexpr MessageKey<bool> key_GameHideBackButton{8}; // hide
constexpr MessageKey<int> key_LevelSelectReset{9};    // chapter index
constexpr MessageKey<> key_LanguageSet{10};
constexpr MessageKey<> key_SubSceneLoaded{11};
constexpr MessageKey<bool, int> key_ShowHideUIScreen{12}; // shown, screen id
constexpr MessageKey<bool> key_WalkthroughStartClose{13}; // shown

// ---- Ads ----
constexpr MessageKey<> key_AD_ShowRewardedVideo{100};
constexpr MessageKey<> key_AD_RewardedClosed{101};
constexpr MessageKey<> key_AD_RewardedWatched{102};
constexpr MessageKey<> key_AD_RewardedLoaded{103};
constexpr MessageKey<> key_AD_RewardedLoadFailed{104};
constexpr MessageKey<> key_AD_ShowInterstitial{105};
constexpr MessageKey<> key_AD_InterstitialClosed{106};
constexpr MessageKey<> key_AD_Interstitial_FailedToLoad{106};

// ---- Screens ----
constexpr MessageKey<int> key_UI_PlayGameSelected{998};     // game index
constexpr MessageKey<std::string> key_UI_GameSelected{999}; // game id
constexpr MessageKey<bool> key_UI_backButton{1000};         // hide
constexpr MessageKey<int> key_UI_ChapterSelectButton{1001}; // chapter index
constexpr MessageKey<bool> key_UI_StoreShown{1002};
constexpr MessageKey<bool> key_UI_StoreClosed{1003};           // stars added while open
constexpr MessageKey<std::string, bool> key_ui_showInfo{1004}; // to show, auto-hide
constexpr MessageKey<> key_ui_hideInfo{1005};
constexpr MessageKey<> key_UI_SettingsClosed{1006};
constexpr MessageKey<bool> key_UI_OnRewardCollect{1007}; // stars added
constexpr MessageKey<> key_UI_OnChapterMenuLoaded{1008};
constexpr MessageKey<> key_UI_DailyRewardCollected{1009};

// ---- Chat log ----
constexpr MessageKey<bool, bool> key_ui_chatlog_available{1101}; // available, left side
constexpr MessageKey<> key_ui_chatlog_not_available{1102};
constexpr MessageKey<int> key_ui_dialog_history_added{1103}; // count
constexpr MessageKey<bool> key_ui_chatlog_open_window{1104};
constexpr MessageKey<> key_ui_chatlog_close_window{1105};

// ---- Backend ----
constexpr MessageKey<> key_backend_vc_update{5000};            // the wallet has changed
constexpr MessageKey<bool> key_backend_inventory_update{5001}; // success
constexpr MessageKey<> key_backebd_fb_logged_in{5002};
constexpr MessageKey<> key_backend_vc_consumed{5003};

// ---- Inventory ----
constexpr MessageKey<int> key_inventory_item_selected{8000};              // slot index (-1 for none)
constexpr MessageKey<std::string> key_inventory_crafting_item_drop{8001}; // item id
constexpr MessageKey<> key_inventory_inspect_item{8002};
constexpr MessageKey<> key_inventory_loaded{8003};
constexpr MessageKey<> key_inventory_saved{8004}; // in the chapter's record, which UserGameData then writes to the device
constexpr MessageKey<> key_inventory_refresh{8005};
constexpr MessageKey<> key_inventory_item_selected_for_dialog{8006};

// ---- Input and tutorials ----
constexpr MessageKey<bool> key_disable_gui_input{9000}; // disable
constexpr MessageKey<> key_crafting_anim_end{11000};
constexpr MessageKey<bool> key_IsTutorialTimerRunning{11001};

// ---- Mini-games ----
constexpr MessageKey<std::string> key_MiniGame_Loading{15000}; // mini-game id
constexpr MessageKey<std::string> key_MiniGame_Started{15001}; // mini-game id
constexpr MessageKey<> key_MiniGame_Reset{15002};
constexpr MessageKey<> key_MiniGame_Stuck{15003};
constexpr MessageKey<> key_MiniGame_UseHint{15004};
constexpr MessageKey<std::string> key_MiniGame_Completed{15006}; // mini-game id
constexpr MessageKey<> key_MiniGame_Closed{15007};
constexpr MessageKey<> key_MiniGame_Close_Button{15008};
constexpr MessageKey<bool> key_MiniGame_HudState{15009}; // show
constexpr MessageKey<> key_MiniGame_Skip{15010};
constexpr MessageKey<bool, bool> key_MiniGame_Remove_Minigame_Buttons{15011}; // hide reset, hide close
// The mini-game id. Posted as soon as the puzzle is solved, in place of key_MiniGame_Completed. Only the close is delayed.
constexpr MessageKey<std::string> key_MiniGame_Completed_After_Delay{15012};
constexpr MessageKey<bool, int> key_MiniGame_DisableInteractiveState_Minigame_Buttons{15013}; // disable, delay seconds
constexpr MessageKey<bool> key_MiniGame_ShowPuzzleHint{15014};                                // closed

// ---- Close-ups ----
constexpr MessageKey<std::string> key_Popup_Opened{16000}; // popup name
constexpr MessageKey<std::string> key_Popup_Closed{16001}; // popup name

} // namespace GameMessageKeys
} // namespace Quarrow::App
