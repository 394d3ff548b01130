#pragma once
#include "Chapter/Pictures/AddressedAssets.h"

namespace Quarrow::Common {

// Loads the addressed pictures of a view, and lets go of them all at once. A load ends whether its picture could be had or
// not; one that ends after an Unload leaves nothing behind.
class ContentLoader : public Component {
public:
    Task<> LoadSpriteContentAsync(Ref<IAddressedAsset> asset) { return LoadOne(this, asset); }
    Task<> LoadSpriteListContentAsync(Ref<IAddressedAssetList> list) { return LoadList(this, list); }
    void Unload();

private:
    static Task<> LoadOne(Ref<ContentLoader> self, Ref<IAddressedAsset> asset);
    static Task<> LoadList(Ref<ContentLoader> self, Ref<IAddressedAssetList> list);

    std::vector<Ref<IAddressedAsset>> mAddressableAssets;
    std::vector<Ref<IAddressedAssetList>> mAddressableListAssets;
    int mUnloads = 0;
};

} // namespace Quarrow::Common
