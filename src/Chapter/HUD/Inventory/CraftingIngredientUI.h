#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

class CraftingAnim;
struct InventoryItem;

// The panel in which a recipe's base takes its ingredients: the player selects one in the strip and taps here. It is inactive
// while it is closed.
class CraftingIngredientUI : public Component {
public:
    Ref<Object> REQUIRED(contentParent);
    Ref<Button> REQUIRED(closeButton);
    Ref<Object> REQUIRED(overlayImage);

    // The panel's hint, which names the missing ingredients. Without one of these there is none.
    Ref<UIRect> FIELD(craftingFeedbackPanel);
    Ref<UIRect> FIELD(craftingFeedbackTextObject);
    Ref<Label> FIELD(craftingFeedbackText);
    float FIELD(tweenDuration, 0.5f); // seconds
    float FIELD(onScreenDuration, 1);
    float FIELD(valueToMove, 80); // the height of the hint's panel

    void Initialize(Ref<InventoryItem> item);
    void ClickedPanel();
    void OnClose(bool deselectItem);
    void ShowHint();
    bool IsOpen() const { return IsActive(); }
    bool GetCraftingAnimationState() const { return mIsCrafting; }

private:
    void Enabled() override;
    void Disabled() override;
    void CoverScene(bool covered);
    Routine ShowBase();
    bool Accepts(const std::string& itemId) const;
    Routine PlayFinale();
    bool HasHint() const { return craftingFeedbackPanel && craftingFeedbackTextObject && craftingFeedbackText; }
    void ShowHintPrice();
    void ShowCraftingFeedbackTextAndImage();
    Tween FeedbackHeightTo(float height, float seconds) const;
    void DisableCraftingFeedbackPanel();

    Ref<InventoryItem> mItemToBeCrafted;
    std::map<std::string, Ref<Object>> mAnimObjects; // by the base's id, until its finale
    Ref<CraftingAnim> mCurrentCraftingAnim;
    RoutineTicket mLoading;
    TweenTicket mHint;
    bool mIsCrafting = false; // from the last ingredient until the result has landed
};

} // namespace Quarrow::Common
