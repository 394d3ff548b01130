// The story's way to the scene hints, for the block that the hint button starts. Each goes on at once.
#include "App/Localization/LocaleString.h"
#include "Chapter/Hints/HintSystem.h"
#include "Flow/Block.h"

namespace Storyflow::Extension {

class HintCommand : public Flow::Command {
protected:
    int FIELD(hintID, 0); // 1 to 255, its own within the chapter: what the player has paid for is known by it
    Flow::Holder<std::string> FIELD(text);
    int FIELD(textId, 0);                // of the table of texts, in place of the text
    bool FIELD(waitUntilFinished, true); // older stories have it; no hint ever finishes

    virtual void Show(HintSystem& hints, int hint, const std::string& words) = 0;

private:
    void OnEnter() final {
        HintSystem& hints = *HintSystem::Instance();
        if (hintID > 0)
            Show(hints, hints.GetID(0, hintID), textId ? LocaleString{textId, Text(text)}.GetLocalized() : Text(text));
        else
            LogWarning("{}: a hint without a hintID isn't shown", Who());
        Continue();
    }
    bool IsRepeatedOnResume() const final { return false; }
};

class HintPointToSceneObject : public HintCommand {
    std::string FIELD(target);
    std::vector<std::string> FIELD(glow); // further places, which shine

    void Show(HintSystem& hints, int hint, const std::string& words) override {
        hints.ShowGlowHint(hint, target, glow, words, "");
    }
    std::string GetSummary() const override { return target.empty() ? "Error: target is not assigned" : "Point to " + target; }
};
COMPONENT(HintPointToSceneObject)

class HintInventoryToScene : public HintCommand {
    std::string FIELD(target);
    std::string FIELD(inventoryItemId);

    void Show(HintSystem& hints, int hint, const std::string& words) override {
        hints.PointInventoryToScene(hint, target, inventoryItemId, words, "");
    }
    std::string GetSummary() const override {
        return target.empty() ? "Error: target is not assigned" : "Points:  " + inventoryItemId + " ----> " + target;
    }
};
COMPONENT(HintInventoryToScene)

class HintPointToInventoryItem : public HintCommand {
    std::string FIELD(inventoryItemId);

    void Show(HintSystem& hints, int hint, const std::string& words) override {
        hints.PointToInventoryItem(hint, inventoryItemId, words, "");
    }
};
COMPONENT(HintPointToInventoryItem)

class HintPointToBackButton : public HintCommand {
    void Show(HintSystem& hints, int hint, const std::string& words) override { hints.PointToBackButton(hint, words, ""); }
};
COMPONENT(HintPointToBackButton)

} // namespace Storyflow::Extension
