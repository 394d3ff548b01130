/*
 * Gives each test a temporary folder of its own, whose files are found beside the shared content,
 * and fails the test in TearDown for each problem that its play reports.
 */
#include "Engine/Harness/EngineTest.h"

#include "Engine/Content/Asset.h"

#include <fstream>

EngineTest::EngineTest() {
    std::string folder = (std::filesystem::temp_directory_path() / "test-XXXXXX").string();
    // mkdtemp writes the final name over the X letters, so it needs the string's own buffer.
    mFolder = mkdtemp(folder.data());
    CurrentAssets().AddFolder("content"); // what every scene needs: fonts and layers
    CurrentAssets().AddFolder(mFolder);
    Random::Seed(1);
}

EngineTest::~EngineTest() { std::filesystem::remove_all(mFolder); }

void EngineTest::TearDown() {
    for (const std::string& problem : play.Problems())
        ADD_FAILURE() << problem;
}

void EngineTest::File(const std::string& address, const std::string& text) {
    std::filesystem::create_directories((mFolder / address).parent_path());
    std::ofstream(mFolder / address) << text;
}

void EngineTest::Scene(const std::string& text) {
    File("scene.json", text);
    ASSERT_TRUE(world.LoadScene("scene.json"));
}
