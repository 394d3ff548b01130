#pragma once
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
};

} // namespace Tutorials
