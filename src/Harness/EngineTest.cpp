#include "Harness/EngineTest.h"

#include "Engine/Core/Assets/Asset.h"
#include "Engine/Data/DataFolder.h"

#include <fstream>

EngineTest::EngineTest() {
    Assets::Current().AddFolder("content"); // what every scene needs: fonts and layers
    Assets::Current().AddFolder(Folder());
    DataFolder::Current().MoveTo(mFolder.path / "data");
    Random::Seed(1);
}

void EngineTest::TearDown() {
    for (const std::string& problem : play.Problems())
        ADD_FAILURE() << problem;
}

void EngineTest::File(const std::string& address, const std::string& text) {
    std::filesystem::path path = Folder() / address;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path) << text;
}

void EngineTest::Scene(const std::string& text) {
    File("scene.json", text);
    ASSERT_TRUE(world.LoadScene("scene.json"));
}
