#include "App/Base/GameMessageKeys.h"
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// On a board: shows something from the board's completion until it is opened again.
class CompletionSign : public Component {
    Ref<Object> REQUIRED(_Sign);
    float FIELD(_Delay, 0.5f); // seconds. The player first sees his last move

    void Enabled() override {
        _Sign->SetActive(false);
        Observe(key_MiniGame_Completed, &CompletionSign::Show);
        Observe(key_MiniGame_Completed_After_Delay, &CompletionSign::Show);
    }
    void Show(const std::string&) {
        if (_Delay > 0)
            After(_Delay, [this] { _Sign->SetActive(true); });
        else
            _Sign->SetActive(true);
    }
};
COMPONENT(CompletionSign)

} // namespace Quarrow::Common
