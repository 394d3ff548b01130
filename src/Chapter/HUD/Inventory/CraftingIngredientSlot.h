#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// A place for one ingredient, used outside the crafting panel. The item also stays in the inventory.
class CraftingIngredientSlot : public Component {
public:
    int FIELD(_Index, 0);
    std::string FIELD(_ExpectedItem);
    int FIELD(mExpectedCount, 1);
    Ref<Image> REQUIRED(_Image);
    Ref<Label> REQUIRED(_ExpectedCountText);
    bool FIELD(_Complete, false);

    void SetData(int index, const std::string& expectedItem, int expectedCount, bool added);
    void OnClicked();

private:
    void SetComplete(bool complete);
};

} // namespace Quarrow::Common
