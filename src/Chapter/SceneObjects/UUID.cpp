#include "Chapter/SceneObjects/UUID.h"

namespace Quarrow::Common {

COMPONENT(UUID)

namespace {
struct Holders {
    std::map<std::string, Ref<UUID>> byId;
};
} // namespace

const std::string& UUID::Of(const Component& component) {
    Ref<UUID> uuid = component.Get<UUID>();
    return (uuid ? uuid : component.Owner()->Add<UUID>())->ID();
}

const std::string& UUID::ID() {
    if (!std::exchange(mRegistered, true))
        RegisterUUID();
    return m_UUID;
}

// The first to ask keeps an id. Copies and namesakes get others, which are the same at every start.
void UUID::RegisterUUID() {
    auto& holders = World::Current().Part<Holders>().byId;
    if (m_UUID.empty() || holders[m_UUID])
        m_UUID = Owner()->Path();
    for (int number = 2; holders[m_UUID]; number++)
        m_UUID = Owner()->Path() + "#" + std::to_string(number);
    holders[m_UUID] = this;
}

} // namespace Quarrow::Common
