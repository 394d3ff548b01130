#include "App/Base/Namespaces.h"
#include "App/Screens/AspectRatio.h"
#include "Flow/Views/CameraManager.h"

namespace Quarrow::Common {

// Fits a camera view to the screen's shape, once.
class ViewDynamicResize : public Component {
    Ref<Flow::View> FIELD(_ConnectedView); // the one beside it, unless given
    float FIELD(_FourByThreeSize, 7.5f);
    Vec2 FIELD(_ReferenceResolution, {1920, 1080});
    bool FIELD(_IgnoreScale, true);
    bool FIELD(_ScaleFor4by3Only, true);
    Ref<SpriteRenderer> FIELD(bgsprite); // narrow screens look at its centre

    void Started() override {
        if (_IgnoreScale)
            return;
        Flow::View& view = *(_ConnectedView ? _ConnectedView : Get<Flow::View>());
        float aspect = ScreenAspectRatio();
        if (aspect <= 1.58f) {
            Centre(view);
            view.viewSize = 1.33f / aspect * _FourByThreeSize;
        } else if (!_ScaleFor4by3Only) {
            view.viewSize *= _ReferenceResolution.x / _ReferenceResolution.y / aspect;
        }
    }

    void Centre(Flow::View& view) {
        if (!bgsprite)
            return LogWarning("bgsprite is not assigned for view {} camera position for 4:3 resolution will not  be calculated",
                              (Owner()->Parent() ? Owner()->Parent() : Owner())->Name());
        // An addressed picture isn't there yet; its object stands at its centre.
        view.Owner()->SetPosition(bgsprite->_Sprite ? bgsprite->WorldBounds().Centre() : bgsprite->Owner()->Position());
    }
};
COMPONENT(ViewDynamicResize)

} // namespace Quarrow::Common
