#pragma once
// What a cutscene is made of. docs/cutscenes.md tells how to write one.
#include "App/Base/Namespaces.h"

namespace Quarrow::Game::Common {

struct DisplayCards {
    bool FIELD(_IsVideoPlayback, false); // the cutscene's video, in place of all below
    Ref<Image> FIELD(_DisplayImage);
    Ref<Image> FIELD(_DialogImage); // the speech bubble
    Ref<Label> FIELD(_DialogText);
    bool FIELD(_DisablePreviousCard, false); // it replaces the card before it, if that one says so too
    bool FIELD(_HasMultipleDialogs, false);  // the two lists are used instead of _DialogImage and _DialogText
    std::vector<Ref<Image>> FIELD(_DisplayImageList);
    std::vector<Ref<Label>> FIELD(_DialogTextList);

    std::vector<Ref<Drawable>> Pictures() const; // its own and the bubbles
    std::vector<Ref<Drawable>> Bubbles() const;
    std::vector<Ref<Drawable>> Texts() const;
};

struct ObjectHolder {
    DisplayCards FIELD(_DisplayCards);
    Ref<Object> frame; // the frame of a card that has one. All parts of the card are below it

    void Show(bool shown) const;
};

// Stands on the object of a card that isn't listed in its cutscene.
class CutsceneCard : public Component {
public:
    DisplayCards FIELD(_DisplayCards);
};

struct CutScenesPages {
    Ref<Object> FIELD(_PanelHolder); // has a CanvasGroup
    std::vector<ObjectHolder> FIELD(_ObjectHoldersCollection);
};

struct VideoUrls {
    std::map<std::string, std::string> FIELD(_UrlsCollection); // by language code
};

class CutScenesData : public DataAsset {
public:
    VideoUrls FIELD(_VideoUrls);

    std::string GetVideoURLAccordingToLanguageCode(const std::string& languageCode) const; // empty when it has none
};

} // namespace Quarrow::Game::Common
