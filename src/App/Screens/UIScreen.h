#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// The base of every screen and popup. It stands on the object of its canvas, and UISystem shows it.
class UIScreen : public Component {
public:
    bool pDonotDestroyOnPop = false; // once closed it is kept, and shown again at the next push of its id

    int pId() const { return mId; }
    int pLayerIndex() const { return mLayerIndex; }
    const std::vector<Ref<UIScreen>>& ChildScreens() const { return mChildScreens; } // its popups, the top one last

    // At each showing, before the first Started. Override it to refresh what the screen shows.
    virtual void OnPush() {}
    // The device's back key, when nothing newer has taken it. It never goes on to what lies under a screen.
    virtual void OnBack() {}

    void BaseCreated() override;
    void BaseEnabled() override;

private:
    friend class UISystem;
    void Push(int id, int layerIndex, int sortingOrder);

    int mId = 0, mLayerIndex = 0;
    std::vector<Ref<UIScreen>> mChildScreens;
};

} // namespace Quarrow::Common
