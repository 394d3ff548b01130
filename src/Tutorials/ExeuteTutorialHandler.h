#pragma once
#include "Chapter/SceneObjects/ItemDropZone.h"
#include "Tutorials/TutorialHandler.h"

namespace Tutorials {

// For the scenes that spell the handler's three blocks without the c: Beltrava's and Korvanth's.
class ExeuteTutorialHandler : public TutorialHandler {
public:
    Ref<Flow::Block> FIELD(exeuteBlockTutorialComplete);
    Ref<Flow::Block> FIELD(exeuteBlockTutorialDecisionMadeYes);
    Ref<Flow::Block> FIELD(exeuteBlockTutorialDecisionMadeNo);

    using TutorialHandler::TutorialHandler;

    void BaseCreated() override {
        executeBlockTutorialComplete = exeuteBlockTutorialComplete;
        executeBlockTutorialDecisionMadeYes = exeuteBlockTutorialDecisionMadeYes;
        executeBlockTutorialDecisionMadeNo = exeuteBlockTutorialDecisionMadeNo;
    }

protected:
    // A drop zone that has been used may lie in front of what the next step needs.
    void OnObjectClicked(const std::string&) override {
        After(0, [this] {
            for (const Ref<ItemDropZone>& zone : _ItemDropsZones)
                if (zone && zone->_WasDropped)
                    zone->Owner()->SetActive(false);
        });
    }
};

} // namespace Tutorials
