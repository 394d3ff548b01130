/*
 * Carries an item from the bar to the shaker and keeps account of what is in it. A drag runs
 * through Grip and LetGo; over the shaker an ingredient goes on to ShowPouringAnimation, which
 * adds its amounts and plays a pour or a fall, while the lid starts MixAndServe. The mixer holds
 * the counts that make up the recipe apart from the colour and height that the player sees.
 * ShakeAndPour leaves the shaker hidden, so ResetMixer has to follow it.
 */
#include "DjiboutiBar.h"

namespace com::quarrow::ozc::djiboutibarminigamepuzzle {

COMPONENT(BarItems, ResetDragElement, ResetPouringAnimatingEntities)
COMPONENT(Mixer, OnMixerShakingAnimationComplete, ResetMixer)

using enum BarEntityColorPriority;

// Transparent, so that it can fade in.
static void Prepare(Ref<SpriteRenderer> picture, bool shown, Color color = {}) {
    SetShown(picture, shown);
    SetColor(picture, color.WithAlpha(0));
}

// ---- An item ----

bool BarItems::CheckIfValidItemPickedPlaced() const { return std::set{Rum, Beer, Lime, Vodka}.contains(_BarEntity); }
// Coffee and milk are heard when they pour, but not when picked up or put back.
bool BarItems::CheckIfItemIsPourable() const {
    return CheckIfValidItemPickedPlaced() || _BarEntity == Coffee || _BarEntity == Milk;
}
bool BarItems::IsLid() const { return Game()->_Mixer->_MixerTop == Owner(); }

Ref<SoundClip> BarItems::DroppingSound() const {
    switch (_BarEntity) {
    case Berry: return Game()->_DroppingBerriesSound;
    case Leaves: return Game()->_DroppingBasilLeavesSound;
    case Ice: return Game()->_DroppingIceCubesSound;
    case Salt: return Game()->_DroppingSaltSound;
    default: return nullptr;
    }
}

// The piece is carried by its middle, wherever the item was pressed.
void BarItems::OnBeginDrag(PointerEvent& event) {
    if (Game()->TakesMoves())
        _Piece->SetPosition(event.pressedWorld);
    Draggable::OnBeginDrag(event);
}

bool BarItems::Grip() {
    // The lid cannot be taken while the shaker is empty, so a drag does not serve an empty drink.
    if (!Game()->TakesMoves() || (IsLid() && Game()->_Mixer->CheckIfMixerIsEmpty()))
        return false;
    Picture()->SetEnabled(canShowParentWhileDragging);
    Area()->SetEnabled(false);
    _Piece->SetActive(true);
    mIsItemPicked = true;
    if (CheckIfValidItemPickedPlaced())
        Puzzle::PlaySound(Game()->_ObjectPickingSound);
    return true;
}

void BarItems::LetGo(bool forced) {
    // The touch is tested before HidePiece moves the piece back and switches it off.
    if (forced || !Game()->TakesMoves() || Touching<Mixer>(*_Piece->GetBelow<Collider>(true)).empty())
        return ResetDragElement();
    HidePiece();
    if (IsLid()) {
        ResetDragElement();
        Game()->Schedule(Game()->MixAndServe());
    } else if (Game()->_Mixer->IsFull()) {
        ResetDragElement();
        if (!Game()->_FeedbackText.empty())
            Puzzle::TellStory("bar_minigame_tap_feedback_3");
    } else {
        // The collider that Grip switched off stays off until the pour ends in ResetDragElement,
        // so the item cannot be taken meanwhile.
        Schedule(ShowPouringAnimation());
    }
}

void BarItems::HidePiece() {
    PutOn(Vec2());
    _Piece->SetActive(false);
}

void BarItems::ResetDragElement() {
    HidePiece();
    Picture()->SetEnabled(true);
    Area()->SetEnabled(true);
    // The flag is cleared as it is read, so a reset that runs over the items sounds for one that
    // was picked up and not for the rest.
    if (std::exchange(mIsItemPicked, false) && CheckIfValidItemPickedPlaced())
        Puzzle::PlaySound(Game()->_ObjectPlacingSound);
}

void BarItems::ResetPouringAnimatingEntities() {
    for (const Ref<SpriteRenderer>& picture : {itemPouringSpR, itemPouringSpRForSalt, Game()->_PouringSpR})
        Prepare(picture, false);
    ResetDragElement();
}

Routine BarItems::ShowPouringAnimation() {
    Puzzle::Lock busy = Game()->Busy();
    Ref<Mixer> mixer = Game()->_Mixer;
    // The amounts count from here, before the picture plays; height and colour follow at the end.
    mixer->AddingItems(_BlueBerry, _BasilLeaves, _Salt, _IceCubes, _Rum, _Beer, _LimeJuice, _Coffee, _Vodka, _Milk);
    mixer->_WaitForAnimation = true;
    Prepare(itemPouringSpR, true);
    if (itemPouringSpR)
        co_await (_ShowPouringSpR ? Pour() : Fall());
    ResetPouringAnimatingEntities();
    mixer->SetMixerFilledState(itemColor, _BarEntity);
    mixer->_WaitForAnimation = false;
}

Routine BarItems::Pour() {
    Ref<SpriteRenderer> stream = Game()->_PouringSpR;
    Prepare(stream, true, itemColor);
    // The upper bound is exclusive: 0 or 1.
    if (CheckIfItemIsPourable())
        Puzzle::PlaySound(EntryOf(Game()->_PouringDrinkSounds, Random::Int(0, 2)));
    co_await Play(Sequence()
                      .Append(FadeTo(itemPouringSpR, 1, 1.25f))
                      .Join(FadeTo(stream, 1, 1.15f))
                      .Interval(0.5f)
                      .Append(FadeTo(stream, 0, 0.5f))
                      .Join(FadeTo(itemPouringSpR, 0, 0.75f)));
}

Routine BarItems::Fall() {
    Ref<Object> falling = itemPouringSpR->Owner();
    if (Game()->_ItemStartPointTransform)
        falling->SetLocalPosition(Game()->_ItemStartPointTransform->LocalPosition());
    // An earlier fall has shrunk it to 0.
    falling->SetScale(1);
    Prepare(itemPouringSpRForSalt, true);
    // Runs beside the fall and ends at 1.95 seconds, just before the 2 seconds of fading in and
    // moving are over.
    if (itemPouringSpRForSalt)
        Play(Sequence().Append(FadeTo(itemPouringSpRForSalt, 1, 1.25f)).Insert(1.7f, FadeTo(itemPouringSpRForSalt, 0, 0.25f)));
    co_await Play(FadeTo(itemPouringSpR, 1, 1));
    // Shrinks during the move, which takes the same second and is the one awaited.
    Play(ScaleTo(falling, 0, 1));
    Ref<Object> end = Game()->_ItemDropPointTransform;
    // Without an end point it moves to where it is, which keeps the second's wait.
    co_await Play(LocalMoveTo(falling, end ? end->LocalPosition() : falling->LocalPosition(), 1));
    Puzzle::PlaySound(DroppingSound());
}

// ---- The shaker ----

void Mixer::Empty() {
    mCounts = {};
    mPortions = 0;
    mStrongestKind = None;
    _WaitForAnimation = false;
}

void Mixer::ResetMixer() {
    Empty();
    Owner()->SetActive(true);
    ShowShaking(false);
    SetShown(mixerIndicatorsParent, true);
    if (mixerIndicatorsParent)
        mixerIndicatorsParent->SetLocalPosition(mDeafultMixerIndicatorParentPos);
    ShowAll(mixerIndicators, false);
    for (const Ref<SpriteRenderer>& picture : {itemPouringSpR, mixerStateSpR, Game()->_DrinkPouringSpR})
        Prepare(picture, false);
    Game()->_BarLady->ResetServedDrink();
}

void Mixer::OnPointerClick(PointerEvent&) {
    if (Game()->TakesMoves() && CheckIfMixerIsEmpty())
        Puzzle::TellStory("bar_minigame_tap_feedback_2");
}

void Mixer::AddingItems(int berries, int basil, int salt, int ice, int rum, int beer, int lime, int coffee, int vodka, int milk) {
    // The order has to match cCodes in GetMixerDetails.
    std::array amounts = {berries, basil, salt, ice, rum, beer, lime, coffee, vodka, milk};
    std::ranges::transform(mCounts, amounts, mCounts.begin(), std::plus());
}

// Zero counts are written too, and the order of adding does not matter: two rum and one lime give
// 0BB0BL0S0I2R0BE1L0C0V0M, and an order has to be spelt just so.
std::string Mixer::GetMixerDetails() const {
    static constexpr const char* cCodes[] = {"BB", "BL", "S", "I", "R", "BE", "L", "C", "V", "M"};
    std::string details;
    for (size_t i = 0; i < mCounts.size(); i++)
        details += std::to_string(mCounts[i]) + cCodes[i];
    return details;
}

void Mixer::SetMixerFilledState(Color color, BarEntityColorPriority kind) {
    // The portion counts even when it changes no picture. The third has height 2: indicator 2
    // alone is shown, at order 3.
    int height = mPortions++;
    if (kind == None || height >= std::ssize(mixerIndicators))
        return;
    for (int i = 0; i <= height; i++)
        SetShown(mixerIndicators[i], i == height);
    mFillColor = GetColorAccordingToPriority(color, kind);
    if (!mixerIndicators[height])
        return;
    mixerIndicators[height]->_Color = mFillColor;
    mixerIndicators[height]->_Order = 1 + height;
}

// A smaller enum value is stronger. The first kind or a stronger one sets the colour; a weaker or
// equal one leaves it, except that milk darkens it by 0.2 a part, so 0.9 becomes 0.7 and 0.1 stops
// at 0.
Color Mixer::GetColorAccordingToPriority(Color incoming, BarEntityColorPriority kind) {
    if (mStrongestKind == None || kind < mStrongestKind) {
        mStrongestKind = kind;
        return incoming;
    }
    auto darker = [](float part) { return std::max(part - 0.2f, 0.0f); };
    Color fill = mFillColor;
    return kind == Milk ? Color{darker(fill.r), darker(fill.g), darker(fill.b), 1} : fill;
}

void Mixer::ShowShaking(bool shakes) {
    mIsShaking = shakes;
    SetShown(_Shadow, !shakes);
    // The lid that can be dragged is swapped for _LocalMixerTop during the shaking.
    _MixerTop->SetActive(!shakes);
    SetShown(_LocalMixerTop, shakes);
    Area()->SetEnabled(!shakes);
    mixerAnimator->Rewind(); // a reset may have stopped it in the middle
    mixerAnimator->SetEnabled(shakes);
    mixerAnimator->SetBool("isMixerShaking", shakes);
}

Routine Mixer::ShakeAndPour(Color color) {
    Puzzle::PlaySound(Game()->_ShakerBottleShaking);
    ShowShaking(true);
    co_await Until([this] { return !mIsShaking; });
    SetShown(mixerIndicatorsParent, false);
    Owner()->SetActive(false);
    co_await ShowDrinkPouringAnimation(color);
}

Routine Mixer::ShowDrinkPouringAnimation(Color color) {
    Ref<SpriteRenderer> stream = Game()->_DrinkPouringSpR, drink = Game()->_BarLady->_DefaultServedDrinkSpR;
    // Cleared by the ResetMixer that follows in MixAndServe.
    _WaitForAnimation = true;
    Prepare(stream, _ShowPouringSpR, color);
    Prepare(drink, true, color);
    Prepare(mixerStateSpR, true, color);
    Prepare(itemPouringSpR, true);
    Puzzle::PlaySound(Game()->_PouringMixedDrinkSound);
    // The drink fades in with the stream but has no fade-out below: it stays in the glass until
    // ResetMixer.
    for (const Ref<SpriteRenderer>& picture : {stream, drink, mixerStateSpR})
        Play(FadeTo(picture, 1, 1));
    co_await Play(FadeTo(itemPouringSpR, 1, 1));
    Play(FadeTo(stream, 0, 0.5f));
    Play(FadeTo(mixerStateSpR, 0, 0.5f));
    co_await Play(FadeTo(itemPouringSpR, 0, 0.5f));
}

} // namespace com::quarrow::ozc::djiboutibarminigamepuzzle
