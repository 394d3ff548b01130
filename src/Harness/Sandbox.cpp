/*
 * Prepares the surroundings of a test or a play. Folders and data are handed to the play as
 * functions to run for its worlds, in the order of the calls here, with the scratch content last.
 */
#include "Harness/Sandbox.h"

#include "Engine/Base/Random.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Data/DataFolder.h"

namespace Engine {

Sandbox::Sandbox(const std::filesystem::path& file) {
    setenv("LANG", "C", 1); // the language in which the app starts
    unsetenv("LANGUAGE");
    AddContent("content");
    if (auto ofProgram = "tests/content" / std::filesystem::read_symlink("/proc/self/exe").filename(); is_directory(ofProgram))
        AddContent(ofProgram);
    std::filesystem::path folder;
    // The path grows from the top down, so the nearest folder is added last. The sample, added
    // above, is left out.
    for (const std::filesystem::path& part : std::filesystem::proximate(file).parent_path())
        if (folder /= part; is_directory(folder / "content") && !equivalent(folder / "content", "content"))
            AddContent(folder / "content");
    AddContent(Folder());
    play.PrepareEachWorld([this] { DataFolder::Current().MoveTo(mScratch.path / "data"); });
    Random::Seed(1);
}

void Sandbox::AddContent(const std::filesystem::path& folder) {
    play.PrepareEachWorld([folder] { Assets::Current().AddFolder(folder); });
}

} // namespace Engine
