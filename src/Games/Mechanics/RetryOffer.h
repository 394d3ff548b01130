#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// The offer to try a lost game again. It can be taken once, and only while it stands.
class RetryOffer {
public:
    RetryOffer() = default; // for a member that SetUp replaces

    // The screen is shown, and the tap area enabled, only while the offer stands. Either may be missing.
    explicit RetryOffer(Ref<Object> screen, Ref<Collider> tapArea = {}) : mScreen(screen), mTapArea(tapArea) {}

    void Make() { Switch(true); }
    void Withdraw() { Switch(false); } // in LayOut, and at a skip
    bool Accept() {                    // for the tap: withdraws it, and tells whether it stood
        bool stood = mStands;
        Withdraw();
        return stood;
    }
    bool Stands() const { return mStands; }

private:
    void Switch(bool stands) {
        mStands = stands;
        SetShown(mScreen, stands);
        if (mTapArea)
            mTapArea->SetEnabled(stands);
    }

    Ref<Object> mScreen;
    Ref<Collider> mTapArea;
    bool mStands = false;
};

} // namespace Games
