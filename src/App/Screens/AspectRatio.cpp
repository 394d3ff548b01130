// Components that fit their object to the shape of the screen.
#include "App/Screens/AspectRatio.h"

#include "App/Screens/UICamera.h"
#include "App/Screens/UISystem.h"
#include "Engine/Drawing/Screen.h"

namespace Quarrow::Common {

float ScreenAspectRatio() {
    Vec2 size = Screen::Current().Size();
    return size.x / size.y;
}

bool AspectRatioChecker::IsAspectRatioFourByThree() { return RoundToInt(ScreenAspectRatio() * 100) == 133; }

// Narrows the UI camera to the reference aspect, and widens it to the whole screen when a screen is shown.
class UIViewportScale : public Component {
public:
    float FIELD(_RefAspectRation, 1.777f);

private:
    void SetNarrow(bool narrow) {
        mIsNarrow = narrow;
        mAspect = UICamera::Instance()->AspectRatio();
        float width = narrow ? std::min(1.f, _RefAspectRation / mAspect + 0.012f) : 1; // on a tablet there is nothing to cut off
        Ref<Camera> camera = UICamera::Instance()->Camera();
        camera->_ViewportCorner = {(1 - width) / 2, 0};
        camera->_ViewportSize = {width, 1};
    }

    void Enabled() override {
        SetNarrow(false);
        UISystem::Instance()->EventShowScreen.Listen(this, [this] { SetNarrow(false); });
        UISystem::Instance()->EventHideScreen.Listen(this, [this](bool) { SetNarrow(true); });
    }
    void Started() override { SetNarrow(true); }
    void Frame() override {
        if (mAspect != UICamera::Instance()->AspectRatio()) // a phone was unfolded
            SetNarrow(mIsNarrow);
    }
    void Disabled() override {
        if (UICamera::Instance())
            SetNarrow(false); // the camera outlives this scene
        if (Ref<UISystem> system = UISystem::Instance()) {
            system->EventShowScreen.Forget(this);
            system->EventHideScreen.Forget(this);
        }
    }

    bool mIsNarrow = false;
    float mAspect = 0; // the aspect for which the camera has been fitted
};

// The wider the screen, the smaller the object.
class ScaleWithResolution : public Component {
    void Started() override { Owner()->SetScale(Owner()->Scale() * (1.77f / ScreenAspectRatio())); }
};

// Gives its object another scale for as long as the screen is narrow.
class TabletResolution : public Component {
public:
    Vec2 FIELD(m_TabletScale, {1, 1});
    float FIELD(m_TabletAspectRatio, 1.5f);

private:
    void Created() override {
        mDesignedScale = Owner()->Scale();
        Fit();
    }
    void Frame() override { Fit(); }

    void Fit() {
        bool isTablet = ScreenAspectRatio() < m_TabletAspectRatio;
        if (std::exchange(mIsTablet, isTablet) != isTablet)
            Owner()->SetScale(isTablet ? m_TabletScale : mDesignedScale);
    }

    Vec2 mDesignedScale;
    bool mIsTablet = false;
};

// Lets the sprite on its object grow with the screen's width.
class ScreenScaler : public Component {
public:
    float FIELD(m_TabletRatio, 1.67f);
    float FIELD(scaleOffset, 0.93f);
    float FIELD(tabletScaleOffset, 0.85f);

private:
    void Created() override {
        Vec2 size = Get<SpriteRenderer>()->WorldBounds().Size();
        float aspect = ScreenAspectRatio();
        if (aspect < m_TabletRatio)
            Owner()->SetScale(tabletScaleOffset);
        else if (size.x > 0)
            Owner()->SetScale(scaleOffset * aspect * size.y / size.x);
    }
};

// Enlarges the sprite on its object until it fills the screen. The camera shows 19.2 x 10.8 units of a view; on a screen of
// another shape, it shows more of them in one direction.
class ScreenFiller : public Component {
    void LateFrame() override {
        Vec2 size = Get<SpriteRenderer>()->DrawnSize();
        float aspect = ScreenAspectRatio(), width = std::max(19.2f, 10.8f * aspect);
        float scale = std::max({1.f, Ratio(width, size.x), Ratio(width / aspect, size.y)});
        if (Owner()->Scale() != Vec2{scale, scale})
            Owner()->SetScale(scale);
    }
};

COMPONENT(AspectRatioChecker)
COMPONENT(UIViewportScale)
COMPONENT(ScaleWithResolution)
COMPONENT(TabletResolution)
COMPONENT(ScreenScaler)
COMPONENT(ScreenFiller)

} // namespace Quarrow::Common
