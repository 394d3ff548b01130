#pragma once
#include <span>
#include <vector>

namespace Games {

// Checks a sequence after each step. After a wrong step the player has to begin again, and this step doesn't count as the first:
//
//     if (mEntry.Enter(key) == CodeEntry::Verdict::Complete)
//         Completed();
class CodeEntry {
public:
    enum class Verdict { Wrong, Right, Complete };

    explicit CodeEntry(std::vector<int> code = {}) : mCode(std::move(code)) {}
    Verdict Enter(int step) {
        mCount = mCount < mCode.size() && mCode[mCount] == step ? mCount + 1 : 0;
        return mCount == 0 ? Verdict::Wrong : mCount < mCode.size() ? Verdict::Right : Verdict::Complete;
    }
    void Clear() { mCount = 0; }
    std::span<const int> Entered() const { return {mCode.data(), mCount}; }

private:
    std::vector<int> mCode;
    size_t mCount = 0;
};

} // namespace Games
