/*
 * Checks that the clock follows the frames of a play, and that dates keep their moment when
 * written and read. The fixture sets a fixed time zone, so the expected texts don't depend on the
 * device.
 */
#include "Engine/Core/Time/WallClock.h"

#include "Engine/Data/Record.h"
#include "Harness/EngineTest.h"

using namespace Engine;
using namespace std::chrono;

namespace {

class WallClockTest : public EngineTest {
protected:
    WallClockTest() {
        // POSIX counts hours west of UTC as positive, so 3:30 means an offset of -03:30. That puts
        // cMoment on the previous local day, a leap day.
        setenv("TZ", "<-0330>3:30", 1);
        tzset();
    }
    ~WallClockTest() override {
        unsetenv("TZ");
        tzset();
    }
    const DateTime cMoment = sys_days(2024y / March / 1) + 2h + 250ms;
};

TEST_F(WallClockTest, KeepsStepWithAPlayAndCanBeMoved) {
    WallClock::Current().Set(cMoment);
    // Half a second must still pass with this scale, because the clock uses unscaled time.
    world.SetTimeScale(0);
    play.Frame(0.5);
    WallClock::Current().Move(-1h);
    EXPECT_EQ(WallClock::Current().Now(), cMoment + 500ms - 1h);
}

TEST_F(WallClockTest, DatesAreStoredInLocalTimeWithItsOffset) {
    EXPECT_EQ(ToJson(cMoment), R"("2024-02-29T22:30:00.250-03:30")");
    for (const char* text : {R"("2024-02-29T22:30:00.250-03:30")", R"("2024-03-01T04:00:00.2500001+02:00")",
                             R"("2024-03-01T02:00:00.25Z")", R"("2024-02-29T22:30:00.250")"})
        EXPECT_EQ(FromJson<DateTime>(text), cMoment) << text;
    for (const char* text :
         {R"("2023-02-29T00:00:00Z")", R"("2024-03-01")", R"("2024-03-01T02:00:00Zz")", R"("99999999999-1")", "5"})
        EXPECT_FALSE(FromJson<DateTime>(text)) << text;
}

} // namespace
