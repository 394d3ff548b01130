#pragma once
#include "App/Screens/ConfirmationPopup.h"

namespace Quarrow::Common {

// Yes quits the app.
class ExitConfirmationPopup : public ConfirmationPopup {
public:
    void OnYesButtonClick() override;
};

} // namespace Quarrow::Common
