/*
 * Starts the app, or does one of the command line's jobs and exits. Begin settles the data folder
 * and the lock, opens the content and loads the start scene or takes a shortcut; after that
 * ShowInWindow opens the window and runs the world until it quits. Failures travel back as false,
 * which main turns into exit status 1.
 */
#include "Chapter/Start/Shortcut.h"
#include "Engine/Content/Catalogue.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/References.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Device/Device.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Engine.h"
#include "Engine/Input/WindowInput.h"
#include "Program/CommandLine.h"

#include <SDL_messagebox.h>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <iostream>
#include <thread>

using namespace Quarrow;

using Quarrow::App::CommandLine;

static const char* const cStartScene = "splash.json";

// Two copies of the app would overwrite each other's stars. The lock also ends when the app crashes.
class DataFolderLock {
public:
    // Closing the descriptor gives up the lock. If Take wasn't called this closes -1, which merely
    // fails.
    ~DataFolderLock() { close(mFile); }

    bool Take() {
        std::filesystem::path path = DataFolder::Current().PathOf("lock").value();
        std::error_code error;
        std::filesystem::create_directories(path.parent_path(), error);
        // With O_CLOEXEC a program started from here doesn't inherit the file, which could keep
        // the lock held after the app is gone.
        mFile = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
        // Tries up to 31 times with 30 pauses of 100 ms between, so an old copy has about three
        // seconds to close.
        for (int tries = 0; flock(mFile, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; tries++) {
            if (tries == 30) // the other copy isn't just closing
                return false;
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
        }
        return true;
    }

private:
    int mFile = -1;
};

// Returns false so that a caller can refuse and return in one line. The advice goes to the
// terminal alone, not into the box.
static bool Refuse(const char* message, const char* advice = "") {
    std::cerr << message << advice << std::endl;
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Hexmoor", message, nullptr);
    return false;
}

// The try covers the whole body, so a standard exception from the lock, the content or a scene
// ends in a message and false.
static bool Begin(World& world, const CommandLine& line, DataFolderLock& lock) try {
    if (!line.puzzle.empty()) { // trying a puzzle would discard the chapter that the player is in
        // No lock is taken on this path, so a puzzle can be tried while the app is running.
        DataFolder::Current().MoveTo(DataFolder::Current().PathOf("trials").value());
    } else if (!lock.Take()) {
        return Refuse("Hexmoor is running already. Close it before you start it again.");
    }
    Content::Open(Device::Current().AppVersion());
    if (!line.puzzle.empty()) {
        Shortcut::ToPuzzle(Shortcut::CardOf(line.puzzle, line.chapter));
    } else if (!line.chapter.empty()) {
        Shortcut::ToChapter(line.chapter);
    } else {
        return world.LoadScene(cStartScene);
    }
    return true;
} catch (const std::exception& error) {
    std::cerr << error.what() << std::endl;
    return false;
}

static bool ShowInWindow(World& world) {
    if (!Screen::Current().Open("Hexmoor"))
        return Refuse("Hexmoor needs a display with OpenGL.",
                      " Over ssh, connect with ssh -X. If the display has no OpenGL, try\n"
                      "SDL_VIDEO_X11_FORCE_EGL=1 ./run. Plays need no display: ./run --play FILE --shot P.png");
    FollowWindowInput();
    world.RunUntilQuit();
    return true;
}

int main(int count, char** arguments) {
    CommandLine line(count, arguments, CommandLine::Program::App);
    if (line.exitStatus)
        return *line.exitStatus;
    // Locals are destroyed in reverse order, so this has to stand above world.
    DataFolderLock lock; // until the world has saved
    World world;
    for (const std::string& folder : line.content)
        Assets::Current().AddFolder(folder);
    // Publishing and describing return before Begin, so they need neither lock nor window.
    if (!line.publish.empty())
        return Publish(line.content, line.publish) ? 0 : 1;
    if (!line.fields.empty()) {
        std::string found = DescribeComponents(line.fields);
        std::cout << (found.empty() ? "No component has this word in its name\n" : found);
        return 0;
    }
    return Begin(world, line, lock) && ShowInWindow(world) ? 0 : 1;
}
