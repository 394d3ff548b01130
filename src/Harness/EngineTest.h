#pragma once
#include "Engine/Engine.h"
#include "Harness/Sandbox.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <string>

namespace Engine {

// The base of the engine's tests: a world of its own, with content written in the test and an empty data folder. An error in
// the log that the test doesn't expect fails it.
class EngineTest : public testing::Test, protected Sandbox {
protected:
    EngineTest();

    void File(const std::string& address, const std::string& text); // a content file
    void Scene(const std::string& text);                            // writes it and enters it
    template <class T> Ref<T> At(const std::string& path) {
        Ref<T> component = play.Find(path)->Get<T>();
        if (!component)
            FailPlay(path + " has no " + TypeName<T>());
        return component;
    }

private:
    void TearDown() override;
};

} // namespace Engine
