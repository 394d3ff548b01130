#include "App/Base/GameMessageKeys.h"
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// On a board: shows something from the board's completion until it is opened again.
class CompletionSign : public Component {
    Ref<Object> REQUIRED(_Sign);

    void Enabled() override {
        _Sign->SetActive(false);
        Observe(key_MiniGame_Completed, &CompletionSign::Show);
        Observe(key_MiniGame_Completed_After_Delay, &CompletionSign::Show);
    }
    void Show(const std::string&) { _Sign->SetActive(true); }
};
COMPONENT(CompletionSign)

} // namespace Quarrow::Common
