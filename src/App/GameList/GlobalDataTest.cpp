#include "App/GameList/GlobalData.h"

#include "Harness/App/AppTest.h"

using namespace Quarrow;

using GlobalDataTest = AppTest;

TEST_F(GlobalDataTest, TheGameListIsOrderedAndHoldsOnlyKnownGames) {
    Ref<GlobalData> data = GlobalData::Instance();
    play.ExpectError("unknown game, \"OZC\"");
    play.ExpectError("unknown game, \"../KH\"");
    EXPECT_TRUE(data->InitGameListData(
        R"({"list": [{"id": "NW", "index": 3}, {"id": "OZC"}, {"id": "../KH"}, {"id": "KH", "index": 1}]})"));
    for (const char* broken : {"", "{\"list\": ["})
        EXPECT_FALSE(data->InitGameListData(broken));
    EXPECT_TRUE(data->GameListReady);
    ASSERT_EQ(data->GameListData.list.size(), 2u);
    EXPECT_EQ(data->GameListData.list[0].id, "KH");
}

TEST_F(GlobalDataTest, ChaptersAreOrderedAndTheirTextsResolved) {
    play.ExpectError("Chapter 1 of KH, name: In Valid string id in [12");
    GlobalData::Instance()->InitGameDetails(R"({"id": "KH", "chapters": [
        {"index": 1, "name": "[12", "description": "[-5]", "story": "[-5]"},
        {"index": 0, "name": "[102]", "description": "a [103] b", "story": "[104]"}]})");
    std::vector<std::string> texts;
    for (const GameChapterData& chapter : GlobalData::Instance()->currentGameDetails.chapters)
        texts.insert(texts.end(), {chapter.name, chapter.description, chapter.story});
    EXPECT_EQ(texts, (std::vector<std::string>{"Yes", "No", "Cancel", "1", "description", "[-5]"}));
}
