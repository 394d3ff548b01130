/*
 * Stands in for a real mini-game in tests: fields set in the scene choose how it completes and
 * whether it has a hint, and the calls it receives are gathered in mCalls in the order they come.
 */
#pragma once
#include "Chapter/Views/IMiniGame.h"

namespace Trial {
using namespace Quarrow;

// A mini-game that notes what the host does with it. A tap on its switch solves it.
class SwitchGame : public Component, public IMiniGame, public PointerUpHandler, public EndDragHandler, public DragHandler {
public:
    std::string FIELD(_Id);
    bool FIELD(_CompletesAtOnce, false); // whether it posts key_MiniGame_Completed
    bool FIELD(_CompletesInShow, false);
    std::string FIELD(hintJsonFile);
    bool FIELD(_HasHint, true);
    std::string FIELD(mCalls);
    float FIELD(mScaleInShow);

    std::string pId() const override { return _Id; }
    void Show() override;
    void Initialize() override { Note("Initialize"); }
    void ResetGame() override { Note("Reset"); }
    void Skip() override;
    void Completed() override;
    void OnBack() override { Note("Back"); }
    void OnPuzzleHint() override;
    bool HasPuzzleHint() const override { return _HasHint; }

private:
    void Enabled() override;
    void Started() override { Note("started"); }
    void OnOpened(const std::string&) { Note("opened"); }
    void OnPointerUp(PointerEvent& event) override { Note(event.forced ? "forced-up" : "up"); }
    // Moves during a drag leave no trace in mCalls, only its end does.
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent& event) override { Note(event.forced ? "forced-end" : "end"); }
    // Puts one space between calls and none before the first, so Initialize and then Show give
    // "Initialize Show".
    void Note(const std::string& call) { mCalls += (mCalls.empty() ? "" : " ") + call; }
};

} // namespace Trial
