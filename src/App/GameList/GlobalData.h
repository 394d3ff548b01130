#pragma once
#include "App/Base/Singleton.h"

namespace Quarrow::App {

// The games that the app offers, as the backend's title data lists them.
struct GameListData {
    struct GameInfo {
        std::string FIELD(id); // the name of a GameMode, or of a title that is only announced
        std::string FIELD(name);
        std::string FIELD(desc);
        std::string FIELD(icon);
        std::string FIELD(commonData);
        std::string FIELD(mainMenuScene);
        std::string FIELD(previewVidURL);
        int FIELD(index);
    };
    int FIELD(version);
    bool FIELD(remote);
    std::vector<GameInfo> FIELD(list);

    // Null when there is none.
    const GameInfo* WithId(const std::string& id) const;
    const GameInfo* WithIndex(int index) const; // only games that can start: an id from outside mustn't name a folder for saves
};

struct GameDetailData {
    struct GameChapterData {
        int FIELD(index);
        std::vector<std::string> FIELD(addressableLabel); // what to download for each scene of the chapter
        std::vector<std::string> FIELD(chapterAddress);   // what to load for each scene
        std::string FIELD(name); // the name, the description and the story: text ids such as "[12]", or "Key |de| Schlüssel"
        std::string FIELD(description);
        std::string FIELD(story);
        std::string FIELD(previewImageAddress);
        std::string FIELD(spriteName);
        std::string FIELD(walkthru);
        int FIELD(walkthruCost);
        std::string FIELD(mainCharacter);
        std::string writtenName; // the name as its file gives it, for all languages

        bool HasScene(int scene) const {
            return scene >= 0 && scene < std::ssize(chapterAddress) && scene < std::ssize(addressableLabel);
        }
    };
    std::string FIELD(id);
    std::vector<GameChapterData> FIELD(chapters);
    std::string FIELD(commonData);

    int chapterCount() const { return static_cast<int>(chapters.size()); }
    void SortChapterByIndex();
};
using GameChapterData = GameDetailData::GameChapterData;

// The game list, and the chapters of the game that is being played; both in the order of their indices.
class GlobalData : public AppSingleton<GlobalData> {
public:
    App::GameListData GameListData;
    bool GameListReady = false;
    GameDetailData currentGameDetails; // its texts are in the language that was active when it was read
    bool GameDetailListReady = false;

    // False, and what there was stays, when the text is empty or can't be read.
    bool InitGameListData(const std::string& json);
    bool InitGameDetails(const std::string& json);
};

} // namespace Quarrow::App
