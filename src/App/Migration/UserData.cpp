#include "App/Migration/UserData.h"

#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Record.h"

namespace Quarrow {

static const std::string cFile = "saves/esd1.ud";

// The older app scrambled its file with a routine that isn't part of this project. Whoever has it supplies it here. Without
// it a scrambled file is no JSON, and so it is kept for a version that can read it.
static std::string Unscramble(const std::string& text) { return text; }

bool UserData::HasSavefile() { return DataFolder::Current().Read(cFile) || DataFolder::Current().IsUnread(cFile); }

std::optional<UserData> UserData::ReadUserDataFromFile() {
    std::optional<std::string> text = DataFolder::Current().Read(cFile);
    if (!text)
        return {};
    if (!text->empty())
        return FromJson<UserData>(Unscramble(*text));
    LogInfo("File is Empty !! Returning default UserData");
    return UserData();
}

void UserData::RemoveSavefile() { DataFolder::Current().Delete(cFile); }

} // namespace Quarrow
