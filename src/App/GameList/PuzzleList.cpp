/*
 * Reads lists of puzzles from content, where each game and chapter has its own file. Single lists
 * are read by Of; the two searches try the chapter numbers 0 to 19 of each game and leave the
 * reading to it.
 */
#include "App/GameList/PuzzleList.h"

#include "Engine/Base/File.h"
#include "Engine/Core/Assets/Reader.h"

namespace Quarrow::Common {

static constexpr int cMostChapters = 20; // content can't be asked what files it has

static std::string FileOf(GameMode game, int chapter) { return fmt::format("games/{}/{}/puzzles.json", GameIdOf(game), chapter); }

PuzzleList PuzzleList::Of(GameMode game, int chapter) {
    PuzzleList list{game, chapter, {}};
    std::string file = FileOf(game, chapter);
    // A chapter without a file is an ordinary case: the result still names game and chapter, but
    // has no puzzles.
    if (!Assets::Current().FindFile(file))
        return list;
    if (std::optional<Json> json = Assets::Current().ReadJson(file, "the list of puzzles")) {
        std::vector<std::shared_ptr<Asset>> uses;
        Reader reader(file, uses);
        Codec<std::vector<Entry>>::Read(list.puzzles, *json, reader);
    }
    return list;
}

std::vector<PuzzleList> PuzzleList::All() {
    std::vector<PuzzleList> lists;
    for (GameMode game : cGameModes)
        for (int chapter = 0; chapter < cMostChapters; chapter++)
            if (PuzzleList list = Of(game, chapter); !list.puzzles.empty())
                lists.push_back(std::move(list));
    return lists;
}

std::optional<PuzzleList> PuzzleList::With(const std::string& id) {
    // The id as JSON writes it, with quotes and escapes, so that "p1" isn't found inside "p12".
    // Invalid UTF-8 is replaced, since dump would otherwise throw.
    const std::string written = Json(id).dump(-1, ' ', false, Json::error_handler_t::replace);
    for (GameMode game : cGameModes)
        for (int chapter = 0; chapter < cMostChapters; chapter++) {
            auto file = Assets::Current().FindFile(FileOf(game, chapter));
            if (!file || ReadFile(*file).value_or("").find(written) == std::string::npos)
                continue;
            // The text may also stand in another field, such as the icon, so the ids that were
            // read decide.
            if (PuzzleList list = Of(game, chapter); std::ranges::count(list.puzzles, id, &Entry::id))
                return list;
        }
    return {};
}

} // namespace Quarrow::Common
