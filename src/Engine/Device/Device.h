#pragma once
#include "Engine/Base/Math.h"

#include <string>

namespace Engine {

// The phone or computer on which the game runs. A test can derive a class with the answers that it needs. As long as an object of
// it exists, that is the current device.
class Device {
public:
    Device();
    virtual ~Device();
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;
    static Device& Current();

    virtual Vec2 ScreenSize() const; // in pixels
    virtual Box SafeArea() const;    // the part that isn't covered by a notch or round corners, in pixels with y up

    virtual void KeepScreenOn(); // keeps it on while nobody touches it

    // Opens a web page, a mail or a page of the app store in the player's app for it. Other links are refused and logged.
    bool OpenLink(const std::string& link);
    virtual void SetClipboard(const std::string& text);

    virtual std::string AppVersion() const; // such as "1.0.0"
    virtual int64_t FreeStorage() const;    // bytes that are free for the player's files
    virtual int Memory() const;             // the memory in MB
    virtual std::string Language() const;   // "de"; "zh-TW", since Chinese is written in two ways
    virtual std::string Model() const;
    virtual std::string System() const; // "Linux 6.1"
    // A random id, which is created at the first call and stored with the player's files.
    virtual std::string Id();

private:
    virtual bool Show(const std::string& link);

    Device* mBefore;
};

} // namespace Engine
