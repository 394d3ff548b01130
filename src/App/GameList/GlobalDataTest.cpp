/*
 * Checks that reading a game list and a game's chapters puts both in the order of their indices,
 * that unreadable input leaves the earlier list in place, and that chapter texts end up in the
 * active language. The JSON goes in through the shared GlobalData, and the results are read from
 * its fields.
 */
#include "App/GameList/GlobalData.h"

#include "App/Localization/LocalizationTable.h"

#include "Harness/App/AppTest.h"

using namespace Quarrow;

using GlobalDataTest = AppTest;

TEST_F(GlobalDataTest, TheGameListIsOrderedAndOnlyKnownGamesCanStart) {
    Ref<GlobalData> data = GlobalData::Instance();
    EXPECT_TRUE(data->InitGameListData(
        R"({"list": [{"id": "NW", "index": 3}, {"id": "OZ2"}, {"id": "../KH", "index": 1}, {"id": "KH", "index": 1}]})"));
    for (const char* broken : {"", "{\"list\": [", "{\"games\": []}"})
        EXPECT_FALSE(data->InitGameListData(broken));
    EXPECT_TRUE(data->GameListReady);
    EXPECT_EQ(data->GameListData.list.front().id, "OZ2");
    // The front game, OZ2, isn't one that can start, so its index finds nothing. At index 1,
    // "../KH" is passed over for "KH".
    EXPECT_EQ(data->GameListData.WithIndex(0), nullptr);
    EXPECT_EQ(data->GameListData.WithIndex(1)->id, "KH");
}

TEST_F(GlobalDataTest, ChaptersAreOrderedAndTheirTextsResolved) {
    LocalizationTable::Instance()->SetActiveLanguage("de");
    // Must be announced before the read that logs it.
    play.ExpectError("Chapter 1 of KH, name: In Valid string id in [12");
    GlobalData::Instance()->InitGameDetails(R"({"id": "KH", "chapters": [
        {"index": 1, "name": "[12", "description": "[-5]", "story": "[-5]"},
        {"index": 2, "name": "Room [102] |de| Raum [102] |ru| Комната", "description": "3 | 4 |ru| 5", "story": "Go |de| Los"},
        {"index": 0, "name": "[102]", "description": "a [103] b", "story": "[104]"}]})");
    // Carried translations win over ids: "Raum [102]" keeps its brackets, while "a [103] b"
    // becomes text 103 alone.
    std::vector<std::string> texts;
    for (const GameChapterData& chapter : GlobalData::Instance()->currentGameDetails.chapters)
        texts.insert(texts.end(), {chapter.name, chapter.description, chapter.story});
    EXPECT_EQ(texts,
              (std::vector<std::string>{"Ja", "Nein", "Abbrechen", "1", "description", "[-5]", "Raum [102]", "3 | 4", "Los"}));
}
