#pragma once
// What starts blocks of the story when something happens in the chapter. The handlers for taps and drags are in
// Flow/SceneObjects.h.
#include "App/Base/Namespaces.h"
#include "Flow/EventHandler.h"

namespace Quarrow::Common {
class ScenePopUp;
}

namespace Storyflow::Extension {

// Runs its block at the end of the event's frame, or of a later one.
class NotifiedHandler : public Flow::EventHandler {
public:
    int FIELD(waitForFrames, 1);

    void _start() { Start(GameStartRoutine()); }
    // The event has happened or is sure to happen, but the block hasn't started yet. If the player leaves now, the event won't
    // come again at his next visit. So the saved story lists the block as one that was running.
    bool IsDue() const { return mIsDue; }

protected:
    bool mIsDue = false;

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

// For an event of one thing, such as a close-up or a mini-game.
template <class Kind, class Thing> class HandlerFor : public NotifiedHandler {
public:
    static void NotifyEventHandlers(const Thing& thing) {
        for (const Ref<Kind>& handler : HandlersOf(thing))
            if (handler)
                handler->_start();
    }
    // What is open is sure to be closed, also when the player leaves.
    static void MakeDue(const Thing& thing) {
        for (const Ref<Kind>& handler : HandlersOf(thing))
            handler->mIsDue = true;
    }

private:
    static std::vector<Ref<Kind>> HandlersOf(const Thing& thing) {
        std::vector<Ref<Kind>> handlers = World::Current().FindComponents<Kind>();
        std::erase_if(handlers, [&](const Ref<Kind>& handler) { return !handler->IsActive() || !handler->IsFor(thing); });
        return handlers;
    }
};

class PopupClosed : public HandlerFor<PopupClosed, Ref<ScenePopUp>> {
public:
    Ref<ScenePopUp> FIELD(m_PopupToHandle);
    bool IsFor(const Ref<ScenePopUp>& popup) const { return m_PopupToHandle == popup; }
};

template <class Kind> class MiniGameEventHandler : public HandlerFor<Kind, std::string> {
public:
    std::string FIELD(gameToHandle); // the mini-game's id
    bool IsFor(const std::string& id) const { return gameToHandle == id; }
};
class MiniGameCompletedHandler : public MiniGameEventHandler<MiniGameCompletedHandler> {};
class MiniGameStartClosingHandler : public MiniGameEventHandler<MiniGameStartClosingHandler> {};
class MiniGameClosedHandler : public MiniGameEventHandler<MiniGameClosedHandler> {};

} // namespace Storyflow::Extension
