#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow {

// What is carried over from the save of the time when Korvanth was an app of its own.
struct UserData {
    int FIELD(StarsCollected, 1000);
    int FIELD(LevelUnlock); // the next chapter to play, from 0

    static bool HasSavefile();
    static std::optional<UserData> ReadUserDataFromFile(); // empty if there is no file, or if it can't be made out
    static void RemoveSavefile();
};

} // namespace Quarrow
