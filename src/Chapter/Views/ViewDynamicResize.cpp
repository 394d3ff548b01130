#include "App/Base/Namespaces.h"
#include "App/Screens/AspectRatio.h"
#include "Flow/Views/CameraManager.h"

namespace Quarrow::Common {

// Fits a camera view to the screen's shape, and again whenever that changes.
class ViewDynamicResize : public Component {
    Ref<Flow::View> FIELD(_ConnectedView); // the one beside it, unless given
    float FIELD(_FourByThreeSize, 7.5f);
    Vec2 FIELD(_ReferenceResolution, {1920, 1080});
    bool FIELD(_IgnoreScale, true); // if it is on, this component does nothing
    bool FIELD(_ScaleFor4by3Only, true);
    Ref<SpriteRenderer> FIELD(bgsprite); // narrow screens look at its centre

    void Started() override {
        if (_IgnoreScale)
            return;
        mView = _ConnectedView ? _ConnectedView : Get<Flow::View>();
        mDesignedPlace = mView->Owner()->LocalPosition();
        mDesignedSize = mView->viewSize;
        Fit();
    }

    void Frame() override {
        if (!mView || mAspect == ScreenAspectRatio())
            return;
        Ref<Camera> camera = Camera::Main();
        bool isShown = camera && camera->_Size == mView->viewSize &&
                       Distance(camera->Owner()->Position(), mView->Owner()->Position()) < 0.01f;
        Fit();
        if (isShown) {
            camera->Owner()->SetPosition(mView->Owner()->Position());
            camera->_Size = mView->viewSize;
        }
    }

    void Fit() {
        mAspect = ScreenAspectRatio();
        mView->Owner()->SetLocalPosition(mDesignedPlace);
        mView->viewSize = mDesignedSize;
        if (mAspect <= 1.58f) {
            Centre(*mView);
            mView->viewSize = 1.33f / mAspect * _FourByThreeSize;
        } else if (!_ScaleFor4by3Only) {
            mView->viewSize *= _ReferenceResolution.x / _ReferenceResolution.y / mAspect;
        }
    }

    void Centre(Flow::View& view) {
        if (!bgsprite)
            return LogWarning("bgsprite is not assigned for view {} camera position for 4:3 resolution will not  be calculated",
                              (Owner()->Parent() ? Owner()->Parent() : Owner())->Name());
        // An addressed picture isn't there yet; its object stands at its centre.
        view.Owner()->SetPosition(bgsprite->_Sprite ? bgsprite->WorldBounds().Centre() : bgsprite->Owner()->Position());
    }

    Ref<Flow::View> mView; // none while it is to do nothing
    Vec2 mDesignedPlace;
    float mDesignedSize = 0;
    float mAspect = 0; // the aspect for which the view has been fitted
};
COMPONENT(ViewDynamicResize)

} // namespace Quarrow::Common
