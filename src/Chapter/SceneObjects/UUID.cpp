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
    mIsFromContent = !m_UUID.empty() && !holders[m_UUID];
    if (!mIsFromContent)
        m_UUID = SavedPath(*Owner());
    std::string path = m_UUID;
    for (int number = 2; holders[m_UUID]; number++)
        m_UUID = path + "#" + std::to_string(number);
    holders[m_UUID] = this;
}

std::string UUID::SavedPath(const Object& object) {
    if (Ref<UUID> uuid = object.Get<UUID>(); uuid && uuid->mIsFromContent)
        return uuid->m_UUID;
    std::string path = (object.Parent() ? SavedPath(*object.Parent()) + "/" : "") + object.Name();
    Ref<UUID> holder = World::Current().Part<Holders>().byId[path];
    return holder && holder->mIsFromContent ? path + "#2" : path; // it has the old name of a renamed one
}

std::string UUID::OldIdOf(const Component& component) {
    std::string path = component.Owner()->Path();
    Ref<UUID> uuid = component.Get<UUID>();
    bool hadNoOther = uuid->mIsFromContent && uuid->m_UUID.find('/') == std::string::npos; // it isn't an old path
    return hadNoOther || World::Current().Part<Holders>().byId[path] ? uuid->m_UUID : path;
}

} // namespace Quarrow::Common
