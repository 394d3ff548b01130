/*
 * Loads a scene with one particle object under each of three spellings of the optimizer's type
 * name, and checks the cap that the object ends up with on two sizes of device memory.
 */
#include "Engine/Device/Device.h"
#include "Engine/Drawing/Particles.h"
#include "Harness/EngineTest.h"

using namespace Engine;
using ParticleCapTest = EngineTest;

TEST_F(ParticleCapTest, OnlyADeviceWithLittleMemoryIsSpared) {
    struct : Device {
        int memory = 4097;
        int Memory() const override { return memory; }
    } phone;
    for (std::string name : {"CH06.ParticalOptimizer.ParticalOptimizer", "CH07.ParticleOptimizer.ParticleOptimizer",
                             "CH08.ParticalOptimizer.ParticleOptimizer"})
        for (auto [memory, most] : {std::pair(4097, 1000), {4096, 12}}) {
            // At 4097 the cap is expected to be 1000, at 4096 it is the scene's own 12.
            phone.memory = memory;
            Scene(R"({ "name": "Smoke", "Particles": {}, "Quarrow.KH2.)" + name +
                  R"(": { "_ParticleSystem": ".", "_ParticleCount": 12 } })");
            EXPECT_EQ(At<Particles>("Smoke")->_MaxCount, most) << name << ", " << memory;
        }
}
