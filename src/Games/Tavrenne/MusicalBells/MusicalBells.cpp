/*
 * Judges each tapped bell against the step of CorrectSequence that is due. Tap starts RingRight or
 * RingWrong, which share mStepsDone and mTriesLeft and leave the sound and the swing to Swing. The
 * third wrong bell goes on to Shake, and from there to StartOver. What wins is not the count of
 * steps but FinalPiece being active, so SetUp insists that it hangs on a mark which a step can
 * light.
 */
#include "MusicalBells.h"

namespace com::quarrow::kh2::musicalbell {

COMPONENT(BellScript)
COMPONENT(BellPuzzleManager, PlayBellSounds, CheckCompletion)

constexpr size_t cTries = 3;

void BellScript::OnPointerClick(PointerEvent&) { Game()->Tap(this); }

// A bell's symbol leaps up as the bell is rung, and then settles in its place.
static Routine Leap(std::vector<Ref<Object>> marks, int symbol, double seconds) {
    Ref<Object> mark = EntryOf(marks, symbol - 1);
    // Read before the first put, which would otherwise make the raised place the one to settle in.
    const Vec2 rest = mark ? mark->LocalPosition() : Vec2();
    auto put = [mark](Vec2 place, float scale) {
        if (!mark)
            return;
        mark->SetLocalPosition(place);
        mark->SetScale(scale);
    };
    AtTheEnd settle([put, rest] { put(rest, 1); });
    put(rest + Vec2(0, 0.5f), 3);
    SetShown(mark, true);
    co_await Seconds(seconds);
}

bool BellPuzzleManager::SetUp() {
    if (Main_Object)
        mPlace = Main_Object->LocalPosition();
    auto holdsFinalPiece = [this](const Ref<SpriteRenderer>& mark) { return FinalPiece->IsBelow(&*mark->Owner()); };
    // Marks beyond the length of the sequence are never lit by a bell, so they don't count here.
    return std::ranges::any_of(Correct | std::views::take(CorrectSequence.size()), holdsFinalPiece) ||
           WrongData("FinalPiece needs to be the mark of a step");
}

void BellPuzzleManager::LayOut() {
    mStepsDone = 0;
    mTriesLeft = cTries;
    mPanelShown = isPanelShown;
}

void BellPuzzleManager::ShowSolved() {
    Push(0); // it may be shaking
    for (const Ref<SpriteRenderer>& mark : Correct) {
        SetShown(mark, true);
        mark->_Color = {1, 1, 1};
    }
}

void BellPuzzleManager::Ready() {
    // The exchange lets the panel come once after each LayOut, and not at all if isPanelShown was
    // set.
    if (!std::exchange(mPanelShown, true))
        SetShown(InstructionPanel, true);
}

void BellPuzzleManager::Paused(bool paused) {
    if (!paused)
        Schedule(Rest(1, SceneInputOff()));
}

void BellPuzzleManager::Tap(Ref<BellScript> bell) {
    if (TakesInput())
        Schedule(bell->BellID == CorrectSequence.at(mStepsDone) ? RingRight(bell) : RingWrong(bell));
}

Routine BellPuzzleManager::RingRight(Ref<BellScript> bell) {
    // The step moves on before the first wait: bell 2 lights Correct[0], and from then on bell 4
    // is due.
    SetShown(Correct.at(mStepsDone++), true);
    Schedule(Swing(bell));
    CheckCompletion();
    co_await Leap(CorrectOnBell, bell->SymbolNumber, 0.4);
}

Routine BellPuzzleManager::RingWrong(Ref<BellScript> bell) {
    // Counted down first, so the wrong bells light entries 2, 1 and 0. A right bell gives no try
    // back.
    mTriesLeft--;
    SetShown(EntryOf(Tries_HUD, mTriesLeft), true);
    Schedule(Swing(bell));
    co_await Leap(InCorrectOnBell, bell->SymbolNumber, 0.5);
    SetShown(EntryOf(InCorrectOnBell, bell->SymbolNumber - 1), false);
    for (const Ref<SpriteRenderer>& done : Correct)
        done->_Color.a -= 0.3f;
    if (mTriesLeft == 0)
        co_await Shake();
}

Routine BellPuzzleManager::Swing(Ref<BellScript> bell) {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlayBellSounds(bell->BellID);
    if (BellChime)
        BellChime->SetPosition(bell->Owner()->Position() - Vec2(bell->xPos, bell->yPos));
    Schedule(ShowFor(BellChime, 0.5));
    co_await Seconds(0.2);
    co_await ShowFor(bell->Owner()->Child(0), 0.5);
    co_await Seconds(0.5);
}

Routine BellPuzzleManager::Shake() {
    Lock busy = Busy(), noInput = SceneInputOff();
    // Long enough for the tapped bell's own ring to go out before all rings light up.
    co_await Seconds(0.9);
    ShowRings(true);
    co_await Seconds(0.5);
    ShowRings(false);
    PlaySound(ShakeSound);
    for (float x : {0.1f, -0.1f}) {
        Push(x);
        co_await Seconds(0.1);
    }
    Push(0);
    StartOver();
    co_await Seconds(0.6);
}

void BellPuzzleManager::Push(float x) {
    // Counted from mPlace, not from the present place, so pushes don't add up and 0 brings it
    // home.
    if (Main_Object)
        Main_Object->SetLocalPosition(mPlace + Vec2(x, 0));
}

void BellPuzzleManager::StartOver() {
    mStepsDone = 0;
    mTriesLeft = cTries;
    for (const std::vector<Ref<Object>>* marks : {&CorrectOnBell, &InCorrectOnBell, &Tries_HUD})
        ShowAll(*marks, false);
    for (const Ref<SpriteRenderer>& mark : Correct) {
        SetShown(mark, false);
        mark->_Color = {1, 1, 1};
    }
    // From now on, the bells are numbered as they are listed, whatever content has given them.
    for (int number = 1; const Ref<BellScript>& bell : Bells)
        bell->BellID = number++;
}

void BellPuzzleManager::CheckCompletion() {
    if (FinalPiece->IsActive())
        Completed();
}

void BellPuzzleManager::PlayBellSounds(int bell) { PlaySound(EntryOf(BellSounds, bell - 1)); }

void BellPuzzleManager::ShowRings(bool shown) {
    for (const Ref<BellScript>& bell : Bells)
        SetShown(bell->Owner()->Child(0), shown);
}

} // namespace com::quarrow::kh2::musicalbell
