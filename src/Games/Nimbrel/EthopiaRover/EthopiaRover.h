#pragma once
// The collection's twin of Ostrevel's navigator, in which a rover drives on the moon. The buttons that close and reset it are
// always there, but a reset during a run does nothing.
// "Ethopia-GPSPuzzle_NW", and "Ethopia-GPSPuzzle" in any other game
#include "Games/Ostrevel/EthopiaGps/EthopiaGps.h"

namespace com::quarrow::nimbrel::ethopiagpspuzzle {

struct SpriteAsset {
    std::string FIELD(Tag);
    Ref<Engine::Sprite> FIELD(Sprite);
};

// Its pictures have the same ids as those of Ostrevel's DizezidaSpriteDatabase. If two have the same tag, the first one counts.
class GPSSpriteAsset : public DataAsset {
public:
    std::vector<SpriteAsset> FIELD(SpriteAssets);

    Ref<Sprite> GetSprite(const std::string& tag) const;
};

class EhtiopiaPuzzleManager : public ozc::ethopiagpspuzzle::GpsRoute {
public:
    Ref<GPSSpriteAsset> FIELD(_gpsSpriteAsset);
    Ref<Label> FIELD(tutorialLabel);

    EhtiopiaPuzzleManager() : GpsRoute({.id = "Ethopia-GPSPuzzle", .nimbrelId = "Ethopia-GPSPuzzle_NW"}) {}

    Ref<Sprite> GetGameElementTypeSprite(const std::string& id) const override {
        return _gpsSpriteAsset ? _gpsSpriteAsset->GetSprite(id) : nullptr;
    }

private:
    Ref<Label> TutorialLabel() const override { return tutorialLabel; }
};

} // namespace com::quarrow::nimbrel::ethopiagpspuzzle
