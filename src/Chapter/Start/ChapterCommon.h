#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// Starts a chapter scene: brings what all chapters share, then puts the saved state in place before anything reads it.
class ChapterCommon : public Component {
public:
    std::string FIELD(_HUD); // the addresses of templates
    std::string FIELD(_BackgroundCamera);
    Event<> FIELD(OnInitialized);

private:
    void Started() override { InitCommonStuff(this); }
    void Disabled() override;
    static Task<> InitCommonStuff(Ref<ChapterCommon> self);
    void Initialize();

    std::vector<Ref<Object>> mHandles;
};

} // namespace Quarrow::Common
