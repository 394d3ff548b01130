#include "Chapter/HUD/GameHUD.h"
#include "Harness/Play.h"
#include "Tutorials/TutorialHandler.h"

namespace Tutorials {

static Ref<Object> Target() { return TutorialHandler::Instance() ? TutorialHandler::Instance()->Target() : nullptr; }

// The point at the tip of the hand's finger, which may differ from the place of the target.
static Vec2 Tip() { return Camera::UI()->WorldToScreen(TutorialHandler::Instance()->tutorialPointerRoot->Position()); }

static void CheckBubble() {
    Ref<UIRect> bubble = TutorialHandler::Instance()->tutorialMessageHandler->rectRef;
    if (!bubble->IsActive())
        return;
    const Vec2 place = bubble->Owner()->LocalPosition();
    const Box own = bubble->LocalBox(), screen = Camera::UI()->SeenWorld();
    // At its full size: a clip may still let it pop up.
    const Box bounds = bubble->Owner()->Parent()->ToWorld().BoxAround({place + own.min, place + own.max});
    if (!screen.Contains(bounds.min) || !screen.Contains(bounds.max))
        FailPlay("the bubble reaches over the screen's edge");
    if (bounds.Widened(0.03f * screen.Size().x).Contains(Camera::UI()->ScreenToWorld(Tip())))
        FailPlay("the bubble covers " + Target()->Name());
    Ref<UIRect> hand = TutorialHandler::Instance()->tutorialPointerRoot->Get<UIRect>();
    if (hand && Target()->GetAbove<Button>() && Target()->GetAbove<GameHUD>() &&
        !bounds.Widened(0.2f * screen.Size().y).Touches(hand->WorldBounds()))
        FailPlay("the bubble stands far from " + Target()->Name());
    auto onCanvas = [](Vec2 world) { return Camera::UI()->ScreenToWorld(Camera::Main()->WorldToScreen(world)); };
    for (const TutorialHandler::PointerLocation& location : TutorialHandler::Instance()->_PointerLocations)
        if (location.marker == Target() && location.sheet)
            if (Box sheet = location.sheet->WorldBounds();
                bounds.Widened(-0.01f).Touches({onCanvas(sheet.min), onCanvas(sheet.max)}))
                FailPlay("the bubble covers " + location.sheet->Owner()->Name());
}

// Whether a tap at the hand would hit this object.
PLAY_CONDITION("hand", "away | on OBJECT") {
    Ref<Object> hit = Target() ? Pointer::Current().Under(Tip()) : nullptr;
    found = !Target() ? "away" : hit ? "on " + hit->Path() : "on nothing";
    if (words.size() == 1)
        return !Target();
    Ref<Object> wanted = Play::TryFind(words.at(1));
    return hit && wanted && hit->IsBelow(wanted);
}

// Waits until the hand points at this object, checks that the bubble is beside it, and taps there.
PLAY_STEP("follow", "OBJECT") {
    play.RunStep("until hand on \"" + words.at(0) + "\" within 25");
    CheckBubble();
    play.Tap(fmt::format("{},{}px", Tip().x, Tip().y));
    play.Frame();
}

} // namespace Tutorials
