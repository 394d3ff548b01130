#pragma once
#include "App/Base/Namespaces.h"
#include "Flow/Command.h"

namespace Storyflow::Extension {

// The base of commands that show a post or a cutscene. The block goes on at once, and the story receives a message when the thing
// has closed. If the player leaves before that, the story would never receive it. So the save notes which command was showing
// something, and that command shows it again at the next visit.
class ShowingCommand : public Flow::Command {
public:
    static void NoteClosed(const std::string& saveKey);

protected:
    virtual std::string SaveKey() const = 0; // where the save keeps the note. Empty when there is nothing to show
    virtual void Show() = 0;

    void ShowAndNote();

private:
    void Started() final { Start(ShowAgain()); }
    Routine ShowAgain();
    std::string Place() const;

    bool mWasShown = false;
};

} // namespace Storyflow::Extension
