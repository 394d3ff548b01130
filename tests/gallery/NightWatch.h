#pragma once
#include "Exhibit.h"

namespace Gallery {

// A small game: bring all exhibits home before the night is over, and keep them out of the watchman's light.
class NightWatch : public Component {
public:
    std::vector<Ref<Object>> FIELD(_Rounds); // one is shown after the other, with the exhibits in it
    float FIELD(_Seconds, 40);               // that a round may take
    Ref<Object> FIELD(_Lantern);             // swings from side to side
    float FIELD(_Swing, 28);                 // degrees to each side
    Ref<SpriteRenderer> FIELD(_Clock);       // runs empty
    Ref<Object> FIELD(_PausePanel);          // covers the board
    Ref<Label> FIELD(_Message);

    void Begin() { BeginRound(0); }
    void Reset() { BeginRound(mRound); }
    void Pause();
    void Continue();

private:
    void Started() override;
    void BeginRound(int round);
    void OnCameHome();
    void Say(const std::string& text);

    int mRound = 0;
};

} // namespace Gallery
