#include "Harness/Games/Apart.h"

#include "Engine/Base/File.h"
#include "Engine/Data/DataFolder.h"
#include "Harness/ScratchFolder.h"

#include <algorithm>
#include <fmt/core.h>
#include <fmt/format.h>

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <fstream>

namespace Games {

using Jobs = std::vector<std::function<std::string()>>;

// Takes the next job until none is left. So a new process is needed only after a crash: one for each job would take five times as
// long.
static void Work(const Jobs& jobs, std::atomic<size_t>& next, const std::filesystem::path& folder) noexcept {
    Engine::DataFolder::Current().MoveTo(folder / fmt::format("data-{}", getpid()));
    for (size_t job; (job = next++) < jobs.size();) {
        const int log = creat((folder / fmt::format("{}.log", job)).c_str(), S_IRUSR | S_IWUSR);
        dup2(log, STDOUT_FILENO);
        dup2(log, STDERR_FILENO);
        close(log);
        const itimerval minuteOfWork = {{}, {60, 0}}; // ends the process if the job hangs. On a busy machine it may just be slow
        setitimer(ITIMER_PROF, &minuteOfWork, nullptr);
        const std::string answer = jobs[job]();
        std::ofstream(folder / fmt::format("{}.answer", job)) << answer;
    }
    _exit(0);
}

// If a game is tested by several programs at the same time, they already use all cores.
static int ProcessCount() {
    const char* programs = std::getenv("GTEST_TOTAL_SHARDS");
    return std::max(1, 4 / std::max(1, programs ? std::atoi(programs) : 1));
}

std::vector<JobResult> DoApart(const Jobs& jobs) {
    Engine::ScratchFolder folder;
    using Counter = std::atomic<size_t>;
    void* shared = mmap(nullptr, sizeof(Counter), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Counter& next = *new (shared) Counter(0);
    while (next < jobs.size()) {
        for (int i = 0; i < ProcessCount(); i++)
            if (fork() == 0)
                Work(jobs, next, folder.path);
        while (wait(nullptr) > 0) {
        }
    }
    munmap(shared, sizeof(Counter));

    std::vector<JobResult> results;
    for (size_t job = 0; job < jobs.size(); job++) {
        static constexpr size_t cLongestLog = 4000; // shows the last calls before the crash
        const std::filesystem::path log = folder.path / fmt::format("{}.log", job),
                                    answer = folder.path / fmt::format("{}.answer", job);
        if (exists(answer))
            results.push_back({false, Engine::ReadFile(answer).value_or("")});
        else
            results.push_back({true, Engine::ReadFile(log).value_or("").substr(0, cLongestLog)});
    }
    return results;
}

} // namespace Games
