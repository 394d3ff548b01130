/*
 * Names the test's own source file to the Sandbox, writes content into its folder, and turns the
 * play's problems into failures when the test ends.
 */
#include "Harness/EngineTest.h"

#include <fstream>
#include <iostream>

using namespace Engine;

// GoogleTest sets the current test before it constructs the fixture, so this isn't null.
EngineTest::EngineTest() : Sandbox(testing::UnitTest::GetInstance()->current_test_info()->file()) {}

void EngineTest::TearDown() {
    for (const std::string& problem : play.Problems())
        ADD_FAILURE() << problem;
    if (HasFailure())
        std::cout << play.LastTaps() << std::endl;
}

void EngineTest::File(const std::string& address, const std::string& text) {
    std::filesystem::path path = Folder() / address;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path) << text;
}

void EngineTest::Scene(const std::string& text) {
    File("scene.json", text);
    // A failed ASSERT_TRUE leaves only this method; the test itself goes on.
    ASSERT_TRUE(world.LoadScene("scene.json"));
}
