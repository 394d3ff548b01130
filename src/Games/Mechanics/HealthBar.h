#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// A fighter's health, and the bar that shows it. The puzzle chooses the units, for example hits or points: "most" is the full
// health. Set and Lose change the health at once. The bar changes when Show or Follow is called, because the player should see it
// when the blow lands.
class HealthBar {
public:
    HealthBar() = default; // for a member that SetUp sets
    static HealthBar Filled(Ref<SpriteRenderer> bar, float most = 1, float fullFill = 1);
    static HealthBar Sized(Ref<SpriteRenderer> bar, float most, float fullWidth); // its drawn width
    static HealthBar Scaled(Ref<Object> bar, float most = 1);                     // its scale in x

    float Left() const { return mLeft; }
    bool IsEmpty() const { return mLeft == 0; }
    void Set(float health);
    void Lose(float amount = 1) { Set(mLeft - amount); }

    void Refill(); // also shows the full bar
    void Show() const {
        if (mBar)
            mDraw(mLeft / mMost);
    }
    Tween Follow(float seconds, TweenOptions options = {}) const; // for Play: the bar moves to the present health

private:
    HealthBar(Ref<Referable> bar, float most, std::function<float()> drawn, std::function<void(float)> draw);

    Ref<Referable> mBar;
    float mMost = 1, mLeft = 1;
    std::function<float()> mDrawn; // returns what is drawn now, as a part of the full bar
    std::function<void(float)> mDraw;
};

} // namespace Games
