/*
 * Loads and releases a board's own pictures, with mIsLoaded keeping either from happening twice in
 * a row.
 */
#include "Chapter/Views/MiniGameView.h"

#include "Chapter/Pictures/ContentLoader.h"

namespace Quarrow::Common {

INTERFACE(IMiniGame)
COMPONENT(MiniGameView)

void MiniGameView::OutOfFocus() {
    if (_UnloadOnFocusLost)
        UnLoad();
}

void MiniGameView::Load() {
    if (_DynamicLoading && !std::exchange(mIsLoaded, true))
        ContentLoader::Of(*this)->LoadAll();
}

void MiniGameView::UnLoad() {
    if (std::exchange(mIsLoaded, false))
        ContentLoader::Of(*this)->Unload();
}

// Also true before any Load, since nothing is on its way then.
bool MiniGameView::HasLoaded() const { return !mIsLoaded || !ContentLoader::Of(*this)->IsLoading(); }

} // namespace Quarrow::Common
