/*
 * Runs the rounds in order against a clock. The first round, a retry and the next one all start
 * through BeginRound. An empty clock repeats the round; the last piece coming home leads on after
 * a pause, or ends the game.
 */
#include "NightWatch.h"

#include <algorithm>

namespace Gallery {

COMPONENT(NightWatch, Begin, Reset, Pause, Continue)

void NightWatch::Started() {
    for (const Ref<Object>& round : _Rounds)
        for (const Ref<Exhibit>& exhibit : round->GetAllBelow<Exhibit>(true))
            exhibit->_CameHome.Listen(this, &NightWatch::OnCameHome);
    Begin();
}

void NightWatch::BeginRound(int round) {
    mRound = round;
    Tweens().Kill();
    // Drops a next round still waiting from OnCameHome, which would otherwise cut into a restarted
    // one.
    ScheduledWork().Stop();
    Continue();
    for (int i = 0; i < static_cast<int>(_Rounds.size()); i++)
        _Rounds[i]->SetActive(i == round);
    for (const Ref<Exhibit>& exhibit : _Rounds[round]->GetAllBelow<Exhibit>())
        exhibit->Reset();

    _Lantern->SetLocalAngle(-_Swing);
    Play(LocalTurnTo(_Lantern, _Swing, 3, {.ease = Ease::InOutSine, .loops = -1, .loop = Loop::BackAndForth}));
    _Clock->_FillAmount = 1;
    Play(FillTo(_Clock, 0, _Seconds, {.ease = Ease::Linear, .complete = [this] {
                                          Reset();
                                          // Has to follow Reset, because BeginRound writes its own
                                          // message and would replace this one.
                                          Say("Dawn! Once more.");
                                      }}));
    Say("Bring every piece to its pedestal. Mind the light!");
}

void NightWatch::OnCameHome() {
    if (!std::ranges::all_of(_Rounds[mRound]->GetAllBelow<Exhibit>(), &Exhibit::IsHome))
        return;
    // Stops the clock along with the lantern, so dawn can't restart a finished round.
    Tweens().Kill();
    bool isLast = mRound + 1 == static_cast<int>(_Rounds.size());
    Say(isLast ? "All is in its place. Good night!" : "Well done. One more room.");
    if (!isLast)
        After(2, [this] { BeginRound(mRound + 1); });
}

void NightWatch::Pause() {
    _PausePanel->SetActive(true);
    HoldGroup(true);
}

void NightWatch::Continue() {
    _PausePanel->SetActive(false);
    HoldGroup(false);
}

void NightWatch::Say(const std::string& text) { _Message->_Text = text; }

} // namespace Gallery
