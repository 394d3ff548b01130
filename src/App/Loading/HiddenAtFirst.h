#pragma once

namespace Quarrow::App {

// A screen of the app that its file may hide until it is needed. MainApp switches it on once, since what has never been active
// ends with the boot scene.
class HiddenAtFirst {
public:
    virtual ~HiddenAtFirst() = default;
};

} // namespace Quarrow::App
