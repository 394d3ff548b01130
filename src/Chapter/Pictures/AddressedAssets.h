#pragma once
// Pictures that a scene names by address: their view's ContentLoader brings and takes them. What it takes is their memory. The
// sprites themselves stay, because puzzles remember them and compare with them.
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

class IAddressedAsset {
public:
    virtual const std::string& Address() const = 0;
    virtual void OnLoaded(std::shared_ptr<Sprite> loaded) = 0;
    virtual void OnRelease() = 0;

protected:
    ~IAddressedAsset() = default;
};

// The first picture of the SpriteRenderer beside it. Later, a load only gives the renderer back what it showed before the
// release.
class AddressedSprite : public Component, public IAddressedAsset {
public:
    std::string FIELD(_SpriteReference);
    bool FIELD(_AssignOnLoad, true); // false once that is done, also for a copy

    Ref<Sprite> sprite() const { return mLoadedAsset.get(); }

    const std::string& Address() const override { return _SpriteReference; }
    void OnLoaded(std::shared_ptr<Sprite> loaded) override;
    void OnRelease() override;

private:
    std::shared_ptr<Sprite> mLoadedAsset;
    Ref<Sprite> mShown; // what the renderer showed at the release
};

struct AddressedItem {
    std::string FIELD(tag);
    std::string FIELD(assetReference);
};

class IAddressedAssetList : public Component {
public:
    using Sprites = std::map<std::string, std::shared_ptr<Sprite>>; // by tag; none for one that couldn't be had

    std::vector<AddressedItem> FIELD(_Items);

    virtual void OnLoaded(Sprites loaded) = 0;
    virtual void OnRelease() = 0;
};

// Pictures that a puzzle asks for by tag.
class AddressedSpriteList : public IAddressedAssetList {
public:
    Sprites sprites;

    void OnLoaded(Sprites loaded) override { sprites = std::move(loaded); }
    void OnRelease() override;
};

} // namespace Quarrow::Common
