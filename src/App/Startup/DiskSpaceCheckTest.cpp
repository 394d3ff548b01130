/*
 * Pins down how the start behaves when the phone runs short of storage. Its phone reports whatever
 * number a test puts into free. The tests then run the boot scene, or provoke a failed write, and
 * look at the box that comes up.
 */
#include "Engine/Data/DataFolder.h"
#include "Engine/Device/Device.h"
#include "Harness/App/AppTest.h"

using namespace Quarrow;

namespace {

class DiskSpaceCheckTest : public AppTest {
protected:
    struct Phone : Device {
        // 52,428,800 bytes, the least with which the start goes on unasked; one byte less,
        // 52,428,799, brings the box.
        int64_t free = 50 << 20;
        int64_t FreeStorage() const override { return free; }
    } phone;

    void SetUp() override { File("home/home.json", R"({"name": "Home"})"); }
};

TEST_F(DiskSpaceCheckTest, FiftyMegabytesAreEnough) { play.RunText("scene boot.json\nuntil Home active within 10"); }

TEST_F(DiskSpaceCheckTest, WhatLiesBelowItEndsWithItsScene) {
    Scene(R"({"name": "Steps", "DiskSpaceCheck": {}, "children": [{"name": "Picture"}]})");
    play.RunText("scene home/home.json\nexpect Picture gone");
}

TEST_F(DiskSpaceCheckTest, WithLessTheStartWaitsUntilThePlayerHasBeenTold) {
    phone.free--;
    play.RunText("scene boot.json\nwait 10\nback\nwait 1\nexpect Home gone");
    EXPECT_EQ(AnswerBox(), "Storage almost full");
    play.RunText("until Home active within 5");
}

TEST_F(DiskSpaceCheckTest, ThePlayerIsToldOnceThatTheStorageHasBecomeFull) {
    play.RunText("scene boot.json\nuntil Home active within 10");
    play.ExpectError("can't be written");
    phone.free = 0;
    for (const char* title : {"Storage almost full", ""}) {
        // A folder with this name stands in the way of the write and makes it fail.
        std::filesystem::create_directories(*DataFolder::Current().PathOf("eco.dat.new"));
        DataFolder::Current().Write("eco.dat", "x");
        EXPECT_EQ(AnswerBox(), title);
    }
}

} // namespace
