#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

struct ChapterEndData {
    struct Item {
        int FIELD(chapterIndex);
        bool FIELD(canMovePos);
        std::string FIELD(imageAddress);
    };
    std::vector<Item> FIELD(chapterEndItemDatas);
};

// Shows the character who closes the chapter in play. A chapter without an entry leaves the picture as it is.
class ChapterEndCharacterPlacement : public Component {
public:
    ChapterEndData FIELD(_ChapterEndInfo);   // used if the file has no list
    std::string FIELD(_ChapterEndJsonAsset); // its address
    Ref<Image> REQUIRED(characterImage);
    float FIELD(xPositionValueChange); // where it stands when its entry asks to move

    void LoadChapterEndJsonData();
    void SetCharacterEndImage(const std::string& address);

private:
    void Disabled() override { mHandle = nullptr; }
    Routine LoadTable();
    Routine LoadPicture(std::string address);

    std::shared_ptr<Sprite> mHandle;
};

} // namespace Quarrow::Common
