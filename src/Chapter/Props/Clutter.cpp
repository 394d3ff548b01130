// Things that the player drags aside in a close-up, to find what lies beneath.
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Audio/SceneAudio.h"
#include "Chapter/Props/Props.h"

namespace Quarrow::Common {

class ClutterItem : public Component, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    Ref<SpriteRenderer> REQUIRED(spriteRenderer);
    Ref<SoundClip> FIELD(itemDragSound);

protected:
    void Grip(const PointerEvent& event) { mOffset = Owner()->Position() - event.world; }
    Vec2 Target(const PointerEvent& event) const { return event.world + mOffset; }

private:
    Vec2 mOffset;
};

// Stays within an ellipse in the middle of its container.
class ContainedItem : public ClutterItem {
public:
    Ref<Object> REQUIRED(centerPoint);

protected:
    // Measured on the container, which grows with its close-up. False when the finger has left the ellipse.
    bool Follow(const PointerEvent& event, const Object& container, Vec2 size) {
        Vec2 way = container.ToLocal(Target(event)) - centerPoint->PositionIn(&container);
        Vec2 part{Ratio(way.x, size.x / 2), Ratio(way.y, size.y / 2)};
        if (part.Dot(part) > 0.5f)
            return false;
        Owner()->SetPosition(Target(event));
        if (!mDragSound.IsRunning())
            mDragSound = Start(PlayDragSound());
        return true;
    }

private:
    Routine PlayDragSound() {
        if (SceneAudio::Instance())
            SceneAudio::Instance()->PlaySound(itemDragSound, 1);
        co_await Seconds(0.5);
    }

    RoutineTicket mDragSound;
};

// What was let go last lies on top.
class WoodenCratePopup : public ContainedItem {
public:
    Ref<BoxCollider> REQUIRED(Box);

    void SetPause() { Crate().isPaused = true; } // pauses all items
    void SetResume() { Crate().isPaused = false; }

private:
    struct Shared {
        int Sortorder = 20;
        bool isPaused = false;
        // A chapter that is played again mustn't find its crate paused.
        Shared() {
            World::Current().On(Phase::SceneChange, [this] { isPaused = false; });
        }
    };
    static Shared& Crate() { return World::Current().Part<Shared>(); }

    void OnPointerDown(PointerEvent& event) override {
        Grip(event);
        if (!Crate().isPaused)
            spriteRenderer->_Order = Crate().Sortorder;
    }
    void OnDrag(PointerEvent& event) override {
        if (!Crate().isPaused && Follow(event, *Box->Owner(), Box->Size()))
            spriteRenderer->_Order = Crate().Sortorder;
    }
    void OnPointerUp(PointerEvent&) override {
        if (!Crate().isPaused)
            spriteRenderer->_Order = Crate().Sortorder++;
    }
};
COMPONENT(WoodenCratePopup, SetPause, SetResume)

// In a bin or a drawer. It is lifted only while it is held, and the story hears when paper is moved.
class GarbagePopupItem : public ContainedItem {
public:
    Ref<CapsuleCollider> FIELD(dustbin);
    Ref<BoxCollider> FIELD(Drawer); // takes the place of the bin

private:
    static constexpr int cLifted = 10;

    void Created() override { mInitialOrder = spriteRenderer->_Order; }
    void OnPointerDown(PointerEvent& event) override {
        CloseHint();
        Grip(event);
        if (std::ranges::any_of(CollidersAt(event.world), [](const auto& hit) { return hit->Owner()->Tag() == "Player"; }))
            spriteRenderer->_Order = cLifted;
    }
    void OnDrag(PointerEvent& event) override {
        if (!(Drawer ? Follow(event, *Drawer->Owner(), Drawer->Size()) : Follow(event, *dustbin->Owner(), dustbin->Size())))
            return;
        spriteRenderer->_Order = cLifted;
        if (Owner()->Name().starts_with("paper"))
            Flow::Flowchart::BroadcastStoryMessage("tanzania_whether_waste_paper_moved");
    }
    void OnPointerUp(PointerEvent&) override { spriteRenderer->_Order = mInitialOrder; }

    int mInitialOrder = 0;
};
COMPONENT(GarbagePopupItem)

// Stays between four markers, which are its neighbours. It rustles once a press.
class Laundry_Popup_Item : public ClutterItem {
public:
    Ref<Object> REQUIRED(left);
    Ref<Object> REQUIRED(right);
    Ref<Object> REQUIRED(up);
    Ref<Object> REQUIRED(down);

private:
    void OnPointerDown(PointerEvent& event) override {
        CloseHint();
        Grip(event);
        spriteRenderer->_Order = 20;
        Owner()->SetSiblingIndex(Owner()->Parent()->ChildCount() - 1); // above the clothes that were moved before
        mPickedUpDistance = Owner()->LocalPosition().Length();
    }
    void OnDrag(PointerEvent& event) override {
        Vec2 place = Owner()->Parent()->ToLocal(Target(event));
        place = {std::max(left->LocalPosition().x, std::min(place.x, right->LocalPosition().x)),
                 std::max(down->LocalPosition().y, std::min(place.y, up->LocalPosition().y))};
        Owner()->SetLocalPosition(place);
        if (itemDragSound && mDragSoundId == -1 && std::abs(place.Length() - mPickedUpDistance) >= 0.2f)
            mDragSoundId = VelloSoundManager::PlaySound(itemDragSound);
    }
    void OnPointerUp(PointerEvent&) override { mDragSoundId = -1; }

    float mPickedUpDistance = 0; // how far from the pile's middle it was picked up
    int mDragSoundId = -1;
};
COMPONENT(Laundry_Popup_Item)

} // namespace Quarrow::Common
