#pragma once
#include "Harness/Play.h"
#include "Harness/ScratchFolder.h"

namespace Engine {

// Where a test or a play runs: a seeded world with the sample content and an empty data folder.
class Sandbox {
    ScratchFolder mScratch; // outlives the world, which may save something at its end

public:
    // Each folder named "content" beside the test's file, or beside a folder above it, adds to the sample: the nearest wins.
    explicit Sandbox(const std::filesystem::path& file);
    void AddContent(const std::filesystem::path& folder);

    std::filesystem::path Folder() const { return mScratch.path / "content"; } // for content that the test writes

    World world;
    Play play;
};

} // namespace Engine
