#pragma once
#include "Flow/Block.h"
#include "Flow/Localizable.h"

namespace Flow {

// A choice for the player: { "Menu": "Open it", "target": "Open the door" }. Menus in a row are one question, also if there are
// conditions between them. The first one shows them all, runs the block that was chosen, and goes on behind the last one when
// that has ended.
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

    bool WasChosen = false;
    std::vector<Ref<Block>> GetConnectedBlocks() const override;

private:
    using Choice = std::shared_ptr<Ref<Menu>>; // null until the player has chosen

    Routine Run() override;
    bool AsksPlayer() const override { return true; }
    std::vector<Ref<Menu>> Choices() const; // of the question that begins with this one, as the conditions stand now
    int EndOfQuestion() const;
    Routine Offer(Choice choice);
    Routine Answer(); // of this choice
    Ref<Block> Target() const;
};

} // namespace Flow
