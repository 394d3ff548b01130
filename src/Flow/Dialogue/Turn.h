#pragma once
#include "Flow/Command.h"

namespace Flow {

// Lines and questions are shown one at a time, whatever blocks and boxes they belong to. A command takes its turn before it shows
// one, and keeps it as long as this exists:
//
//     Turn turn(this);
//     co_await turn.Begin();
//
// A block that goes on talking in the same frame keeps the word. After it come the others, in the order in which they asked.
class Turn {
public:
    explicit Turn(Command* command) : mCommand(command) {}
    Turn(const Turn&) = delete;
    Turn& operator=(const Turn&) = delete;
    ~Turn() {
        if (IsOf(mCommand))
            Present() = {nullptr, World::Current().FrameCount()};
    }

    Routine Begin() {
        if (Present().shown)
            co_await Until([] { return !Present().shown && Present().endedIn != World::Current().FrameCount(); });
        Present().shown = mCommand;
    }
    static bool IsOf(const Ref<Command>& command) { return command && command == Present().shown; }

private:
    struct Talk {
        Ref<Command> shown;
        int64_t endedIn = 0; // the frame in which the last one ended
    };
    static Talk& Present() { return World::Current().Part<Talk>(); }

    Ref<Command> mCommand;
};

} // namespace Flow
