/*
 * Pairs up things as they are pressed and released, and lights the lamp of each trait that gets a
 * matching pair. Press makes a thing glow and queues it; the release that finds two in the queue
 * empties it and judges them. LayOut raises onReset, through which each thing puts back its own
 * glow.
 */
#include "DenverTraits.h"

namespace ShapeMatchPuzzle {

COMPONENT(SmallTrait)
COMPONENT(ShapeMatchHandler)

static constexpr auto cLamps = static_cast<size_t>(MainTrait::None);

void SmallTrait::Created() {
    if (buzzer)
        mDefaultSprite = buzzer->_Sprite;
    Game()->onReset.Listen(this, &SmallTrait::ResetGlow);
}

void SmallTrait::Show(Ref<Sprite> glow, bool isGlowing) {
    mIsGlowing = isGlowing;
    SetPicture(buzzer, glow);
}

void SmallTrait::OnPointerDown(PointerEvent&) { Game()->Press(this); }
void SmallTrait::OnPointerUp(PointerEvent& event) { Game()->Release(event.forced); }

bool ShapeMatchHandler::SetUp() {
    if (mainTraits.size() < cLamps)
        return WrongData("mainTraits needs a lamp for each trait");
    // With fewer than two things, no pair could light the lamp, and the puzzle could not be solved
    // by play.
    for (size_t lamp = 0; lamp < cLamps; lamp++)
        if (std::ranges::count(Owner()->GetAllBelow<SmallTrait>(), static_cast<MainTrait>(lamp), &SmallTrait::mainTrait) < 2)
            return WrongData("lamp {} of mainTraits needs two things that belong to it", lamp);
    return true;
}

void ShapeMatchHandler::ShowReset() {
    for (const Ref<SpriteRenderer>& lamp : mainTraits)
        lamp->_Sprite = blueNormal;
}

void ShapeMatchHandler::LayOut() {
    onReset.Raise();
    mSelectedTraits.clear();
    mFound.clear();
}

void ShapeMatchHandler::ShowSolved() {
    onReset.Raise(); // one that belongs to no lamp may be chosen
    for (const Ref<SmallTrait>& trait : allSmallTraits)
        if (trait->mainTrait != MainTrait::None)
            trait->SetGlow(greenGlow);
    for (const Ref<SpriteRenderer>& lamp : mainTraits)
        lamp->_Sprite = blueGlow;
}

void ShapeMatchHandler::Press(Ref<SmallTrait> trait) {
    // A glowing thing is refused, so one tapped twice can't pair with itself, and a green one
    // can't be used again before a reset.
    if (!TakesInput() || trait->IsGlowing())
        return;
    PlaySound(wrongFeedbackSound);
    trait->SetGlow(redGlow);
    mSelectedTraits.push_back(trait);
}

void ShapeMatchHandler::Release(bool forced) {
    // After the first of a pair there is nothing to judge yet: it stays red and waits for the
    // second.
    if (mSelectedTraits.size() < 2)
        return;
    Ref<SmallTrait> first = mSelectedTraits[0], second = mSelectedTraits[1];
    if (forced) { // the press was cut short, and doesn't count
        second->ResetGlow();
        mSelectedTraits.pop_back();
        return;
    }
    mSelectedTraits.clear();
    CheckPair(first, second);
}

void ShapeMatchHandler::CheckPair(Ref<SmallTrait> first, Ref<SmallTrait> second) {
    PlaySound(correctFeedbackSound);
    // Two things of None are equal by value, so None needs its own test; otherwise LightLamp would
    // get 4 as an index, one past the last trait's lamp.
    if (first->mainTrait == MainTrait::None || first->mainTrait != second->mainTrait) {
        for (const Ref<SmallTrait>& trait : {first, second}) {
            trait->ResetGlow(); // at once: without the shake, a quick finger would see nothing of the mistake
            Play(ShakePosition(trait->Owner(), {0.2f, 0}, 0.6f, {.aSecond = 12, .randomness = 0}));
        }
        return;
    }
    first->SetGlow(greenGlow);
    second->SetGlow(greenGlow);
    LightLamp(first->mainTrait);
}

void ShapeMatchHandler::LightLamp(MainTrait trait) {
    mainTraits.at(static_cast<size_t>(trait))->_Sprite = blueGlow;
    mFound.insert(trait);
    // The set counts a trait once: a second pair of Pirate lights the same lamp again and brings
    // the end no closer.
    if (mFound.size() == cLamps)
        Completed();
}

} // namespace ShapeMatchPuzzle
