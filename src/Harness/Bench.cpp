/*
 * Collects the benchmarks that BENCH registers while static variables are initialized, and lets
 * main run those that are wanted. Each one gets a new World with the content folder, so that it
 * doesn't inherit objects from the one before. MillisecondsOf does the timing for benchmarks that
 * measure a piece of work.
 */
#include "Harness/Bench.h"

#include "Engine/Core/Assets/Asset.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <map>

using namespace Engine;

struct Figure {
    std::string unit;
    double (*measure)(World& world);
};

// A local static is created at the first call, so a BENCH in another file can register before this
// file's own static variables are initialized.
static std::map<std::string, Figure>& Figures() {
    static std::map<std::string, Figure> figures;
    return figures;
}

// If a name is registered twice, the first figure stays and the result is false.
bool AddBench(std::string name, std::string unit, double (*measure)(World& world)) {
    return Figures().emplace(std::move(name), Figure{std::move(unit), measure}).second;
}

double MillisecondsOf(const std::function<void()>& work) {
    using Clock = std::chrono::steady_clock;
    std::vector<double> runs;
    // Needs both five runs and half a second: work of 200 ms runs 5 times, work of 1 ms about 500
    // times.
    for (Clock::time_point start = Clock::now(); runs.size() < 5 || Clock::now() - start < std::chrono::milliseconds(500);) {
        Clock::time_point begin = Clock::now();
        work();
        runs.push_back(std::chrono::duration<double, std::milli>(Clock::now() - begin).count());
    }
    // Sorts only as far as the middle needs. Of 6 runs it takes index 3, the upper of the two
    // middle ones.
    std::ranges::nth_element(runs, runs.begin() + runs.size() / 2);
    return runs[runs.size() / 2];
}

// Prints one figure a line, "name value unit": all, or those whose names contain one of the arguments.
int main(int count, char** arguments) {
    std::vector<std::string> wanted(arguments + 1, arguments + count);
    bool isFound = false;
    for (const auto& [name, figure] : Figures()) {
        auto isIn = [&name = name](const std::string& part) { return name.find(part) != std::string::npos; };
        if (!wanted.empty() && std::ranges::none_of(wanted, isIn))
            continue;
        isFound = true;
        World world;
        Assets::Current().AddFolder("content");
        double value = figure.measure(world);
        // Small values keep four decimals, so 3.14159 is printed as 3.1416, but 250.7 as 251.
        fmt::print("{} {:.{}f} {}\n", name, value, value < 100 ? 4 : 0, figure.unit);
        std::fflush(stdout);
    }
    if (!isFound)
        fmt::print(stderr, "No benchmark has such a name\n");
    return isFound ? 0 : 1;
}
