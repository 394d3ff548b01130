#pragma once
#include "Engine/Base/Math.h"

#include <string>

namespace Engine {

// The phone or computer that the game runs on. A test makes one of its own, with the answers it needs, and that is the
// current one while it lives.
class Device {
public:
    Device();
    virtual ~Device();
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;
    static Device& Current();

    virtual Vec2 ScreenSize() const; // in pixels
    virtual Box SafeArea() const;    // the part that no notch and no round corner covers, in pixels with y up

    virtual void KeepScreenOn(); // however long nobody touches it

    // In the app that the player uses for it. Only web pages and mails: others are refused and logged.
    bool OpenLink(const std::string& link);
    virtual std::string Clipboard() const;
    virtual void SetClipboard(const std::string& text);

    virtual std::string AppVersion() const; // of the program that is installed: "1.0.0"
    virtual int64_t FreeStorage() const;    // in bytes, where the player's files lie
    virtual int Memory() const;             // in MB
    virtual std::string Language() const;   // "de"
    virtual std::string Model() const;
    virtual std::string System() const; // "Linux 6.1"
    // Made once, and kept with the player's files.
    virtual std::string Id();

private:
    virtual bool Show(const std::string& link);

    Device* mBefore;
};

} // namespace Engine
