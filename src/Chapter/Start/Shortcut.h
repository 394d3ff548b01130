#pragma once
#include "App/Economy/PuzzleCard.h"

namespace Engine {
class SceneFile;
}

namespace Quarrow::Common {

// The developer's way past the menus, for ./run and for plays. It starts the app's services unless they are up, and goes on by
// itself over the next frames. A name that it doesn't know throws.
class Shortcut : public Component {
public:
    static void ToChapter(const std::string& name); // "KH/0", where the player left it
    // Opens the puzzle alone in a room. The game's saved chapter is discarded for this. A given board takes the place of the
    // card's.
    static void ToPuzzle(const PuzzleCard& card, std::shared_ptr<SceneFile> board = {});
    static PuzzleCard CardOf(const std::string& id, const std::string& chapter); // "KH/0", or none where one board has the id

private:
    static Ref<Shortcut> Begin();
    static Routine SelectGame(GameMode game);
    Routine EnterChapter(GameMode game, int chapter);
    Routine EnterPuzzle(PuzzleCard card, std::shared_ptr<SceneFile> board);
};

} // namespace Quarrow::Common
