#pragma once
#include "Harness/Play.h"
#include "Harness/ScratchFolder.h"

namespace Engine {

// A world for a test or a play, with the sample content, an empty data folder, and random numbers from a fixed seed.
class Sandbox {
    ScratchFolder mScratch; // declared first, because the world may save something when it is destroyed

public:
    // Adds to the sample each folder named "content" beside the test's file, or beside a folder above it. The nearest wins.
    explicit Sandbox(const std::filesystem::path& file);
    void AddContent(const std::filesystem::path& folder);

    std::filesystem::path Folder() const { return mScratch.path / "content"; } // the folder for content that the test writes

    World world;
    Play play;
};

} // namespace Engine
