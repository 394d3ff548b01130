#include "Chapter/MiniGames/PuzzleHint.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Localization/LocaleString.h"
#include "App/Localization/LocalizationTable.h"
#include "App/Sound/OptionalSound.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/JsonText.h"
#include "Engine/Data/Record.h"
#include "Engine/Input/BackKey.h"
#include "Engine/UI/LayoutGroup.h"
#include "Engine/UI/ScrollView.h"

#include <cctype>

namespace Quarrow::Common {

COMPONENT(PuzzleHintItem)
COMPONENT(PuzzleHint, OnCloseButtonClick)

// ---- The file ----

namespace {

// Its keys count in any letter case, and are read in lower case.
struct HintFile {
    enum Type { Text = 1, TextWithImage = 2, Images = 3 };
    struct Item {
        int FIELD(type);
        std::string FIELD(text);
        std::string FIELD(image_1);
        std::string FIELD(image_2);
    };
    std::string FIELD(heading);
    std::vector<Item> FIELD(hintitemslist);
};

Json WithLowerCaseKeys(const Json& json) {
    if (!json.is_structured())
        return json;
    Json lowered = json.is_array() ? Json::array() : Json::object();
    for (const auto& entry : json.items()) {
        std::string key = entry.key();
        std::ranges::transform(key, key.begin(), [](unsigned char letter) { return std::tolower(letter); });
        (json.is_array() ? lowered.emplace_back() : lowered[key]) = WithLowerCaseKeys(entry.value());
    }
    return lowered;
}

std::optional<HintFile> ParseHintFile(const std::string& text) {
    Json json = ParseJson(text).value;
    return json.is_object() ? FromJson<HintFile>(WithLowerCaseKeys(json).dump()) : std::nullopt;
}

} // namespace

std::string PuzzleHint::GetLocalizedText(const std::string& localizationId) {
    if (localizationId.empty()) {
        LogError("localization Id is empty or null");
        return "";
    }
    std::optional<int> id = BracketedTextId(localizationId);
    if (!id && !CarriedText(localizationId, ""))
        LogError("In Valid string id in {}", localizationId);
    return LocalizationTable::Instance()->GetLocalizedString(id.value_or(-1), localizationId);
}

// ---- An item ----

// A text may need more than this height. The pictures fit themselves into the item.
static void SetHeight(const Ref<PuzzleHintItem>& item, float height) {
    if (item->hintText)
        height = std::max(height, item->hintText->Layout().bounds.Size().y);
    Ref<UIRect> rect = item->Get<UIRect>();
    rect->SetSize({rect->Size().x, height});
}

void PuzzleHintItem::SetData(const std::string& text, const std::string& img_1_address, const std::string& img_2_address) {
    AssignImage(image_1, img_1_address);
    AssignImage(image_2, img_2_address);
    if (hintText)
        hintText->_Text = text;
    SetHeight(this, Get<UIRect>()->Size().y);
}

// Details are small on a phone. So a picture that has the item to itself becomes at least twice as large as it was drawn, if
// there is room.
void PuzzleHintItem::EnlargePicture() {
    if (hintText || !image_1 || !image_1->_Sprite || (image_2 && image_2->_Sprite))
        return;
    auto [width, height] = Get<UIRect>()->Size();
    const Vec2 drawn = image_1->_Sprite->Size() * 100; // its size in pixels
    Ref<UIRect> picture = image_1->Get<UIRect>();
    picture->SetSize({width, picture->Size().y});
    SetHeight(this, std::min(std::max(height, 2 * drawn.y), width * drawn.y / drawn.x));
}

// The pictures that a file names have been downloaded with it. One that doesn't exist leaves the image as it is.
void PuzzleHintItem::AssignImage(Ref<Image> image, const std::string& address) {
    if (!image)
        return;
    const std::string file = Content::KeyOfSprite(address);
    if (!file.empty() && !Assets::Current().FindFile(file))
        LogError("There is no picture {}, which a puzzle's hint shows", address);
    else if (!address.empty())
        image->_Sprite = mHandles.emplace_back(Assets::Current().Load<Sprite>(address, "a puzzle's hint")).get();
    SetShown(image, image->_Sprite); // without a picture it would be a white box
}

// ---- Opening ----

void PuzzleHint::InstanceCreated() {
    if (!HintScroll)
        HintScroll = parent->Owner()->GetAbove<ScrollView>();
    rootObject->Add<LiveInput>();
    rootObject->SetActive(false); // a file may show it
    Cover(false);
}

void PuzzleHint::Enabled() {
    Observe(key_MiniGame_Completed, &PuzzleHint::OnMiniGameCompleted);
    Observe(key_MiniGame_Completed_After_Delay, &PuzzleHint::OnMiniGameCompleted);
    Observe(key_MiniGame_Closed, &PuzzleHint::Close);
}

void PuzzleHint::ShowPuzzleHint(const std::string& hintJsonFile, const std::string& puzzleID) {
    mLoading.Stop();
    Cover(true);
    Post(key_MiniGame_HudState, false);
    BackKey::Current().Observe(this, [this] {
        bool wasOpen = IsOpen();
        OnCloseButtonClick();
        return wasOpen;
    });

    int language = LocalizationTable::Instance()->mSelectedLanguageIndex;
    if (puzzleID == mPuzzleID && hintJsonFile == mHintJsonID && language == mLoadedLanguageIndex)
        return ShowWindow();
    mLoading = Schedule(LoadHintJsonData(hintJsonFile, puzzleID)); // this component may lie on the window, which is hidden
}

Routine PuzzleHint::LoadHintJsonData(std::string hintJsonFile, std::string puzzleID) {
    ClearPreviousHintObjects();
    std::shared_ptr<TextFile> file;
    if (!hintJsonFile.empty())
        file = co_await Content::Load<TextFile>(hintJsonFile);
    if (!file || !Build(file->Text())) {
        LogError("hint data not found: \"{}\", for {}", hintJsonFile, puzzleID);
        co_await NextFrame(); // so that a puzzle hears of the opening, and pauses, before it hears of the close
        co_return OnCloseButtonClick();
    }
    mPuzzleID = puzzleID;
    mHintJsonID = hintJsonFile;
    mLoadedLanguageIndex = LocalizationTable::Instance()->mSelectedLanguageIndex;
    ShowWindow();
}

void PuzzleHint::ClearPreviousHintObjects() {
    mLoadedLanguageIndex = -1;
    for (const Ref<Object>& item : parent->Owner()->Children())
        item->Destroy();
}

bool PuzzleHint::Build(const std::string& fileText) {
    std::optional<HintFile> file = ParseHintFile(fileText);
    if (!file)
        return false;
    rootObject->SetActive(true); // the items measure their texts in their places
    SetTitle(GetLocalizedText(file->heading));
    for (const HintFile::Item& item : file->hintitemslist) {
        switch (item.type) {
        case HintFile::Text: LoadExpanedItemView(textItem, GetLocalizedText(item.text), "", ""); break;
        case HintFile::TextWithImage:
            LoadExpanedItemView(textWithImageItem, GetLocalizedText(item.text), item.image_1, "");
            break;
        case HintFile::Images: LoadExpanedItemView(imageItem, "", item.image_1, item.image_2); break;
        }
    }
    if (_MostHeight > 0)
        FitWindow();
    return true;
}

void PuzzleHint::LoadExpanedItemView(Ref<PuzzleHintItem> look, const std::string& text, const std::string& img_1_address,
                                     const std::string& img_2_address) {
    if (!look)
        return LogError("Not able to instantiate an item of {}", Who());
    Spawn(look, parent->Owner())->SetData(text, img_1_address, img_2_address);
}

// Makes the window as high as the hint. If that is more than _MostHeight, the pictures get lower, the highest first.
void PuzzleHint::FitWindow() {
    static constexpr float cLowest = 100; // the smallest height of the pictures. If they are still too high, the hint scrolls
    const Ref<UIRect> window = rootObject->Get<UIRect>();
    const float frame = window->Size().y - HintScroll->Get<UIRect>()->Size().y;
    auto height = [&] {
        if (Ref<LayoutGroup> column = parent->Get<LayoutGroup>())
            column->Arrange(); // the items have changed their sizes since the last frame
        return frame + parent->Size().y;
    };
    const std::vector<Ref<PuzzleHintItem>> items = parent->Owner()->GetAllBelow<PuzzleHintItem>();
    for (const Ref<PuzzleHintItem>& item : items)
        item->EnlargePicture();
    for (float most = _MostHeight; most >= cLowest && height() > _MostHeight; most -= 5)
        for (const Ref<PuzzleHintItem>& item : items)
            if (item->Get<UIRect>()->Size().y > most)
                SetHeight(item, most);
    window->SetSize({window->Size().x, std::min(height(), _MostHeight)});
}

void PuzzleHint::ShowWindow() {
    rootObject->SetActive(true);
    if (HintScroll)
        HintScroll->SetPosition({0, 0});
}

// ---- Closing ----

void PuzzleHint::OnCloseButtonClick() {
    if (!IsOpen())
        return;
    Close();
    Post(key_MiniGame_HudState, true);
    PlayUIButtonAudio();
}

// Posts the message only if the panel was open, because the puzzle continues its clocks when it receives it.
void PuzzleHint::Close() {
    if (!IsOpen())
        return;
    mLoading.Stop();
    rootObject->SetActive(false);
    Cover(false);
    Post(key_MiniGame_ShowPuzzleHint, true);
}

void PuzzleHint::Cover(bool covered) {
    blackOverlayObject->SetActive(covered);
    SetShown(nonDrawingGraphicObject, covered);
}

void PuzzleHint::PlayUIButtonAudio() { PlayUISoundIfSet(_UIButtonAudio); }

} // namespace Quarrow::Common
