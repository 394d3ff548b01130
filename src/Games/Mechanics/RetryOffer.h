#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// The offer to try again after a defeat.
class RetryOffer {
public:
    RetryOffer() = default; // for a member that SetUp sets

    // The screen is shown, and the collider of the tap area enabled, only while the offer stands. Both may be null.
    explicit RetryOffer(Ref<Object> screen, Ref<Collider> tapArea = {}) : mScreen(screen), mTapArea(tapArea) {}

    void Make() { Switch(true); }
    void Withdraw() { Switch(false); } // in LayOut, and at a skip
    bool Accept() {                    // for the tap. False if there is no offer, as at a second tap
        bool stood = mStands;
        Withdraw();
        return stood;
    }
    bool Stands() const { return mStands; }

private:
    void Switch(bool stands) {
        mStands = stands;
        SetShown(mScreen, stands);
        SetTouchable(mTapArea, stands);
    }

    Ref<Object> mScreen;
    Ref<Collider> mTapArea;
    bool mStands = false;
};

} // namespace Games
