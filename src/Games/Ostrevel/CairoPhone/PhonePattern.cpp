/*
 * Lets dots be dragged onto holders and counts those that lie on their own. A dot that is let go
 * frees its old holder, takes the nearest one or returns to its start, repaints the free holders
 * and has the board count. The _IsOuccpied flag is shared between the dots that list the same
 * holder. Reset, skip and completion reach the dots as events from the board.
 */
#include "PhonePattern.h"

#include "App/PlayerData/UserGameData.h"

namespace com::quarrow::ozc::phonepattern {

INTERFACE(Holder)

static constexpr int cDotsToWin = 9;

void Holder::ShowFeedback(Color color) { SetColor(_AssociatedSpriteR, color); }

// ---- A dot ----

void Dot::Created() {
    // The loops below use each holder without a null check, so empty entries have to go first.
    std::erase(possibleHolders, nullptr);
    Game()->onPuzzleComplete.Listen(this, &Dot::DisableMyCollider);
    Game()->onPuzzleReset.Listen(this, &Dot::SetInitState);
    Game()->onPuzzleSkip.Listen(this, &Dot::SetFinalState);
}

void Dot::SetInitState() {
    BackToStart();
    mCurrentHolder = nullptr;
    // A dot frees its whole list, including holders taken by others. That fits because the same
    // event sends the other listening dots back too.
    for (const Ref<Holder>& holder : possibleHolders)
        holder->_IsOuccpied = false;
    ResetHolders();
}

void Dot::SetFinalState() {
    DisableMyCollider();
    if (finalHolder)
        PutOn(finalHolder->LocalPosition());
    // Each winning holder in the list is marked, not just finalHolder. mCurrentHolder stays as it
    // was, so a skip does not make CheckIfOnCorrectHolder true.
    for (const Ref<Holder>& holder : possibleHolders)
        if (holder->_IsWinningHolder) {
            holder->_IsOuccpied = true;
            holder->ShowFeedback(mCorrectFeedbackColor);
        }
}

void Dot::DisableMyCollider() { SetTouchable(myCollider, false); }

bool Dot::Grip() { return Game()->TakesInput(); }

void Dot::LetGo(bool forced) {
    if (forced)
        return;
    SnapOnHolder();
    // This has to follow the snap, when the flags are up to date: the holder just left then loses
    // its green, while occupied ones keep their colour.
    ResetHolders();
    if (CheckIfOnCorrectHolder())
        mCurrentHolder->ShowFeedback(mCorrectFeedbackColor);
    Game()->CheckForWinningCondtion();
}

// Dots and holders are compared by their local positions, whatever their parents.
void Dot::SnapOnHolder() {
    // Freed before the search, so that a dot dropped near its old holder can take it again.
    if (Ref<Holder> left = std::exchange(mCurrentHolder, nullptr))
        left->_IsOuccpied = false;
    auto distance = [this](const Ref<Holder>& holder) { return Distance(Place(), holder->Owner()->LocalPosition()); };
    auto nearest = std::ranges::min_element(possibleHolders, {}, distance);
    // Only the nearest holder is tried. With a tolerance of 1, a taken holder at 0.3 sends the dot
    // back even if a free one lies at 0.5. The test for end() comes first because an empty list
    // has no nearest holder.
    if (nearest == possibleHolders.end() || distance(*nearest) > tolerance || (*nearest)->_IsOuccpied)
        return PutOn(StartPlace());
    mCurrentHolder = *nearest;
    mCurrentHolder->_IsOuccpied = true;
    PutOn(mCurrentHolder->Owner()->LocalPosition());
    Game()->PlayPlacingSound();
}

void Dot::ResetHolders() {
    for (const Ref<Holder>& holder : possibleHolders)
        if (!holder->_IsOuccpied)
            holder->ShowFeedback(mDefaultColor);
}

bool Dot::CheckIfOnCorrectHolder() const {
    return mCurrentHolder && mCurrentHolder->_IsWinningHolder && mCurrentHolder->_FinalID == _MyID;
}

// ---- The phone ----

bool PhonePattern::SetUp() {
    // More than nine dots are allowed; the win still asks for nine on their own holders.
    return Owner()->GetAllBelow<Dot>().size() >= cDotsToWin || WrongData("the board needs {} dots", cDotsToWin);
}

void PhonePattern::ShowDialogAndUpdatePuzzleScaleDuration() {
    SetScaleTimes(_MinigameView, {.in = 1, .out = 1});
    TellStory("Call_Dialogs_View01_6");
}

// The scene is darkened again only when the board has gone.
void PhonePattern::BaseDisabled() {
    if (UserGameData::Instance() && !UserGameData::Instance()->WasMiniGameCompleted(pId()))
        EnableBlackOverlay();
}

void PhonePattern::CheckForWinningCondtion() {
    if (std::ranges::count_if(Owner()->GetAllBelow<Dot>(), &Dot::CheckIfOnCorrectHolder) == cDotsToWin)
        Completed();
}

} // namespace com::quarrow::ozc::phonepattern
