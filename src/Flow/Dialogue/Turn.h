#pragma once
#include "Flow/Command.h"

#include <algorithm>
#include <map>

namespace Flow {

// A dialog shows the lines and questions of several blocks one after the other. A command takes its turn before it shows one,
// and keeps it as long as this exists:
//
//     Turn turn(this, dialog);
//     co_await turn.Begin();
//
// A block that goes on talking in the same frame keeps the word. After it come the others, in the order in which they asked.
class Turn {
public:
    Turn(Command* command, const Ref<Component>& dialog) : mCommand(command), mTalk(Talks()[dialog.Get()]) {}
    Turn(const Turn&) = delete;
    Turn& operator=(const Turn&) = delete;
    ~Turn() {
        if (mTalk.shown == mCommand)
            mTalk = {nullptr, World::Current().FrameCount()};
    }

    Routine Begin() {
        if (mTalk.shown)
            co_await Until([this] { return !mTalk.shown && mTalk.endedIn != World::Current().FrameCount(); });
        mTalk.shown = mCommand;
    }
    static bool IsTaken(const Component& dialog) { return Talks()[&dialog].shown; }
    static bool IsOf(const Ref<Command>& command) {
        return command && std::ranges::any_of(Talks(), [&](const auto& talk) { return talk.second.shown == command; });
    }

private:
    struct Talk {
        Ref<Command> shown;
        int64_t endedIn = 0; // the frame in which the last one ended
    };
    static std::map<const Component*, Talk>& Talks() { return World::Current().Part<std::map<const Component*, Talk>>(); }

    Ref<Command> mCommand;
    Talk& mTalk;
};

} // namespace Flow
