#include "App/Base/Namespaces.h"
#include "Engine/Content/Content.h"

namespace Quarrow::Common {

// Starts downloads that nobody waits for, so that they are there when they are needed.
class AddressedPrefetch : public Component {
public:
    std::vector<std::string> FIELD(keys);

    void Started() override {
        for (const std::string& key : keys)
            Content::Download(key);
    }
};

COMPONENT(AddressedPrefetch)

} // namespace Quarrow::Common
