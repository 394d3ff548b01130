#pragma once
// Pictures that a scene names by address and doesn't hold itself: their view's ContentLoader brings and takes them.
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

// The picture of the SpriteRenderer beside it.
class AddressedSprite : public Component, public IAddressedAsset {
public:
    std::string FIELD(_SpriteReference);
    bool FIELD(_AssignOnLoad, true);

    Ref<Sprite> sprite() const { return mLoadedAsset.get(); }

    const std::string& Address() const override { return _SpriteReference; }
    void OnLoaded(std::shared_ptr<Sprite> loaded) override;
    void OnRelease() override;

private:
    std::shared_ptr<Sprite> mLoadedAsset;
};

// How a picture was cut up for storing makes no difference once it is a sprite.
class AddressedDicedSprite : public AddressedSprite {};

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
    void OnRelease() override { sprites.clear(); }
};

} // namespace Quarrow::Common
