// Components that only content uses, to move their own object.
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

class AutoRotator : public Component {
public:
    float FIELD(speed); // degrees a second
    int FIELD(direction, 1);

private:
    void Frame() override { Owner()->SetLocalAngle(Owner()->LocalAngle() + speed * direction * World::Current().FrameTime()); }
};

// Slides its rectangle down out of its canvas, and back up to its anchor.
class Tween : public Component {
public:
    float FIELD(_Duration, 1);

    void Execute(bool moveOut) {
        Ref<UIRect> rect = Get<UIRect>();
        Vec2 from = rect->AnchoredPosition();
        float canvasHeight = Owner()->GetAbove<Canvas>()->Get<UIRect>()->Size().y;
        float to = moveOut ? 2 * from.y - canvasHeight - rect->Size().y : rect->_Pivot.y;
        mSlide.Kill();
        mSlide = Play(AnchoredMoveTo(rect, {from.x, to}, _Duration, {.ease = Ease::Linear}));
    }

private:
    TweenTicket mSlide;
};

COMPONENT(AutoRotator)
COMPONENT(Tween, Execute)

} // namespace Quarrow::Common
