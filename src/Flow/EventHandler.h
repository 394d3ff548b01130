#pragma once
#include "Flow/Block.h"

namespace Flow {

// Starts the block it stands beside when something happens. docs/stories.md tells how to write a new kind.
class EventHandler : public Component {
public:
    Ref<Block> ParentBlock() const { return Get<Block>(); }
    bool ExecuteBlock(); // false when the block is missing or already running
};

// The named message that code or another block sends to all flowcharts.
class MessageReceived : public EventHandler {
public:
    std::string FIELD(message);
};

class GameStarted : public EventHandler {
public:
    int FIELD(waitForFrames, 1);

private:
    void Started() override { Start(Starting()); }
    Routine Starting();
};

} // namespace Flow
