#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// Names an object in the chapter's save. Unless content gives it an id, that is the object's path when the chapter starts.
// So write one only where an object is renamed or moved after players have saved it.
class UUID : public Component {
public:
    std::string FIELD(m_UUID);

    const std::string& ID();
    static const std::string& Of(const Component& component); // the id of its object, which gets one if it has none

private:
    void RegisterUUID();
    bool mRegistered = false;
};

} // namespace Quarrow::Common
