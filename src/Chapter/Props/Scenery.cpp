// Props that are only looked at. Drops and gears move by the frame, not by the second.
#include "App/Base/Namespaces.h"
#include "Flow/Block.h"

using namespace Quarrow;

namespace Quarrow::Common {

// One of the drops falls, splashes, and then another.
class DropAnimation : public Component {
public:
    std::vector<Ref<Object>> FIELD(drops);
    float FIELD(initY, 2.8f);
    float FIELD(endY, 1.58f);
    float FIELD(timeoffset); // a drop waits 1 / timeoffset seconds
    float FIELD(dropspeed);  // units a frame
    Ref<Object> FIELD(splash);
    Ref<Flow::Block> FIELD(splashAnim);

private:
    void Enabled() override { PickDrop(); }
    void Disabled() override { SetShown(mDrop, false); }

    void PickDrop() {
        mWaited = 0;
        std::erase(drops, nullptr);
        if (drops.empty())
            return LogWarning("{} has no drops", Who());
        mDrop = drops[static_cast<size_t>(Random::ForLooks(0, static_cast<float>(drops.size()))) % drops.size()];
    }

    void Frame() override {
        mWaited += World::Current().FrameTime() * timeoffset;
        if (!mDrop || mWaited < 1)
            return;
        mDrop->SetActive(true);
        Vec2 place = mDrop->LocalPosition();
        place.y = MoveTowards(place.y, endY, dropspeed);
        mDrop->SetLocalPosition(place);
        if (place.y == endY)
            Splash();
    }

    void Splash() {
        if (splash) {
            splash->SetPosition(mDrop->Position());
            splash->SetActive(true);
        }
        RunBlock(splashAnim);
        mDrop->SetActive(false);
        mDrop->SetLocalPosition({mDrop->LocalPosition().x, initY});
        PickDrop();
    }

    Ref<Object> mDrop;
    float mWaited = 0;
};
COMPONENT(DropAnimation)

class RotateGear : public Component {
public:
    int FIELD(rotType);    // 1: against the clock; -1: with it
    float FIELD(rotspeed); // degrees a frame

private:
    void Frame() override { Owner()->SetLocalAngle(Owner()->LocalAngle() + rotspeed * static_cast<float>(rotType)); }
};
COMPONENT(RotateGear)

} // namespace Quarrow::Common

// A piece of a line that the story bends, straightens and colours.
class Line : public Component {
public:
    Ref<Sprite> FIELD(bend);
    Ref<Sprite> FIELD(straight);

    void SetColor(Color color) { Get<SpriteRenderer>()->_Color = color; }
    void Bend() { Show(bend); }
    void Staright() { Show(straight); }

private:
    void Show(Ref<Sprite> sprite) {
        if (sprite)
            Get<SpriteRenderer>()->_Sprite = sprite;
        else
            LogWarning("{} lacks a picture", Who());
    }
};
COMPONENT(Line, SetColor, Bend, Staright)
