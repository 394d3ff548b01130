/*
 * Turns the fields of a card into plain lists of the pictures and texts that are set, and finds a
 * video's address by language code.
 */
#include "UI/Chapter/Cutscenes/CutScenesData.h"

namespace Quarrow::Game::Common {

COMPONENT(CutsceneCard)
DATA_ASSET(CutScenesData)

template <class T> static std::vector<Ref<Drawable>> ThoseSet(const std::vector<Ref<T>>& parts) {
    std::vector<Ref<Drawable>> set(parts.begin(), parts.end());
    // Fields may be left empty, and callers use each part without a check.
    std::erase(set, nullptr);
    return set;
}

std::vector<Ref<Drawable>> DisplayCards::Pictures() const {
    std::vector<Ref<Drawable>> pictures = Bubbles();
    // The card's own picture belongs to it in both modes, while the bubbles come from either the
    // list or the single field.
    if (_DisplayImage)
        pictures.push_back(_DisplayImage);
    return pictures;
}

std::vector<Ref<Drawable>> DisplayCards::Bubbles() const {
    return ThoseSet(_HasMultipleDialogs ? _DisplayImageList : std::vector{_DialogImage});
}

std::vector<Ref<Drawable>> DisplayCards::Texts() const {
    return ThoseSet(_HasMultipleDialogs ? _DialogTextList : std::vector{_DialogText});
}

// Only the objects are switched: the bubble of a bare text may be a picture that the file has switched off.
void ObjectHolder::Show(bool shown) const {
    if (frame)
        return frame->SetActive(shown);
    for (const std::vector<Ref<Drawable>>& parts : {_DisplayCards.Pictures(), _DisplayCards.Texts()})
        for (const Ref<Drawable>& part : parts)
            part->Owner()->SetActive(shown);
}

std::string CutScenesData::GetVideoURLAccordingToLanguageCode(const std::string& languageCode) const {
    // A plain search, because indexing the map would add an empty entry for an unknown language.
    auto found = _VideoUrls._UrlsCollection.find(languageCode);
    return found == _VideoUrls._UrlsCollection.end() ? "" : found->second;
}

} // namespace Quarrow::Game::Common
