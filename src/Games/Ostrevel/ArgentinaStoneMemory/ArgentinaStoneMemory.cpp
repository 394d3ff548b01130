/*
 * A tap goes to the board, which either turns the stone open or, when the key is the last one in
 * play, breaks it. mFirstStone remembers an open stone that waits for its partner. A stone's
 * collider doubles as the mark that it is still in play, so matching, removing and laying out all
 * change what IsKeyAlone() counts. The routines wait for the stones' tweens and keep the board
 * busy meanwhile.
 */
#include "ArgentinaStoneMemory.h"

#include "Games/Mechanics/SolvedPicture.h"
#include "Tutorials/TutorialHandler.h"

using namespace Quarrow;

namespace com::quarrow::ozc::argentinastonepuzzle {

COMPONENT(Stone)
COMPONENT(ArgentinaStonePuzzleManager)

static constexpr float cDuration = 0.5f; // seconds in which something turns, shakes or shrinks
// A face tilted this far is seen from its edge, so one face can be exchanged for the other
// unnoticed.
static constexpr Vec2 cEdgeOn = {90, 0};

void Stone::OnPointerClick(PointerEvent&) { Game()->CheckMatchingStone(this); }

// Undoes what a flip or a match left behind: the tilt, the shrunken open face, the faded shadow
// and the disabled collider.
void Stone::Initialize() {
    for (const Ref<Object>& face : {stoneUp, stoneDown}) {
        face->SetActive(face == stoneUp);
        face->SetTilt({});
        face->SetScale(1);
    }
    SetAlpha(stoneShadow, 1);
    collider2D->SetEnabled(true);
}

TweenTicket Stone::ShowStoneContent() {
    Lift(cDuration);
    return Flip(stoneUp, stoneDown);
}

TweenTicket Stone::HideStoneContent() {
    // The shadow waits 0.25 seconds and fades in for 0.25, so it returns with the closed face in
    // the second half of the flip.
    if (stoneShadow)
        Play(FadeTo(stoneShadow, 1, cDuration / 2, {.ease = Ease::OutExpo, .delay = cDuration / 2}));
    return Flip(stoneDown, stoneUp);
}

TweenTicket Stone::StonesMatching() {
    // This happens before the shrinking, so IsKeyAlone() leaves the stone out at once.
    collider2D->SetEnabled(false);
    return Play(ScaleTo(stoneDown, 0, cDuration));
}

TweenTicket Stone::StonesMismatching() { return Play(ShakeAngle(stoneDown, 60, cDuration, {.randomness = 0})); }

void Stone::OnKeyStoneFound() {
    Remove(cDuration);
    SetShown(stoneBroken, true);
}

void Stone::SetFinalState() {
    if (IsKey())
        Initialize();
    else
        Remove(0);
}

// Each face gets half of cDuration. The new face is set edge-on while still hidden; otherwise it
// would appear flat at the exchange. The step between captures its objects by value, because it
// runs after this method has returned.
TweenTicket Stone::Flip(Ref<Object> from, Ref<Object> to) {
    to->SetTilt(cEdgeOn);
    auto changeFaces = [from, to] {
        from->SetActive(false);
        to->SetActive(true);
    };
    return Play(
        Sequence().Append(TiltTo(from, cEdgeOn, cDuration / 2)).Append(changeFaces).Append(TiltTo(to, {}, cDuration / 2)));
}

void Stone::Lift(float seconds) {
    SetShown(stoneEdge, false);
    if (stoneShadow)
        Play(FadeTo(stoneShadow, 0, seconds, {.ease = Ease::OutExpo}));
}

void Stone::Remove(float seconds) {
    collider2D->SetEnabled(false);
    stoneUp->SetActive(false);
    stoneDown->SetActive(false);
    Lift(seconds);
}

ArgentinaStonePuzzleManager::ArgentinaStonePuzzleManager()
    : GuidedPuzzle({.id = "Argentina-StonePuzzle", .completion = cButtonsBackBetween, .skipCompletes = false}) {}

bool ArgentinaStonePuzzleManager::SetUp() {
    // Empty entries go first, because the loops below and later ones use each stone without a
    // check.
    std::erase(_Stones, nullptr);
    if (!std::ranges::count(_Stones, keyStone) || !keyStone->IsKey())
        return WrongData("_Stones needs keyStone among them, with the _StoneIndex {}", Stone::cKeyIndex);
    // The key may occur once, and any other index an even number of times: two or four stones
    // alike pass, three fail, since one would be left without a partner.
    for (const Ref<Stone>& stone : _Stones)
        if (auto alike = std::ranges::count(_Stones, stone->_StoneIndex, &Stone::_StoneIndex);
            stone->IsKey() ? alike > 1 : alike % 2)
            return WrongData("_Stones has {} with the _StoneIndex {}", alike, stone->_StoneIndex);
    ShowSolvedPicture(_PuzzleArea, _SkipPuzzle, false);
    return true;
}

void ArgentinaStonePuzzleManager::LayOut() {
    mFirstStone = nullptr;
    for (const Ref<Stone>& stone : _Stones)
        stone->Initialize();
}

void ArgentinaStonePuzzleManager::ShowSolved() {
    for (const Ref<Stone>& stone : _Stones)
        stone->SetFinalState();
    ShowInPuzzleTutorial();
}

void ArgentinaStonePuzzleManager::CheckMatchingStone(Ref<Stone> stone) {
    if (!TakesMoves())
        return;
    // With the key alone, no other stone can be tapped, so the tap needs no check of its target.
    // Before that, a second tap on the open stone is ignored.
    if (IsKeyAlone())
        Schedule(KeyClicked());
    else if (stone != mFirstStone)
        Schedule(TurnOpen(stone));
}

Routine ArgentinaStonePuzzleManager::TurnOpen(Ref<Stone> stone) {
    Lock busy = Busy();
    PlaySound(_TapSound);
    co_await stone->ShowStoneContent();
    // The first tap finds mFirstStone empty, stores its stone and ends here. The second takes that
    // stone out as first and leaves mFirstStone empty for the next pair.
    Ref<Stone> first = std::exchange(mFirstStone, mFirstStone ? nullptr : stone);
    if (!first)
        co_return;
    co_await Seconds(0.3);
    if (first->_StoneIndex == stone->_StoneIndex)
        co_await StonesMatched(first, stone);
    else
        co_await StonesMisMatched(first, stone);
}

Routine ArgentinaStonePuzzleManager::StonesMatched(Ref<Stone> first, Ref<Stone> second) {
    PlaySound(_CorrectFeedbackSound);
    first->StonesMatching();
    TweenTicket shrinking = second->StonesMatching();
    // Both colliders are off by now, so the last pair ends the help at once, while the new hint
    // waits for the shrinking.
    if (IsKeyAlone()) {
        Announce(Announce::HudOff);
        EndHelp();
    }
    co_await shrinking;
    if (IsKeyAlone()) // not sooner: the board takes no tap until now
        ShowInPuzzleTutorial();
}

Routine ArgentinaStonePuzzleManager::StonesMisMatched(Ref<Stone> first, Ref<Stone> second) {
    first->StonesMismatching();
    co_await second->StonesMismatching();
    PlaySound(_WrongFeedbackSound);
    first->HideStoneContent();
    co_await second->HideStoneContent();
}

void ArgentinaStonePuzzleManager::ShowInPuzzleTutorial() {
    EndHelp();
    if (Guide())
        Guide()->ShowPointerObject("", keyStone->Owner()->Child(0), TutorialTextItems::Tap_StoneToBreak, AnchorPreset::LowerLeft,
                                   true);
}

Routine ArgentinaStonePuzzleManager::KeyClicked() {
    Lock busy = Busy();
    PlaySound(_StoneBreakSound);
    keyStone->OnKeyStoneFound();
    // As long as the shadow takes to fade in Remove(cDuration), so the solution is announced after
    // it.
    co_await Seconds(0.5);
    Completed();
}

} // namespace com::quarrow::ozc::argentinastonepuzzle
