#include "Harness/Games/SpoiltBoard.h"

#include "App/GameList/PuzzleCard.h"
#include "Engine/Base/File.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Harness/Games/BoardTrial.h"
#include "Harness/ScratchFolder.h"

#include <nlohmann/json.hpp>

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>

namespace {

constexpr int cMostFrames = 2000; // of the play. It may wait for something that never comes

// What is written in place of a value. Of a list's entries only the first is spoilt, because the others are used in the same way.
std::vector<Json> Spoil(const Json& value) {
    if (value.is_number_integer())
        return {-1, 99};
    const bool isList = value.is_array() && !value.empty();
    if (isList && value[0].is_number_float() && value.size() <= 4) // a point or a colour
        return {};
    std::vector<Json> spoilt;
    if (isList)
        spoilt.push_back(Json::array());
    if (isList && value.size() > 1)
        spoilt.emplace_back(value).erase(value.size() - 1);
    const size_t parts = value.is_object() ? value.size() : isList;
    for (size_t i = 0; i < parts; i++)
        for (const Json& other : Spoil(*std::next(value.begin(), i)))
            *std::next(spoilt.emplace_back(value).begin(), i) = other;
    return spoilt;
}

bool IsOfAGame(const ComponentType& type) {
    return std::ranges::none_of(std::array{"Engine.", "Flow.", "Quarrow.App.", "Quarrow.Common."},
                                [&](const char* layer) { return type.name.starts_with(layer); });
}

// As a play writes them. Of several pieces of one class, only the first is spoilt.
std::vector<std::string> ChangesOf(const Puzzle& game) {
    std::vector<std::string> changes;
    std::set<const ComponentType*> seen;
    auto board = Assets::Current().Load<SceneFile>(PuzzleCard::Find(game.pId()).value().board, "a test");
    for (const Ref<Component>& part : board->Template()->GetAllBelow<Component>(true)) {
        if (!IsOfAGame(part->Type()) || !seen.insert(&part->Type()).second)
            continue;
        std::string path = part->Owner()->Path() + ".";
        path.erase(0, path.find_first_of("/.") + 1); // the root's name
        for (const FieldInfo& field : part->Type().fields()) {
            Json value;
            field.type->write(field.In(part.Get()), value);
            for (const Json& other : Spoil(value))
                changes.push_back(fmt::format("\"{}{}.{}\" {}", path, part->Type().name, field.name, other.dump()));
        }
    }
    return changes;
}

// An exception that isn't caught here ends the process, and counts as a crash.
void PlayWith(BoardTrial& trial, const std::string& changes) noexcept {
    trial.Open({1920, 1080}, changes);
    if (!trial.play.Holds("running")) // it was refused
        return;
    auto attempt = [](const std::function<void()>& act) {
        try {
            act();
        } catch (const std::runtime_error&) { // the play doesn't fit this board
        } catch (const Play::Stop&) {
        }
    };
    const std::vector<BoardTrial::Gesture> gestures = trial.gestures;
    trial.watch = [frames = 0]() mutable {
        if (frames++ == cMostFrames)
            throw Play::Stop();
    };
    attempt([&] { trial.PlayRound(); });
    trial.watch = {};
    attempt([&] {
        for (size_t i = trial.GesturesMade(); i < gestures.size(); i++) {
            trial.UntilItTakesInput();
            trial.Make(gestures[i]);
        }
    });
    attempt([&] { trial.Reset(); });
    attempt([&] { trial.Use("Skip"); });
    trial.play.Wait(2);
}

} // namespace

std::vector<std::string> Games::CrashesWithSpoiltContent(const PlayFile& file) {
    BoardTrial trial(file);
    trial.Open();
    trial.PlayRound();
    const std::vector<std::string> changes = ChangesOf(*trial.Game());
    std::vector<std::string> crashes;
    ScratchFolder folder;
    const std::filesystem::path log = folder.path / "log";
    // A process for each change would take five times as long. So one tries them all, and only after a crash, a new one goes on
    // with the next change.
    auto* next = static_cast<size_t*>(mmap(nullptr, sizeof(size_t), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    while (*next < changes.size()) {
        const pid_t child = fork();
        if (child == 0) {
            dup2(creat(log.c_str(), S_IRUSR | S_IWUSR), STDERR_FILENO);
            while (*next < changes.size()) {
                alarm(60); // ends the process if the game hangs
                PlayWith(trial, changes[(*next)++]);
            }
            _exit(0);
        }
        int status = 0;
        waitpid(child, &status, 0);
        if (status != 0)
            crashes.push_back(fmt::format("{}: {}\n{}", changes[*next - 1],
                                          WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "", ReadFile(log).value_or("")));
    }
    munmap(next, sizeof(size_t));
    return crashes;
}
