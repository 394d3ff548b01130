/*
 * Runs the stack of open screens and lets message boxes onto it. Open takes a screen that was kept
 * under its id, or loads and copies its template, and passes it to PushScreen or PushPopup. Close
 * takes it off again, keeps or destroys it, and then lets waiting boxes in. An id has to be
 * registered before it can be loaded, and a load that a scene change overtakes is dropped.
 */
#include "App/Screens/UISystem.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/SceneFile.h"

#include <algorithm>
#include <fmt/format.h>

namespace Quarrow::Common {

COMPONENT(UISystem)

static constexpr int cBoxOrder = 100;

void UISystem::InstanceCreated() {
    RegisterScreenMappings(_GlobalMapping);
    World::Current().SceneUnloaded.Listen(this, &UISystem::OnSceneChange);
}

// The screens have died with their scene, all but persistent boxes.
void UISystem::OnSceneChange(std::string) {
    mScreens.clear();
    mInActiveScreens.clear();
    mLoading.clear();
    // A load that began under the old count gives up when it comes back to Open.
    mSceneCount++;
    // The waiting boxes aren't cleared above: those that died with the scene read as null and are
    // erased in this call, the others get their turn.
    After(0, [this] { ShowWaitingBoxes(); });
}

// ---- Which ids there are ----

void UISystem::RegisterScreenMappings(const Entries& entries) {
    for (const UIData::ScreenEntry& entry : entries) {
        int id = entry._ScreenId;
        // emplace keeps the entry that came first, so a second reference for the same id is logged
        // and ignored.
        if (mObjectIdMap.emplace(id, entry._TemplateReference).second)
            LogInfo("Registered screen = {}", id);
        else
            LogError("Screen with same id is already registered {}", id);
    }
}

// Compares the reference as well as the id. If 5 stands for "a" and a list with 5 as "b" was
// refused, taking that list back leaves "a" in place.
void UISystem::UnRegisterScreenMappings(const Entries& entries) {
    for (const UIData::ScreenEntry& entry : entries) {
        auto known = mObjectIdMap.find(entry._ScreenId);
        if (known == mObjectIdMap.end() || known->second != entry._TemplateReference) // another screen has taken its place
            continue;
        LogInfo("UN-Registered screen = {}", known->first);
        mObjectIdMap.erase(known);
    }
}

// Erases first, because RegisterScreenMappings never overwrites. A closed screen that was kept is
// still shown again without a look at the new reference.
void UISystem::UpdateTemplateReference(const Entries& entries) {
    for (const UIData::ScreenEntry& entry : entries)
        mObjectIdMap.erase(entry._ScreenId);
    RegisterScreenMappings(entries);
}

// ---- Opening ----

bool UISystem::IsOpenScreen(int id) const {
    // Looks at the stack only, not at popups, so two popups may share an id.
    return std::ranges::any_of(mScreens, [id](const Ref<UIScreen>& screen) { return screen && screen->pId() == id; });
}

static Ref<UIScreen> MakeScreen(const SceneFile* file, int id) {
    if (!file || !file->Template() || !file->Template()->Get<UIScreen>())
        throw std::runtime_error(fmt::format("Screen {} can't be loaded, or is no UIScreen", id));
    return file->Template()->Copy()->Get<UIScreen>();
}

// Static, with a counted reference to the system, because the system may be destroyed while the
// load is awaited.
Task<int> UISystem::Open(Ref<UISystem> self, int id, bool asPopup) {
    if (self->IsOpenScreen(id) || self->mLoading.contains(id)) {
        LogInfo("Same screen cannot be pushed multiple times..");
        co_return self->GetActiveScreenCount();
    }
    // Takes a kept screen out of its slot, so that it is never both put away and open. For an id
    // without one, the slot is made and reads null.
    Ref<UIScreen> screen = std::exchange(self->mInActiveScreens[id], nullptr);
    if (!screen) {
        if (!self->mObjectIdMap.contains(id))
            throw std::runtime_error(fmt::format("No screen is registered with the id {}", id));
        int scene = self->mSceneCount;
        self->mLoading.insert(id);
        std::shared_ptr<SceneFile> file = co_await Content::Load<SceneFile>(self->mObjectIdMap[id]);
        // Leaves mLoading alone: OnSceneChange has cleared it, and the id in it now may belong to
        // a newer load.
        if (!self || scene != self->mSceneCount)
            co_return 0;
        // Comes before MakeScreen, which may throw and would otherwise leave the id barred as
        // loading.
        self->mLoading.erase(id);
        screen = MakeScreen(file.get(), id);
    }
    screen->Owner()->SetActive(true);
    if (!asPopup || self->mScreens.empty())
        co_return self->PushScreen(screen, id);
    // Places the popup above its screen and the popups there. With a base of 50, a top screen on
    // layer 1 and two popups at 52 and 53, above is 1 + 2 + 1 = 4 and the new one gets 54.
    const UIScreen& top = *self->mScreens.back();
    int above = top.pLayerIndex() + static_cast<int>(top.mChildScreens.size()) + 1;
    co_return self->PushPopup(screen, id, self->mStartingOrderInLayer + above);
}

Task<> ShowNeededScreen(Ref<Component> owner, int id) {
    try {
        co_await UISystem::Instance()->Show(id);
    } catch (const std::runtime_error& error) {
        // With the owner gone the error is only logged, since nobody is left to try again for.
        LogError("{}", error.what());
        if (owner)
            NetworkErrorHandler::Instance()->ShowErrorDownloadFailedMessage(
                owner, "screen", {[owner, id](int) { ShowNeededScreen(owner, id); }, nullptr});
    }
}

// PushScreen and PushPopup add the screen to its stack before they call OnPush, so that a box that OnPush opens comes above it.
int UISystem::PushScreen(Ref<UIScreen> screen, int id) {
    EventShowScreen.Raise();
    // Counted before the push, so the first screen gets layer 0 and the base order itself.
    int layerIndex = GetActiveScreenCount();
    mScreens.push_back(screen);
    Guard(screen, [&] { screen->Push(id, layerIndex, mStartingOrderInLayer + layerIndex); });
    // OnPush may have closed the screen already; then no message says that it is shown.
    if (screen)
        Post(key_ShowHideUIScreen, true, id);
    return GetActiveScreenCount();
}

// Needs an open screen, which both callers check. The count is taken before OnPush runs, so what
// that opens or closes doesn't change the result.
int UISystem::PushPopup(Ref<UIScreen> popup, int id, int sortingOrder) {
    Ref<UIScreen> top = mScreens.back();
    EventShowScreen.Raise();
    top->mChildScreens.push_back(popup);
    int count = static_cast<int>(top->mChildScreens.size());
    Guard(popup, [&] { popup->Push(id, GetActiveScreenCount(), sortingOrder); });
    return count;
}

// ---- Closing ----

int UISystem::HideScreen(bool TopOnly) {
    if (mScreens.empty())
        return 0;
    Ref<UIScreen> top = mScreens.back();
    if (TopOnly && top && !top->mChildScreens.empty())
        return HidePopup();
    // The popups go first, because Close would put any that are left onto the stack as screens.
    while (top && !top->mChildScreens.empty())
        Close(top->mChildScreens.back());
    Close(top);
    return GetActiveScreenCount();
}

int UISystem::HidePopup() {
    if (mScreens.empty())
        return -1;
    Ref<UIScreen> top = mScreens.back();
    if (!top->mChildScreens.empty())
        Close(top->mChildScreens.back());
    // The top screen is tested again, as listeners that run during Close may have destroyed it.
    return top ? static_cast<int>(top->mChildScreens.size()) : 0;
}

// Takes a screen or a popup. Null is allowed too: it sweeps dead entries out of the stack and the
// popup lists, and Dispose then does nothing.
void UISystem::Close(Ref<UIScreen> screen) {
    for (const Ref<UIScreen>& open : mScreens)
        if (open)
            std::erase(open->mChildScreens, screen);
    std::vector<Ref<UIScreen>> popups;
    if (std::erase(mScreens, screen) && screen) {
        // Moved out before the screen is disposed of, so that a kept one comes back without old
        // popups. Closing A with popups p and q leaves p and q as screens of their own.
        popups = std::exchange(screen->mChildScreens, {});
        Post(key_ShowHideUIScreen, false, screen->pId());
    }
    Dispose(screen);
    // Its popups stay open, because the player has yet to answer them.
    for (const Ref<UIScreen>& popup : popups)
        if (popup)
            Enter(popup);
    // Raised after the popups have entered, so a screen that leaves a popup behind reports true.
    EventHideScreen.Raise(!mScreens.empty());
    ShowWaitingBoxes();
}

void UISystem::Dispose(Ref<UIScreen> screen) {
    if (!screen)
        return;
    // One screen is kept for each id. When two popups with the same id close, the first fills the
    // slot and the second is destroyed.
    if (!screen->pDonotDestroyOnPop || mInActiveScreens[screen->pId()])
        return screen->Owner()->Destroy();
    mInActiveScreens[screen->pId()] = screen;
    screen->Owner()->SetActive(false);
}

// Puts an object that is shown already onto the stack of screens. Its look and order stay as they are.
void UISystem::Enter(Ref<UIScreen> screen) {
    screen->mLayerIndex = GetActiveScreenCount();
    mScreens.push_back(screen);
    Post(key_ShowHideUIScreen, true, screen->pId());
}

// ---- Message boxes ----

Ref<GenericMessageBox> UISystem::ShowModalMessageBox(const std::string& title, const std::string& message, int64_t type,
                                                     const std::string& okyesText, const std::string& nocancelText,
                                                     BoxCallback callback, int index, bool enableBackButton) {
    // With three looks, index 5 gives the last, and so does -1, which turns into a huge size_t. An
    // empty list makes at throw.
    Ref<Object> look = GenericModalDialogBox.at(std::min(static_cast<size_t>(index), GenericModalDialogBox.size() - 1));
    return QueueBox(look, GenericMessageBoxID,
                    {title, message, type, okyesText, nocancelText, std::move(callback), enableBackButton});
}

Ref<GenericMessageBox> UISystem::ShowModalMessageBoxWithIcons(const std::string& title, const std::string& message, int64_t type,
                                                              const std::string& okyesText, const std::string& nocancelText,
                                                              const std::string& titleIconResPath,
                                                              const std::string& bodyIconResPath, BoxCallback callback) {
    // Its own id keeps it from waiting for an open box without icons, and the other way round.
    Ref<GenericMessageBox> box = QueueBox(GenericModalDialogBoxIcons, GenericMessageBoxIconsID,
                                          {title, message, type, okyesText, nocancelText, std::move(callback), false});
    box->SetIcons(titleIconResPath, bodyIconResPath);
    return box;
}

Ref<GenericMessageBox> UISystem::ShowPersistentModalMessageBox(const std::string& title, const std::string& message, int64_t type,
                                                               const std::string& okyesText, const std::string& nocancelText,
                                                               BoxCallback callback, int index) {
    Ref<GenericMessageBox> box = ShowModalMessageBox(title, message, type, okyesText, nocancelText, std::move(callback), index);
    // Also works for a box that still waits: the queue outlives the scene change, so it can appear
    // in the next scene.
    box->Owner()->KeepAcrossScenes();
    return box;
}

Ref<GenericMessageBox> UISystem::QueueBox(Ref<Object> look, int id, GenericMessageBox::Notice notice) {
    Ref<GenericMessageBox> box = look->Copy()->Get<GenericMessageBox>();
    box->Owner()->SetActive(false);
    // Set by hand, because the queue compares ids before any push, and a box that goes in through
    // Enter is never pushed.
    box->mId = id;
    box->Show(std::move(notice));
    mWaitingBoxes.push_back(box);
    ShowWaitingBoxes();
    return box;
}

void UISystem::PutInFront(Ref<Object> box) {
    Ref<Canvas> canvas = box->GetBelow<Canvas>(true);
    if (canvas->_SortingLayer == SortingLayer())
        canvas->_SortingLayer = "uilayer";
    // Only an order left at 0 is replaced, by 100; a file that sets 30 keeps it.
    if (canvas->_Order == 0)
        canvas->_Order = cBoxOrder;
}

void UISystem::ShowWaitingBoxes() {
    std::erase(mWaitingBoxes, nullptr);
    // Boxes go in order, and the front one holds up those behind it. While a box is itself the
    // open screen, the next with its id waits; over any other screen they all become popups.
    while (!mWaitingBoxes.empty() && !IsOpenScreen(mWaitingBoxes.front()->pId())) {
        Ref<UIScreen> box = mWaitingBoxes.front();
        // Off the queue before it is shown, so that a listener that opens another box can't bring
        // this one up twice.
        mWaitingBoxes.erase(mWaitingBoxes.begin());
        box->Owner()->SetActive(true);
        PutInFront(box->Owner());
        if (mScreens.empty())
            Enter(box);
        else
            PushPopup(box, box->pId(), cBoxOrder + GetActiveScreenCount());
    }
}

} // namespace Quarrow::Common
