#pragma once
#include "Chapter/Pictures/AddressedAssets.h"

namespace Quarrow::Common {

// Loads the addressed pictures of a view or a board, and frees them together. A load also ends when there is no such picture. If
// Unload is called during a load, its picture isn't used any more.
class ContentLoader : public Component {
public:
    static Ref<ContentLoader> Of(const Component& component); // the loader of its object, which gets one if it has none

    void LoadAll(const std::vector<Ref<Object>>& leftOut = {}); // all below its object, except those below leftOut
    bool IsLoading() const;
    Task<> LoadSpriteContentAsync(Ref<IAddressedAsset> asset) { return LoadOne(this, asset); }
    Task<> LoadSpriteListContentAsync(Ref<IAddressedAssetList> list) { return LoadList(this, list); }
    void Unload();

private:
    void LoadBelow(const Object& object, const std::vector<Ref<Object>>& leftOut);
    static Task<> LoadOne(Ref<ContentLoader> self, Ref<IAddressedAsset> asset);
    static Task<> LoadList(Ref<ContentLoader> self, Ref<IAddressedAssetList> list);

    std::vector<Ref<IAddressedAsset>> mAddressableAssets;
    std::vector<Ref<IAddressedAssetList>> mAddressableListAssets;
    std::vector<Task<>> mLoads;
    int mUnloads = 0;
};

} // namespace Quarrow::Common
