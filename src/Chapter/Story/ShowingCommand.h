#pragma once
#include "App/Base/Namespaces.h"
#include "Flow/Command.h"

namespace Storyflow::Extension {

// Shows something whose end the story hears as a message, while the block goes on at once. That message must still come when
// the player leaves meanwhile. So the chapter's save notes the command, which shows the thing again at the next visit.
class ShowingCommand : public Flow::Command {
public:
    static void NoteClosed(const std::string& saveKey);

protected:
    virtual std::string SaveKey() const = 0; // of the note; empty when there is nothing to show
    virtual void Show() = 0;

    void ShowAndNote();

private:
    void Started() final { Start(ShowAgain()); }
    Routine ShowAgain();
    std::string Place() const;

    bool mWasShown = false;
};

} // namespace Storyflow::Extension
