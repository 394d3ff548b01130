#pragma once
#include <functional>
#include <string>
#include <vector>

namespace Games {

struct JobResult {
    bool crashed;
    std::string text; // what the job returned, or what was written about the crash. Nothing is written if it hung
};

// Does jobs in copies of this process, so that a crash ends only one of them. An exception counts as a crash.
std::vector<JobResult> DoApart(const std::vector<std::function<std::string()>>& jobs);

} // namespace Games
