#pragma once
// What starts blocks of the story when something happens in the chapter.
#include "App/Namespaces.h"
#include "Flow/EventHandler.h"

namespace Quarrow::Common {
class ScenePopUp;
}

namespace Storyflow::Extension {

// Runs its block so many frame ends after it has been notified.
class NotifiedHandler : public Flow::EventHandler {
public:
    int FIELD(waitForFrames, 1);

    void _start() { Start(GameStartRoutine()); }

private:
    Routine GameStartRoutine();
};

// The chapter has been set up and its story resumed.
class LevelReady : public NotifiedHandler {
public:
    static void NotifyEventHandlers();
};

// The HUD's hint button. Of several, only the first runs.
class ShowHint : public NotifiedHandler {
public:
    static void NotifyEventHandlers();
};

class PopupClosed : public NotifiedHandler {
public:
    Ref<ScenePopUp> FIELD(m_PopupToHandle);

    static void NotifyEventHandlers(const ScenePopUp* popup);
};

template <class Kind> class MiniGameEventHandler : public NotifiedHandler {
public:
    std::string FIELD(gameToHandle); // the mini-game's id

    static void NotifyEventHandlers(const std::string& id) {
        for (const Ref<Kind>& handler : World::Current().FindComponents<Kind>())
            if (handler && handler->IsActive() && handler->gameToHandle == id)
                handler->_start();
    }
};
class MiniGameCompletedHandler : public MiniGameEventHandler<MiniGameCompletedHandler> {};
class MiniGameStartClosingHandler : public MiniGameEventHandler<MiniGameStartClosingHandler> {};
class MiniGameClosedHandler : public MiniGameEventHandler<MiniGameClosedHandler> {};

} // namespace Storyflow::Extension
