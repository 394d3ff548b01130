#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::App {

// The base of what covers the whole app for a while, such as the loading screen. It takes the taps on what it covers, also while
// the scene's input is off. Its file may hide it at first, because MainApp switches it on once.
class AppCover : public Component {
public:
    bool WasActive() const { return mWasActive; }

    void BaseCreated() override {
        mWasActive = true;
        Owner()->Add<LiveInput>();
    }

private:
    bool mWasActive = false;
};

} // namespace Quarrow::App
