// The story's commands that show a text on the HUD's banner.
#include "App/Localization/LocaleString.h"
#include "Chapter/Scene/GameScene.h"
#include "Flow/Command.h"
#include "Flow/Localizable.h"

namespace Storyflow::Extension {

// The shared part of the banner commands: a subclass supplies the prefix of its text's id, and Run
// shows the text and can wait for it.
class BannerCommand : public Flow::Command, public Flow::Localizable {
public:
    std::string GetStandardText() const override { return Value(text); }
    void SetStandardText(const std::string& standard) override { SetValue(text, standard); }
    std::string GetDescription() const override { return description; }

protected:
    Flow::Holder<std::string> FIELD(text);
    int FIELD(textId, 0); // an id in the table of texts, used in place of the text
    std::string FIELD(description);
    bool FIELD(waitUntilComplete, false);

    // The prefix keeps the two kinds of command apart. With the localization id "Intro" and the
    // item id 12, ShowFeedback gives "FEEDBACK.Intro.12".
    std::string StringId(std::string_view kind) const {
        return fmt::format("{}.{}.{}", kind, GetFlowchart()->LocalizationId(), ItemId());
    }

private:
    Routine Run() override {
        Ref<GameScene> scene = GameScene::Instance();
        Called shown;
        // A textId of 0 means that the command's own text is shown. Any other id goes to
        // LocaleString, together with that text.
        if (scene)
            scene->ShowFeedback(textId ? LocaleString{textId, Text(text)}.GetLocalized() : Text(text), shown);
        // Without a scene nobody would ever call shown, and the block would wait forever.
        if (scene && waitUntilComplete)
            co_await shown;
    }
};

class ShowFeedback : public BannerCommand {
    std::string GetStringId() const override { return StringId("FEEDBACK"); }
    bool IsRepeatedOnResume() const override { return false; }
};
COMPONENT(ShowFeedback)

class ShowItemName : public BannerCommand {
    std::string GetStringId() const override { return StringId("ITEMNAME"); }
};
COMPONENT(ShowItemName)

} // namespace Storyflow::Extension
