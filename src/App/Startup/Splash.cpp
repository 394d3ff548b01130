#include "App/Base/Namespaces.h"

namespace Quarrow::App {

// What the app opens with: a figure fades in and plays once, and then the start-up begins.
class Splash : public Component {
public:
    Ref<Skeleton> REQUIRED(graphic);
    float FIELD(fadeInDuration, 1); // seconds
    std::string FIELD(animName, "Main_Animation");
    std::string FIELD(sceneToLoadName, "Bootstrap");

private:
    void Started() override { Start(Show()); }

    Routine Show() {
        Ref<CanvasGroup> seen = graphic->Get<CanvasGroup>();
        if (!seen) {
            seen = graphic->Owner()->Add<CanvasGroup>();
            seen->_Alpha = 0;
        }
        graphic->Owner()->SetActive(true); // its file may hide it in other ways too
        SetAlpha(graphic->Get<Drawable>(), 1);
        co_await Play(FadeTo(seen, 1, fadeInDuration));
        graphic->Set(animName);
        co_await Until([this] { return !graphic->IsOnItsWay(); });
        World::Current().LoadScene(sceneToLoadName);
    }
};
COMPONENT(Splash)

} // namespace Quarrow::App
