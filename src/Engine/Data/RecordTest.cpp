/*
 * Stores records as JSON and reads them back, comparing exact texts and checking which odd input
 * is tolerated. The types in Saves imitate a game's save, with lists, maps and objects held
 * through a base class. Calling value() on the result of FromJson also serves as a check, since it
 * throws if the text was refused.
 */
#include "Engine/Data/Record.h"

#include "Harness/EngineTest.h"

#include <fmt/format.h>

#include <future>

using namespace Engine;

namespace Saves {

// State is only the type of the pointers and isn't registered, so no text can create one.
struct State : Record {};
struct Collected : State {
    bool FIELD(collected);
};
struct Stage : State {
    int FIELD(state);
};
// This class is registered but isn't a State, so it can be created and still not fit into
// objectsData.
struct Other : Record {};

struct Help {
    std::string FIELD(id);
    int FIELD(hintUnlocked);
};
struct Progress {
    int FIELD(dataVersion, -1);
    int64_t FIELD(savedTime);
    std::string FIELD(titleId);
    std::vector<int> FIELD(completedChapters);
    std::vector<Help> FIELD(puzzleData);
    std::map<std::string, std::shared_ptr<State>> FIELD(objectsData);
    std::map<std::string, std::vector<int>> FIELD(serializedObjData);
    float FIELD(volume, 0.2f);
};

} // namespace Saves

RECORD(Saves::Collected)
RECORD(Saves::Stage)
RECORD(Saves::Other)

struct RecordTest : EngineTest {};

using namespace Saves;

TEST_F(RecordTest, IsStoredWithTheNamesOfItsTypes) {
    Progress progress;
    progress.titleId = "KH";
    // This is 2^53 + 1, which a double can't hold. It would come back as ...992 if it passed
    // through one.
    progress.savedTime = 9007199254740993;
    progress.completedChapters = {0, 2};
    progress.puzzleData = {{"Albany-Spiderpuzzle", 1}};
    auto stage = std::make_shared<Stage>();
    stage->state = 3;
    // The three entries are an object with a value, an empty pointer and an object with defaults.
    // The empty pointer is stored as a bare null without a type.
    progress.objectsData = {{"a", stage}, {"b", nullptr}, {"c", std::make_shared<Collected>()}};
    progress.serializedObjData["d"] = {1, 0};

    std::string text = ToJson(progress, TypeNames::Embedded);
    EXPECT_EQ(text,
              R"({"$type":"Saves.Progress","dataVersion":-1,"savedTime":9007199254740993,"titleId":"KH",)"
              R"("completedChapters":{"$type":"List","$values":[0,2]},)"
              R"("puzzleData":{"$type":"List","$values":[{"$type":"Saves.Help","id":"Albany-Spiderpuzzle","hintUnlocked":1}]},)"
              R"("objectsData":{"$type":"Map","a":{"$type":"Saves.Stage","state":3},"b":null,)"
              R"("c":{"$type":"Saves.Collected","collected":false}},)"
              R"("serializedObjData":{"$type":"Map","d":{"$type":"List","$values":[1,0]}},"volume":0.2})");

    // The second text has no names for lists, maps or plain records, but the objects in
    // objectsData still carry "$type", because WriteAnyRecord turns the names on for itself. So
    // both texts lead back to the same record.
    for (const std::string& stored : {text, ToJson(progress)}) {
        Progress read = FromJson<Progress>(stored).value();
        EXPECT_EQ(ToJson(read, TypeNames::Embedded), text);
        EXPECT_EQ(std::dynamic_pointer_cast<Stage>(read.objectsData["a"])->state, 3);
    }
    // The names are switched on for this thread while the variable lives. The task runs on a
    // thread of its own and must write none.
    WithTypeNames named; // only on this thread
    EXPECT_EQ(std::async(std::launch::async, [] { return ToJson(Help{"x", 1}); }).get(), R"({"id":"x","hintUnlocked":1})");
}

