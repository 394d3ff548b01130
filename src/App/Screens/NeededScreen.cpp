/*
 * Waits for a screen to be shown; a runtime_error on the way is logged and reported in a
 * download-failed box.
 */
#include "App/Screens/NeededScreen.h"

#include "App/Screens/NetworkErrorHandler.h"
#include "App/Screens/UISystem.h"

namespace Quarrow::Common {

Task<> ShowNeededScreen(Ref<Component> owner, int id) {
    try {
        co_await UISystem::Instance()->Show(id);
    } catch (const std::runtime_error& error) {
        LogError("{}", error.what());
        // The owner may have been destroyed during the wait; then the failure is only logged.
        if (owner)
            NetworkErrorHandler::Instance()->ShowErrorDownloadFailedMessage(owner, "screen",
                                                                            [owner, id](int) { ShowNeededScreen(owner, id); });
    }
}

} // namespace Quarrow::Common
