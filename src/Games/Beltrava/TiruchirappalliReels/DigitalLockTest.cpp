/*
 * Lets the reels run untapped for 300 frames of 0.1 seconds and checks both strips of all five
 * reels after each frame.
 */
#include "DigitalLock.h"
#include "Harness/EngineTest.h"

using DigitalLockTest = EngineTest;

TEST_F(DigitalLockTest, LongFramesNeitherLoseAStripNorPullAPairApart) {
    play.RunText("puzzle Tiruchirappalli-DigitalLockPuzzle");
    auto lock = world.FindComponent<Quarrow::Puzzles::Tiruchirappallidigitallockpuzzle::TiruchirapalliDigitalLockManager>();
    for (int frame = 0; frame < 300; frame++) {
        play.Frame(0.1);
        for (int reel = 0; reel < 5; reel++) {
            const auto &lower = lock->_ReelObject[reel], &upper = lock->_ReelObject[reel + 5];
            // The height where a strip comes in again must also equal the distance within the
            // pair. Either strip can be the higher one.
            float length = lower->mReset_YPos, from = lower->Owner()->LocalPosition().y, to = upper->Owner()->LocalPosition().y;
            ASSERT_LE(std::max(from, to), length + 0.01f);
            ASSERT_NEAR(std::abs(from - to), length, 0.01f) << "reel " << reel << " in frame " << frame;
        }
    }
}
