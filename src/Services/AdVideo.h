#pragma once
#include "Engine/Text/Label.h"

namespace Services {

// The video of the ads' stand-in: a panel that counts down to the gift, without words, since this layer knows no languages.
// It can be closed at any time, but the reward is only earned at its end. From then on the back key closes it too.
class AdVideo : public Engine::Component {
public:
    int FIELD(_Length, 5); // real seconds
    Engine::Ref<Engine::Label> FIELD(_Countdown);

    void Begin(std::function<void()> watched, std::function<void()> closed);
    void Close();

private:
    Engine::Routine Play(std::function<void()> watched);

    std::function<void()> mClosed;
};

} // namespace Services
