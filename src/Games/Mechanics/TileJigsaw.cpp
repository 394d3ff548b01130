/*
 * Sets up a picture puzzle on top of Swaps, which does the picking and swapping. A tile starts at
 * its index in the list and belongs at its m_Value. Every swap ends up in CheckWinningState, which
 * completes the puzzle once all tiles are right.
 */
#include "Games/Mechanics/TileJigsaw.h"

#include "Games/Mechanics/SolvedPicture.h"

namespace Games {

INTERFACE(JigsawTile)
INTERFACE(TileJigsaw)

void JigsawTile::ShowChosen(Choice choice) {
    SwapPiece::ShowChosen(choice);
    Play(ScaleTo(Owner(), choice == Choice::None ? 1 : mChosenScale, mScaleSeconds));
}

bool TileJigsaw::SetUpTiles(const std::vector<Ref<JigsawTile>>& tiles, size_t count, const Manner& manner) {
    // Tiles beyond count are left out of the game. One within it that still has the value -1 makes
    // the setup fail, as no place has that number.
    if (tiles.size() < count)
        return WrongData("the picture needs {} tiles", count);
    for (int place = 0; const Ref<JigsawTile>& tile : tiles | std::views::take(count))
        mTiles.Add(tile, place++, tile->m_Value);
    // With no glide and a judgement at once, the win is found before the tiles jump and before
    // linger begins.
    return mTiles.SetUp(this, {.picking = {.on = manner.on,
                                           .again = PairPicker::Again::Unpicks,
                                           .firstSound = manner.tapSound,
                                           .againSound = manner.tapSound},
                               .glide = 0,
                               .linger = manner.linger,
                               .deadButtons = true,
                               .glideSound = swapBlockSound,
                               .judge = [this] { CheckWinningState(); },
                               .judgesAtOnce = true});
}

void TileJigsaw::ShowSolved() { ShowSolvedPicture(puzzleArea, solvedArea, true); }

void TileJigsaw::CheckWinningState() {
    if (!mTiles.AllRight())
        return;
    Announce(Announce::ButtonsAlive); // the swap's lock doesn't bring them back on a solved board
    Completed();
}

} // namespace Games
