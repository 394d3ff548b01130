/*
 * Plays a small puzzle of chains by script, to test Swaps with a swap, a reset, a skip and the
 * drawing order on the way. Hooks passes its layout and its skip straight on to Swaps.
 */
#include "Games/Mechanics/Swaps.h"

#include "Harness/EngineTest.h"

namespace Trial {

class Chain : public SwapPiece {
public:
    int FIELD(from, 0), FIELD(to, 0);

    void ShowChosen(Choice choice) override { Owner()->SetScale(choice == Choice::None ? 1 : 1.3f); }
};
COMPONENT(Chain)

class Hooks : public Puzzle {
    bool SetUp() override {
        for (const Ref<Chain>& chain : Owner()->GetAllBelow<Chain>())
            mChains.Add(chain, chain->from, chain->to);
        // The empty style leaves a glide of one second, refuses nothing, and lets AllRight decide.
        return mChains.SetUp(this, {});
    }
    void LayOut() override { mChains.LayOut(); }
    void ShowSolved() override { mChains.PutHome(); }

    Swaps mChains;
};
COMPONENT(Hooks)

using SwapsTest = EngineTest;

TEST_F(SwapsTest, PiecesChangePlacesWhateverTheirParentsAndNumbersAre) {
    play.RunText(
        "puzzle Trial-Hooks \n expect Low scale 0.8 \n tap Left Low \n settle \n expect Left at 0,-1 \n expect Low at -2,0");
    play.RunText("tap PuzzleBar/Reset \n settle \n expect Left at -2,0 \n expect Low scale 0.8");
    // Low is at home from the start, so after the reset this one swap solves the puzzle.
    play.RunText("tap Left Right \n settle \n expect Left at 2,1 \n expect Right at -2,0 \n expect solved");
}

TEST_F(SwapsTest, ASkipGivesEachPieceAPlaceOfItsOwn) {
    // Left and Right trade spots, and Low keeps its own, because PutHome gives out each start
    // once.
    play.RunText(
        "puzzle Trial-Hooks \n stars 10 \n tap Skip \n expect Left at 2,1 \n expect Right at -2,0 \n expect Low at 0,-1");
}

TEST_F(SwapsTest, TwoPiecesThatChangePlacesPassAboveTheOthers) {
    auto isAbove = [](const std::string& name, const std::string& other) {
        return DrawOrderOf(Play::Find(name)) > DrawOrderOf(Play::Find(other));
    };
    // There is no settle here, so the order is read while the pieces are still under way.
    play.RunText("puzzle Trial-Hooks \n tap Left Low");
    EXPECT_TRUE(isAbove("Left", "Right"));
    play.RunText("settle");
    EXPECT_FALSE(isAbove("Left", "Right"));
}

} // namespace Trial
