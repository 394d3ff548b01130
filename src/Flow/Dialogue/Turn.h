#pragma once
#include "Flow/Command.h"

namespace Flow {

// Lines and questions are shown one at a time, whatever blocks and boxes they belong to. A command takes its turn before it shows
// one, and keeps it as long as this exists:
//
//     Turn turn(this);
//     co_await turn.Begin();
//
// A block that goes on talking in the same frame keeps the word, until it starts over. After it come the others, in the order in
// which they asked.
class Turn {
public:
    explicit Turn(Command* command) : mCommand(command) { Present().asking++; }
    Turn(const Turn&) = delete;
    Turn& operator=(const Turn&) = delete;
    ~Turn() {
        Present().asking--;
        if (IsOf(mCommand)) {
            Present().shown = nullptr;
            Present().endedIn = World::Current().FrameCount();
        }
    }

    Routine Begin() {
        if (Present().shown || (Present().asking > 1 && StartsOver()))
            co_await Until([] { return !Present().shown && Present().endedIn != World::Current().FrameCount(); });
        Present().shown = Present().last = mCommand;
    }
    static bool IsOf(const Ref<Command>& command) { return command && command == Present().shown; }

private:
    struct Talk {
        Ref<Command> shown, last;
        int64_t endedIn = 0; // the frame in which the last one ended
        int asking = 0;      // how many have the word or wait for it
    };
    static Talk& Present() { return World::Current().Part<Talk>(); }

    bool StartsOver() const {
        Ref<Command> last = Present().last;
        return last && last->ParentBlock() == mCommand->ParentBlock() && last->CommandIndex() >= mCommand->CommandIndex();
    }

    Ref<Command> mCommand;
};

} // namespace Flow
