#include "App/Analytics/AnalyticsManager.h"
#include "UI/Settings/Links.h"

namespace Quarrow::Common {

// A menu's button for a mail to the support that names the game.
class UIFeedback : public Component {
public:
    Ref<Button> OPTIONAL(feedbackButton);
    std::string FIELD(gameName);

    void OnFeedbackButtonClick() {
        OpenFeedbackMail(gameName);
        LogFeedbackButtonClickEvent();
    }

private:
    void Started() override { feedbackButton->_Clicked.Listen(this, &UIFeedback::OnFeedbackButtonClick); }
    static void LogFeedbackButtonClickEvent() { AnalyticsManager::LogEvent(EventName::Feedback, {{"Tap", "Tap"}}); }
};

COMPONENT(UIFeedback)

} // namespace Quarrow::Common
