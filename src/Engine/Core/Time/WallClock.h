#pragma once
#include "Engine/Core/Objects/Field.h"

#include <chrono>

namespace Engine {

using TimeSpan = std::chrono::milliseconds;       // stored as "08:00:00", or "-2.08:00:00.250" with days
using DateTime = std::chrono::sys_time<TimeSpan>; // stored in the device's time zone: "2024-05-01T18:00:00+02:00"

// The device's date and time, which the player can change at any moment. In a play it follows the game's frames.
class WallClock {
public:
    static WallClock& Current();
    WallClock();

    DateTime Now() const { return Running() + mMoved; }
    // Changes the time. After that, the clock runs on.
    void Move(TimeSpan by) { mMoved += by; }
    void Set(DateTime now) { Move(now - Now()); }

private:
    DateTime Running() const;

    DateTime mFirstFrame;
    TimeSpan mMoved{};
};

template <> struct Codec<TimeSpan> {
    static void Read(TimeSpan& value, const Json& json, Reader& reader);
    static void Write(const TimeSpan& value, Json& json);
};
template <> struct Codec<DateTime> {
    static void Read(DateTime& value, const Json& json, Reader& reader);
    static void Write(const DateTime& value, Json& json);
};

} // namespace Engine
