// The story's commands that show hints, for the block that the hint button starts. The block goes on at once.
#include "App/Localization/LocaleString.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Flow/Block.h"

namespace Storyflow::Extension {

class HintCommand : public Flow::Command {
protected:
    // The save remembers by this number that the hint is paid. It is unique in the chapter and from 1 to 255, or a larger one
    // that also contains the scene and the chapter.
    int FIELD(hintID, 0);
    Flow::Holder<std::string> FIELD(text);
    int FIELD(textId, 0);                // an id in the table of texts, used in place of the text
    bool FIELD(waitUntilFinished, true); // has no effect. Older stories contain it

    virtual void Show(HintSystem& hints, int hint, const std::string& words) = 0;

private:
    void Act() final {
        HintSystem& hints = *HintSystem::Instance();
        int packed = hintID > UINT8_MAX ? hintID : hints.GetID(0, hintID);
        if (hintID > 0)
            Show(hints, packed, textId ? LocaleString{textId, Text(text)}.GetLocalized() : Text(text));
        else
            LogWarning("{}: a hint without a hintID isn't shown", Who());
    }
    bool IsRepeatedOnResume() const final { return false; }
};

class HintPointToSceneObject : public HintCommand {
    std::string FIELD(target);
    std::vector<std::string> FIELD(glow); // further places, which shine

    void Show(HintSystem& hints, int hint, const std::string& words) override {
        hints.ShowGlowHint(hint, target, glow, words, "");
    }
};
COMPONENT(HintPointToSceneObject)

class HintInventoryToScene : public HintCommand {
    std::string FIELD(target);
    std::string FIELD(inventoryItemId);

    void Show(HintSystem& hints, int hint, const std::string& words) override {
        hints.PointInventoryToScene(hint, target, inventoryItemId, words, "");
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

// Like HintPointToInventoryItem, but with the pointer that other hints use in the scene.
class HighlightInventoryItem : public HintCommand {
    std::string FIELD(inventoryItemId);

    void Show(HintSystem& hints, int hint, const std::string& words) override {
        hints.HighlightInventoryItem(hint, inventoryItemId, words, "");
    }
};
COMPONENT(HighlightInventoryItem)

// Lets one place shine.
class ShowGlowHint : public HintCommand {
    std::string FIELD(target);
    std::string FIELD(glowpointername);
    int FIELD(hintType, 0); // 0 points at the target, 1 at the item of that id, any other at nothing

    void Show(HintSystem& hints, int hint, const std::string& words) override {
        hints.ShowGlowHint(hint, target, glowpointername, words, hintType, "");
    }
};
COMPONENT(ShowGlowHint)

class HintPointToBackButton : public HintCommand {
    void Show(HintSystem& hints, int hint, const std::string& words) override { hints.PointToBackButton(hint, words, ""); }
};
COMPONENT(HintPointToBackButton)

} // namespace Storyflow::Extension