TEST_F(RecordTest, ToleratesOtherVersionsButNoDamage) {
    std::string warning;
    // Each line replaces the one before, so the check at the end sees the last warning.
    LogListener log([&](LogLevel, const std::string& line) { warning = line; });
    Progress read = FromJson<Progress>(R"({"titleId": null, "completedChapters": null, "newer": {"a": [1]},
                                           "puzzleData": [{"hintUnlocked": 1}, null]})")
                        .value();
    EXPECT_EQ(read.dataVersion, -1);
    EXPECT_EQ(read.titleId, "");
    EXPECT_EQ(read.completedChapters.size(), 0);
    EXPECT_EQ(read.puzzleData.at(0).hintUnlocked, 1);

    // The numbers fail for different reasons: 1.5 isn't whole, while 99999999999 and 1e300 are
    // beyond the range of an int. The last text has a list where a Help belongs.
    for (const char* text : {"", "null", "{\"dataVersion\": 1", "[1]", "7", "{\"dataVersion\": \"x\"}", "{\"dataVersion\": 1.5}",
                             "{\"dataVersion\": 99999999999}", "{\"dataVersion\": 1e300}", "{\"puzzleData\": [[]]}"})
        EXPECT_FALSE(FromJson<Progress>(text)) << text;
    EXPECT_FALSE(FromJson<Progress>(R"({"puzzleData": [{"id": "a"}, {"id": true}]})"));
    // The message gives the path to the value, here the second entry of the list, but not the
    // value itself.
    EXPECT_EQ(warning, "A stored Saves.Progress: puzzleData[1].id: expected a text");
}

TEST_F(RecordTest, NumbersMayBeWrittenAsTextsAndTheOtherWayRound) {
    Progress read = FromJson<Progress>(R"({"dataVersion": "7", "titleId": 2048, "volume": "0.5", "savedTime": "",
                                           "objectsData": {"a": {"$type": "Saves.Collected", "collected": "TRUE"}}})")
                        .value();
    EXPECT_EQ(read.dataVersion, 7);
    EXPECT_EQ(read.titleId, "2048");
    EXPECT_EQ(read.volume, 0.5f);
    EXPECT_TRUE(std::dynamic_pointer_cast<Collected>(read.objectsData["a"])->collected);
}

// A class name in a file can only create registered classes, and only where the type fits.
TEST_F(RecordTest, NamesInDataMakeNothingElse) {
    // "a" is of a registered class that is no State, "b" names a class without RECORD, "c" has no
    // name and "d" is no object. Each becomes a null pointer without making the whole read fail,
    // so "e" still arrives.
    Progress read = FromJson<Progress>(R"({"objectsData": {"a": {"$type": "Saves.Other"}, "b": {"$type": "Saves.Help"},
                                           "c": {"state": 1}, "d": 5, "e": {"$type": "Saves.Stage", "state": 2}}})")
                        .value();
    for (const char* key : {"a", "b", "c", "d"})
        EXPECT_EQ(read.objectsData[key], nullptr) << key;
    EXPECT_NE(read.objectsData["e"], nullptr);
}

TEST_F(RecordTest, OtherBuildsMayKeepAClassInAnotherPlace) {
    for (const char* name :
         {"Collected", "Old.Saves.Collected", "Thing+Collected, Game", "Old.Thing+Collected, Game, Version=1.0"}) {
        // fmt turns each doubled brace into a single one, and only the lone pair takes the name.
        Progress read =
            FromJson<Progress>(fmt::format(R"({{"objectsData": {{"a": {{"$type": "{}", "collected": true}}}}}})", name)).value();
        auto item = std::dynamic_pointer_cast<Collected>(read.objectsData["a"]);
        EXPECT_TRUE(item && item->collected) << name;
    }
}

namespace {
enum class Side { Left, Right };
struct Piece {
    Vec2 FIELD(place, {1, 2});
    Color FIELD(tint);
    Side FIELD(side, Side::Right);
    // The default of 5 shows that a stored null empties an optional, while other fields keep their
    // defaults on null.
    std::optional<int> FIELD(limit, 5);
    int FIELD(moves);
};
} // namespace

TEST_F(RecordTest, OneOddValueLosesNothingElse) {
    // JSON has no form for NAN or INFINITY, and 40 is no Side. Each of these falls back to its own
    // default, 1.0, 0.0 and Right, while neighbours such as 7 and 0.5 survive.
    Piece piece{{NAN, 7}, {0.5f, INFINITY, 1, 1}, static_cast<Side>(40), std::nullopt, 12};
    EXPECT_EQ(ToJson(FromJson<Piece>(ToJson(piece))),
              R"({"place":[1.0,7.0],"tint":[0.5,0.0,1.0,1.0],"side":"Right","limit":null,"moves":12})");
    // The brackets match and stand in an unknown field, which would otherwise be ignored. The text
    // is refused for its depth of 100,000 lists.
    EXPECT_FALSE(FromJson<Piece>(R"({"other": )" + std::string(100'000, '[') + std::string(100'000, ']') + R"(, "moves": 1})"));
}
