/*
 * Picks the closing character's picture from a JSON table and puts it on an image. One coroutine
 * loads the table, finds the chapter's entry and may move the image; it then starts a second one
 * that loads the sprite. The image changes its look only once that sprite has arrived.
 */
#include "UI/Chapter/End/ChapterEndCharacterPlacement.h"

#include "App/PlayerData/UserGameData.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/TextFile.h"

namespace Quarrow::Common {

COMPONENT(ChapterEndCharacterPlacement, LoadChapterEndJsonData, SetCharacterEndImage)

void ChapterEndCharacterPlacement::LoadChapterEndJsonData() {
    if (!_ChapterEndJsonAsset.empty())
        Schedule(LoadTable()); // the character may still be hidden
}

Routine ChapterEndCharacterPlacement::LoadTable() {
    // Read before the wait, so the entry belongs to the chapter that has just ended even if the
    // selection changes during the load.
    int chapter = UserGameData::Instance()->mSelectedChapterIndex;
    std::shared_ptr<TextFile> file = co_await Content::Load<TextFile>(_ChapterEndJsonAsset);
    if (!file || file->Text().empty())
        co_return LogError("chapter end data not found");
    if (auto table = FromJson<ChapterEndData>(file->Text()); table && !table->chapterEndItemDatas.empty())
        _ChapterEndInfo = *table;

    // The first match wins: of two entries for chapter 1, the second is ignored.
    auto entry = std::ranges::find(_ChapterEndInfo.chapterEndItemDatas, chapter, &ChapterEndData::Item::chapterIndex);
    if (entry == _ChapterEndInfo.chapterEndItemDatas.end())
        co_return;
    if (Ref<UIRect> rect = characterImage->Get<UIRect>(); entry->canMovePos)
        rect->SetAnchoredPosition({xPositionValueChange, rect->AnchoredPosition().y});
    SetCharacterEndImage(entry->imageAddress);
}

void ChapterEndCharacterPlacement::SetCharacterEndImage(const std::string& address) {
    if (!address.empty())
        Schedule(LoadPicture(address));
}

Routine ChapterEndCharacterPlacement::LoadPicture(std::string address) {
    std::shared_ptr<Sprite> picture = co_await Content::Load<Sprite>(address);
    if (!picture)
        co_return;
    // The image gets a plain pointer, while mHandle shares the ownership that keeps the picture
    // alive after this routine ends.
    mHandle = picture;
    characterImage->_Color = {1, 1, 1};
    characterImage->_Sprite = picture.get();
    characterImage->_DrawMode = DrawMode::Fitted;
    SetShown(characterImage, true);
}

} // namespace Quarrow::Common
