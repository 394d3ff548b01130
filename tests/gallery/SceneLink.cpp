#include "Engine/Engine.h"

namespace Gallery {
using namespace Engine;

// Leads to another scene of the gallery.
class SceneLink : public Component {
public:
    std::string FIELD(_Scene);

    void Go() { World::Current().LoadScene(_Scene); }
};
COMPONENT(SceneLink, Go)

} // namespace Gallery
