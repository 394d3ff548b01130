#pragma once
#include "Engine/Engine.h"
#include "Harness/Sandbox.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <string>

namespace Engine {

// The base of the engine's tests. Each test has a world of its own, with an empty data folder, and can write its content itself.
// It fails if an error is logged that it doesn't expect.
class EngineTest : public testing::Test, protected Sandbox {
protected:
    EngineTest();

    void File(const std::string& address, const std::string& text); // writes a content file
    void Scene(const std::string& text);                            // writes a scene and enters it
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
