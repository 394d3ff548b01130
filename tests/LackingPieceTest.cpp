#include "Harness/EngineTest.h"
#include "Harness/PlayFile.h"

#include <fmt/format.h>

using namespace Engine;

namespace {

struct Lack {
    std::string play, piece, error; // no error if the board can be opened without the piece
};

// A board may lack a piece until an item adds it. If it was opened before, it has to be playable all the same.
class LackingPiece : public EngineTest, public testing::WithParamInterface<Lack> {};

TEST_P(LackingPiece, CanBeAddedAfterTheBoardWasOpened) {
    const auto& [file, piece, error] = GetParam();
    const std::vector<PlayFile::Line> steps = PlayFile("src/Games/" + file).Steps();
    const auto end =
        std::find_if(steps.begin() + 1, steps.end(), [](const auto& line) { return line.text.starts_with("puzzle"); });
    const std::string refuses = error.empty() ? "" : fmt::format(" refuses \"{}\"", error);
    play.RunText(fmt::format("{} with {}.active false{}", steps[0].text, piece, refuses));
    play.RunText("wait 0.5 \n tap Close \n until minigame closed");
    play.Find(piece)->SetActive(true);
    play.RunText("wait 0.5 \n tap Table \n until running");
    for (auto step = steps.begin() + 1; step != end; step++)
        play.RunText(step->text, step->number);
    EXPECT_TRUE(play.Holds("solved"));
}

INSTANTIATE_TEST_SUITE_P(
    , LackingPiece,
    testing::Values(Lack{"Dunmarra/ClueNote/ClueNote.play", "Scrap3", ""},
                    Lack{"Korvanth/MeltonColumns/MeltonColumns.play", "Columns/Column2/Stone7", "three pieces"},
                    Lack{"Ostrevel/BogotaDigitalLocks/VaultCounts.play", "Dots/Dot17", "dots and sums"},
                    Lack{"Ostrevel/CongoDoorLock/CongoDoorLock.play", "Button2", "needs 4 pieces"},
                    Lack{"Ostrevel/TalinnMakeupBox/TalinnMakeupBox.play", "Box7/34", "a piece of each colour"},
                    Lack{"Tavrenne/MusicalFigurines/MusicalFigurines.play", "Drummers/Drummer3", "an odd number"},
                    Lack{"Tavrenne/TombDoor/TombDoor.play", "Stones/Stone12", "equally many"}));

} // namespace
