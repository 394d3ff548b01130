#pragma once
#include "Flow/Block.h"
#include "Flow/Localizable.h"

namespace Flow {

// A choice for the player: { "Menu": "Open it", "target": "Open the door" }. Menus in a row are shown together. The last of
// them waits for the choice, runs the block that was chosen, and goes on when that has ended. While the dialog shows
// another block's choices, it waits for its turn.
class Menu : public Command, public Localizable {
public:
    std::string FIELD(text);
    std::string FIELD(description);
    std::string FIELD(target); // the name of a block. Without one, the story just goes on
    Holder<bool> FIELD(interactable, true);
    bool FIELD(hideIfVisited, false);

    std::string GetStandardText() const override { return text; }
    void SetStandardText(const std::string& standard) override { text = standard; }
    std::string GetDescription() const override { return description; }
    std::string GetStringId() const override;

    bool IsAnswered() const { return mIsAnswered; }
    std::vector<Ref<Block>> GetConnectedBlocks() const override;

private:
    using Choice = std::shared_ptr<Ref<Menu>>; // null until the player has chosen

    Routine Run() override;
    std::vector<Ref<Menu>> Row() const; // that ends with this one
    Routine Offer(Choice choice);
    Ref<Block> Target() const;

    bool mWasChosen = false;
    bool mIsAnswered = false; // the player has chosen, which the last of a row keeps for all
};

} // namespace Flow
