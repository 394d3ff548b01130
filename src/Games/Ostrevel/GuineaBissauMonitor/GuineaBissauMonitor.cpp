/*
 * Steps lock screen buttons through four symbols and judges them by the picture shown. The manager
 * gathers the buttons and gives each a start and a target; a tap then runs Press(), which steps,
 * animates, shows the new symbol and asks for the verdict, in that order.
 */
#include "GuineaBissauMonitor.h"

namespace com::quarrow::ozc::guineabissaumonitorscreenlockpuzzle {

DATA_ASSET(GuineaBissauPuzzleDatabase)
COMPONENT(GuineaBissauBtnController)
COMPONENT(GuineaBissauPuzzleManager, ResetPuzzle)

static constexpr int cSymbols = 4;

void GuineaBissauBtnController::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Press());
}

Routine GuineaBissauBtnController::Press() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(Game()->_TapSound);
    // The face number moves on first, but its picture follows only after the 0.6 seconds of
    // shrinking and growing.
    Step();
    co_await Play(Sequence().Append(ScaleTo(Owner(), 0.98f, 0.3f)).Append(ScaleTo(Owner(), 1, 0.3f)));
    ShowFace();
    Game()->CheckForWinningCondition();
}

void GuineaBissauBtnController::ShowFace() {
    mySpriteRenderer->_Sprite = Game()->Symbol(Face());
    // Takes away the green of an earlier win.
    ShowBackground(nullptr);
}

void GuineaBissauBtnController::ShowLocked() { ShowBackground(Game()->_PuzzleDatabase->_GreenBg); }

void GuineaBissauBtnController::ShowBackground(const Ref<Sprite>& background) { SetPicture(bgRenderer, background); }

bool GuineaBissauBtnController::IsRight() const { return Game()->Symbol(Face()) == finalSp; }

bool GuineaBissauPuzzleManager::SetUp() {
    // Buttons already listed are passed over, so none is added twice.
    for (const Ref<GuineaBissauBtnController>& button : Owner()->GetAllBelow<GuineaBissauBtnController>())
        if (!std::ranges::count(guineaBissauBtnList, button))
            guineaBissauBtnList.push_back(button);
    for (const Ref<GuineaBissauBtnController>& button : guineaBissauBtnList) {
        // Finds the first id with the button's final picture. If symbol 2 matches, the search
        // stops at 2; if none does, target stays at 4, one past the last id.
        int target = 0;
        while (target < cSymbols && Symbol(target) != button->finalSp)
            target++;
        Add(button, {.count = cSymbols, .start = button->initSpriteID, .target = target, .collider = button->myCollider});
    }
    return NeedsAllRight();
}

void GuineaBissauPuzzleManager::Ready() {
    TellStory(pId() + "_Started");
    CheckTheStart();
}

} // namespace com::quarrow::ozc::guineabissaumonitorscreenlockpuzzle
