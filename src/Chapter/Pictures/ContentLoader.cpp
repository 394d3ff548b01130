/*
 * Walks an object's tree, starts a load for each addressed picture and list, and remembers those
 * that arrived so that Unload can release them. A load that outlives an Unload finds the count
 * changed and drops its result.
 */
#include "Chapter/Pictures/ContentLoader.h"

#include "Engine/Content/Content.h"

#include <algorithm>

namespace Quarrow::Common {

COMPONENT(ContentLoader)

Ref<ContentLoader> ContentLoader::Of(const Component& component) {
    Ref<ContentLoader> loader = component.Get<ContentLoader>();
    return loader ? loader : component.Owner()->Add<ContentLoader>();
}

void ContentLoader::LoadAll(const std::vector<Ref<Object>>& leftOut) { LoadBelow(*Owner(), leftOut); }

void ContentLoader::LoadBelow(const Object& object, const std::vector<Ref<Object>>& leftOut) {
    for (const Ref<IAddressedAsset>& asset : object.GetAll<IAddressedAsset>())
        mLoads.push_back(LoadSpriteContentAsync(asset));
    for (const Ref<IAddressedAssetList>& list : object.GetAll<IAddressedAssetList>())
        mLoads.push_back(LoadSpriteListContentAsync(list));
    // A child in leftOut is skipped with everything below it.
    for (const Ref<Object>& child : object.Children())
        if (!std::ranges::count(leftOut, child))
            LoadBelow(*child, leftOut);
}

bool ContentLoader::IsLoading() const { return std::ranges::any_of(mLoads, &Task<>::IsRunning); }

Task<> ContentLoader::LoadOne(Ref<ContentLoader> self, Ref<IAddressedAsset> asset) {
    int unloads = self->mUnloads;
    std::shared_ptr<Sprite> sprite = co_await Content::Load<Sprite>(asset->Address());
    // The asset or the loader may be gone after the wait, so both are tested before use.
    if (!sprite || !asset || !self || self->mUnloads != unloads)
        co_return;
    asset->OnLoaded(sprite);
    self->mAddressableAssets.push_back(asset);
}

Task<> ContentLoader::LoadList(Ref<ContentLoader> self, Ref<IAddressedAssetList> list) {
    int unloads = self->mUnloads;
    std::map<std::string, Task<std::shared_ptr<Sprite>>> loads;
    // The first entry with a tag is kept, and a second is only logged.
    for (const AddressedItem& item : list->_Items)
        if (!loads.emplace(item.tag, Content::Load<Sprite>(item.assetReference)).second)
            LogError("{} has the tag {} twice", list->Who(), item.tag);
    IAddressedAssetList::Sprites sprites;
    for (const auto& [tag, load] : loads)
        sprites[tag] = co_await load;
    if (!list || !self || self->mUnloads != unloads)
        co_return;
    list->OnLoaded(std::move(sprites));
    self->mAddressableListAssets.push_back(list);
}

void ContentLoader::Unload() {
    // Clearing mLoads doesn't reach loads that a caller started directly, so the raised count is
    // what stops those.
    mUnloads++;
    mLoads.clear();
    // The list is emptied before the releases, so a second Unload releases nothing twice.
    for (const Ref<IAddressedAsset>& asset : std::exchange(mAddressableAssets, {}))
        if (asset)
            asset->OnRelease();
    for (const Ref<IAddressedAssetList>& list : std::exchange(mAddressableListAssets, {}))
        if (list)
            list->OnRelease();
}

} // namespace Quarrow::Common
