/*
 * Keeps the health as a number and draws it as a part of the full bar through two functions, one
 * that reads the bar and one that sets it. The factories differ only in this pair. The full health
 * must not be 0, because both Show and Follow divide by it.
 */
#include "Games/Mechanics/HealthBar.h"

#include <algorithm>

namespace Games {

HealthBar::HealthBar(Ref<Referable> bar, float most, std::function<float()> drawn, std::function<void(float)> draw)
    : mBar(bar), mMost(most), mLeft(most), mDrawn(std::move(drawn)), mDraw(std::move(draw)) {}

HealthBar HealthBar::Filled(Ref<SpriteRenderer> bar, float most, float fullFill) {
    // With a fullFill of 0.8, half the health is drawn as a fill of 0.4, and read back as 0.5.
    return {bar, most, [=] { return bar->_FillAmount / fullFill; }, [=](float part) { bar->_FillAmount = part * fullFill; }};
}

HealthBar HealthBar::Sized(Ref<SpriteRenderer> bar, float most, float fullWidth) {
    return {bar, most, [=] { return bar->DrawnSize().x / fullWidth; },
            [=](float part) { bar->_Size = {part * fullWidth, bar->DrawnSize().y}; }};
}

HealthBar HealthBar::Scaled(Ref<Object> bar, float most) {
    return {bar, most, [=] { return bar->Scale().x; }, [=](float part) { bar->SetScale({part, bar->Scale().y}); }};
}

// Five losses of 0.2 leave a tiny rest, which counts as nothing.
void HealthBar::Set(float health) { mLeft = health <= 0.001f * mMost ? 0 : std::min(health, mMost); }

void HealthBar::Refill() {
    mLeft = mMost;
    Show();
}

// The target is fixed at the call, so change the health first.
Tween HealthBar::Follow(float seconds, TweenOptions options) const {
    return PropertyTo(mBar, mDrawn, mDraw, mLeft / mMost, seconds, std::move(options));
}

} // namespace Games
