/*
 * Finds puzzle cards by reading their files. Read() turns a game, a chapter and an id into a path,
 * and gives none if the file is missing or its content doesn't fit. All() takes the ids from the
 * folders' listings, while AllWith() tries one id in each game and chapter. Find() prefers the
 * chapter in play and otherwise takes the first of AllWith(), so the order of that list matters.
 */
#include "App/Economy/PuzzleCard.h"

#include "App/GameList/AppState.h"
#include "App/PlayerData/UserGameData.h"
#include "Engine/Core/Assets/Listing.h"
#include "Engine/Core/Assets/Reader.h"

namespace Quarrow::Common {

// All() and AllWith() look at chapters 0 to 19. A card in a later chapter is found only by Find(),
// while that chapter is selected.
static constexpr int cMostChapters = 20; // a game's details, which tell how many it has, may not be loaded

static std::string FolderOf(GameMode game, int chapter) { return fmt::format("games/{}/{}/cards/", GameIdOf(game), chapter); }

static std::optional<PuzzleCard> Read(GameMode game, int chapter, const std::string& id) {
    std::string file = FolderOf(game, chapter) + id + ".json";
    // Asks for the file first, because AllWith() tries many chapters that don't have the card.
    std::optional<Json> json = Assets::Current().FindFile(file) ? Assets::Current().ReadJson(file, "a card") : std::nullopt;
    if (!json)
        return {};
    PuzzleCard card;
    std::vector<std::shared_ptr<Asset>> uses;
    Reader reader(file, uses);
    Codec<PuzzleCard>::Read(card, *json, reader);
    if (card.id != id) {
        reader.Wrong(fmt::format("a card's file is named for its id: \"{}.json\"", card.id));
        return {};
    }
    card.game = game;
    card.chapter = chapter;
    return card;
}

std::string PuzzleCard::ChapterName() const { return fmt::format("{}/{}", GameIdOf(game), chapter); }

std::vector<PuzzleCard> PuzzleCard::All() {
    std::vector<PuzzleCard> cards;
    for (GameMode game : cGameModes)
        for (int chapter = 0; chapter < cMostChapters; chapter++)
            for (const std::string& file : Listing::Current().JsonFilesIn(FolderOf(game, chapter)))
                if (std::optional<PuzzleCard> card = Read(game, chapter, std::filesystem::path(file).stem()))
                    cards.push_back(*card);
    return cards;
}

std::vector<PuzzleCard> PuzzleCard::AllWith(const std::string& id) {
    std::vector<PuzzleCard> cards;
    for (GameMode game : cGameModes)
        for (int chapter = 0; chapter < cMostChapters; chapter++)
            if (std::optional<PuzzleCard> card = Read(game, chapter, id))
                cards.push_back(*card);
    // Stable, so the other games keep the order of cGameModes and their chapters. Find() thus gets
    // a card of NW only if no other game has the id.
    std::ranges::stable_partition(cards, [](const PuzzleCard& card) { return card.game != GameMode::NW; });
    return cards;
}

std::optional<PuzzleCard> PuzzleCard::Find(const std::string& id) {
    if (Ref<AppState> app = AppState::Instance())
        if (std::optional<PuzzleCard> card = Read(app->SelectedGameMode, UserGameData::Instance()->mSelectedChapterIndex, id))
            return card;
    std::vector<PuzzleCard> cards = AllWith(id);
    return cards.empty() ? std::nullopt : std::optional(cards.front());
}

} // namespace Quarrow::Common
