#include "App/Base/Namespaces.h"
#include "Engine/Device/Device.h"

namespace Quarrow::Common {

// Makes the button of its object open another game's page.
class MoreGamesMenuItem : public Component {
public:
    std::string FIELD(m_GameUrl);

private:
    void Started() override {
        Get<Button>()->_Clicked.Listen(this, [this] { Device::Current().OpenLink(m_GameUrl); });
    }
};

COMPONENT(MoreGamesMenuItem)

} // namespace Quarrow::Common
