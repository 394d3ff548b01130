#pragma once

namespace Quarrow::App {

// The keys of the message bus. An observer hears only posts that carry the same types as it takes; what a key carries is
// noted beside it. Content files hold the numbers. Some keys are neither posted nor observed here, and remain for content.
inline namespace GameMessageKeys {

// ---- The game ----
constexpr int key_LevelSelect = 1;
constexpr int key_SavePoint = 2;
constexpr int key_coinsUpdated = 3;
constexpr int key_ChapterCompleted = 4;
constexpr int key_GameCompleted = 5;
constexpr int key_GameViewLoaded = 6;     // GameView
constexpr int key_GameSceneChange = 7;    // nothing here listens to it
constexpr int key_GameHideBackButton = 8; // bool hide
constexpr int key_LevelSelectReset = 9;   // int chapter index
constexpr int key_LanguageSet = 10;
constexpr int key_SubSceneLoaded = 11;
constexpr int key_ShowHideUIScreen = 12;      // bool shown, int screen id
constexpr int key_WalkthroughStartClose = 13; // bool shown

// ---- Ads ----
constexpr int key_AD_ShowRewardedVideo = 100;
constexpr int key_AD_RewardedClosed = 101;
constexpr int key_AD_RewardedWatched = 102;
constexpr int key_AD_RewardedLoaded = 103;
constexpr int key_AD_RewardedLoadFailed = 104;
constexpr int key_AD_ShowInterstitial = 105;
constexpr int key_AD_InterstitialClosed = 106;
constexpr int key_AD_Interstitial_FailedToLoad = 106;

// ---- Screens ----
constexpr int key_UI_PlayGameSelected = 998;     // int game index
constexpr int key_UI_GameSelected = 999;         // string game id
constexpr int key_UI_backButton = 1000;          // bool hide
constexpr int key_UI_ChapterSelectButton = 1001; // int chapter index
constexpr int key_UI_StoreShown = 1002;          // bool
constexpr int key_UI_StoreClosed = 1003;         // bool stars added while open
constexpr int key_ui_showInfo = 1004;            // string to show, bool auto-hide
constexpr int key_ui_hideInfo = 1005;
constexpr int key_UI_SettingsClosed = 1006;
constexpr int key_UI_OnRewardCollect = 1007; // bool stars added
constexpr int key_UI_OnChapterMenuLoaded = 1008;
constexpr int key_UI_DailyRewardCollected = 1009;

// ---- Chat log ----
constexpr int key_ui_chatlog_available = 1101; // bool available, bool left side
constexpr int key_ui_chatlog_not_available = 1102;
constexpr int key_ui_dialog_history_added = 1103; // int count
constexpr int key_ui_chatlog_open_window = 1104;  // bool
constexpr int key_ui_chatlog_close_window = 1105;

// ---- Backend ----
constexpr int key_backend_vc_update = 5000;        // the wallet has changed
constexpr int key_backend_inventory_update = 5001; // bool success
constexpr int key_backebd_fb_logged_in = 5002;
constexpr int key_backend_vc_consumed = 5003;

// ---- Inventory ----
constexpr int key_inventory_item_selected = 8000;      // int slot index (-1 for none)
constexpr int key_inventory_crafting_item_drop = 8001; // string item id
constexpr int key_inventory_inspect_item = 8002;
constexpr int key_inventory_loaded = 8003;
constexpr int key_inventory_saved = 8004; // in the chapter's record, which UserGameData then writes to the device
constexpr int key_inventory_refresh = 8005;
constexpr int key_inventory_item_selected_for_dialog = 8006;

// ---- Input and tutorials ----
constexpr int key_disable_gui_input = 9000; // bool disable
constexpr int key_crafting_anim_end = 11000;
constexpr int key_IsTutorialTimerRunning = 11001; // bool

// ---- Mini-games ----
constexpr int key_MiniGame_Loading = 15000; // string mini-game id
constexpr int key_MiniGame_Started = 15001; // string mini-game id
constexpr int key_MiniGame_Reset = 15002;
constexpr int key_MiniGame_Stuck = 15003;
constexpr int key_MiniGame_UseHint = 15004;
constexpr int key_MiniGame_Completed = 15006; // string mini-game id
constexpr int key_MiniGame_Closed = 15007;
constexpr int key_MiniGame_Close_Button = 15008;
constexpr int key_MiniGame_HudState = 15009; // bool show
constexpr int key_MiniGame_Skip = 15010;
constexpr int key_MiniGame_Remove_Minigame_Buttons = 15011; // bool hide reset, bool hide close
// string mini-game id. Posted as soon as the puzzle is solved, in place of key_MiniGame_Completed. Only the close is delayed.
constexpr int key_MiniGame_Completed_After_Delay = 15012;
constexpr int key_MiniGame_DisableInteractiveState_Minigame_Buttons = 15013; // bool disable, int delay seconds
constexpr int key_MiniGame_ShowPuzzleHint = 15014;                           // bool closed

// ---- Close-ups ----
constexpr int key_Popup_Opened = 16000; // string popup name
constexpr int key_Popup_Closed = 16001; // string popup name

} // namespace GameMessageKeys
} // namespace Quarrow::App
