#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// Names an object in the chapter's save. Unless content gives it an id, that is the object's path when the chapter starts.
// So write one only where an object is renamed or moved after players have saved it. The paths of all that lies below that object
// begin with its id, as if it still had its old name.
class UUID : public Component {
public:
    std::string FIELD(m_UUID);

    const std::string& ID();
    static const std::string& Of(const Component& component); // the id of its object, which gets one if it has none

    // The id that it had before content gave one to it, or to an object above it. If another thing has that one now, its own.
    static std::string OldIdOf(const Component& component);

private:
    void RegisterUUID();
    static std::string SavedPath(const Object& object);

    bool mRegistered = false;
    bool mIsFromContent = false;
};

} // namespace Quarrow::Common
