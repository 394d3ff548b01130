#pragma once
#include "App/GameList/PuzzleList.h"

namespace Quarrow::Common {

// The developer's way past the menus, for ./run and for plays. It starts the app's services unless they are up, and goes on by
// itself over the next frames. A name that it doesn't know throws, with those that it knows.
class Shortcut : public Component {
public:
    static void ToChapter(const std::string& name); // "KH/0", where the player left it
    static void ToPuzzle(const std::string& id);    // alone in a room; the game's saved chapter is discarded for it

private:
    static Ref<Shortcut> Begin();
    static Routine SelectGame(GameMode game);
    Routine EnterChapter(GameMode game, int chapter);
    Routine EnterPuzzle(GameMode game, int chapter, PuzzleList::Entry puzzle);
};

} // namespace Quarrow::Common
