#pragma once
#include "App/Base/Singleton.h"
#include "App/Screens/GenericMessageBox.h"
#include "App/Screens/UIData.h"

#include <set>

namespace Quarrow::Common {

// The stack of open screens, each with its popups, and the message boxes. See docs/screens.md.
class UISystem : public AppSingleton<UISystem> {
public:
    static constexpr int GenericMessageBoxID = 9999, GenericMessageBoxIconsID = 9998;
    static constexpr int64_t MB_OK = 0, MB_OKCANCEL = 1, MB_YESNO = 4;
    static constexpr int IDOK = 1, IDCANCEL = 2, IDYES = 6, IDNO = 7;
    using Entries = std::vector<UIData::ScreenEntry>;
    using BoxCallback = GenericMessageBox::Callback;

    Entries FIELD(_GlobalMapping);
    std::vector<Ref<Object>> FIELD(GenericModalDialogBox); // looks; an index beyond the list takes the last
    Ref<Object> FIELD(GenericModalDialogBoxIcons);
    Event<> EventShowScreen;     // just before a screen or popup is pushed
    Event<bool> EventHideScreen; // after one is popped: whether a screen is still open

    // ---- Screens. The results count the open screens, or the top screen's popups where one came or went ----
    Task<int> Show(int id) { return Open(this, id, true); } // a popup when a screen is open
    Task<int> ShowScreen(int id) { return Open(this, id, false); }
    Task<int> ShowPopup(int id) { return Show(id); }
    int HideScreen(bool TopOnly = true); // the top popup, else the top screen; without TopOnly the screen and its popups
    int HidePopup();                     // -1 when no screen is open
    void Close(Ref<UIScreen> screen);    // this one, whatever has come above it

    int GetActiveScreenCount() const { return static_cast<int>(mScreens.size()); }
    const std::vector<Ref<UIScreen>>& GetActiveScreens() const { return mScreens; } // the top one comes last

    // ---- Which ids there are ----
    void RegisterScreenMappings(const Entries& entries);
    void UnRegisterScreenMappings(const Entries& entries);
    void UpdateTemplateReference(const Entries& entries);
    void InitSceneUI(int baseOrderInLayer) { mStartingOrderInLayer = baseOrderInLayer; }

    // ---- Message boxes ----
    // One that can't be shown yet, because another is the open screen, waits its turn. The callback, which may be empty,
    // hears the result just before the box closes. The box that is given back reads as none once it has closed, or has died
    // with its scene.
    Ref<GenericMessageBox> ShowModalMessageBox(const std::string& title, const std::string& message, int64_t type,
                                               const std::string& okyesText, const std::string& nocancelText,
                                               BoxCallback callback, int index, bool enableBackButton = false);
    Ref<GenericMessageBox> ShowModalMessageBoxWithIcons(const std::string& title, const std::string& message, int64_t type,
                                                        const std::string& okyesText, const std::string& nocancelText,
                                                        const std::string& titleIconResPath, const std::string& bodyIconResPath,
                                                        BoxCallback callback);
    Ref<GenericMessageBox> ShowPersistentModalMessageBox(const std::string& title, const std::string& message, int64_t type,
                                                         const std::string& okyesText, const std::string& nocancelText,
                                                         BoxCallback callback, int index); // outlives scene loads
    static void PutInFront(Ref<Object> box); // of the loading screen, unless its file tells where it lies

private:
    void InstanceCreated() override;
    void DuplicateCreated() override { LogError("This should not happen"); }
    void OnSceneChange(std::string);

    static Task<int> Open(Ref<UISystem> self, int id, bool asPopup);
    bool IsOpenScreen(int id) const;
    int PushScreen(Ref<UIScreen> screen, int id);
    int PushPopup(Ref<UIScreen> popup, int id, int sortingOrder);
    void Enter(Ref<UIScreen> screen);
    void Dispose(Ref<UIScreen> screen);
    Ref<GenericMessageBox> QueueBox(Ref<Object> look, int id, GenericMessageBox::Notice notice);
    void ShowWaitingBoxes();

    std::vector<Ref<UIScreen>> mScreens;
    std::vector<Ref<UIScreen>> mWaitingBoxes;
    std::map<int, Ref<UIScreen>> mInActiveScreens;
    std::map<int, std::string> mObjectIdMap;
    std::set<int> mLoading; // ids whose screens are on their way
    int mSceneCount = 0;
    int mStartingOrderInLayer = 0;
};

// Shows a screen without which the player can't go on. One that can't be loaded gives a box, whose button tries again.
Task<> ShowNeededScreen(Ref<Component> owner, int id);

} // namespace Quarrow::Common
