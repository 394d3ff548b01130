/*
 * Turns gears by one symbol per tap and lights the glows where touching rims show the same symbol.
 * A turn plays its animation, then advances the gear's step, and then has the manager light all
 * gears anew and test every contact. The step in mRim decides what stands at a contact, while the
 * object's angle is only its look. Contacts are looked up without a check for a missing gear, so
 * SetUp has to accept the data first.
 */
#include "ClockGears.h"

namespace quarrow::dunmarra::ch2::insideclockpuzzle {

COMPONENT(Gear)
COMPONENT(ClockPuzzleManager)

bool Gear::HasSymbols() const {
    return numberofsymbols == gearDatas.size() && anglesForEachsymbol.size() >= gearDatas.size() &&
           AreIndexes({index}, gearDatas.size());
}

// One that meets no other needs no symbols.
bool Gear::IsPlayable() const {
    auto isMet = [](const ConnectedGears& contact) { return contact.connectedgear && contact.connectedgear->HasSymbols(); };
    return connectedGears.empty() || (HasSymbols() && std::ranges::all_of(connectedGears, isMet));
}

void Gear::Begin() {
    // A gear that meets no other may have no symbols, and still gets a rim of one notch. The
    // object's own angle is left as it is.
    mRim = {std::max(1, static_cast<int>(numberofsymbols)), index};
    if (Ref<Object> first = Owner()->Child(0); first && !gearsprite)
        gearsprite = first->Get<SpriteRenderer>();
}

void Gear::TurnTo(int step) {
    mRim.at = step;
    Owner()->SetLocalAngle(-mRim.Degrees());
}

void Gear::ShowSkipped() {
    // Only the look changes here; the step in mRim stays.
    Owner()->SetLocalAngle(skipsolutionangle);
    for (const Ref<SpriteRenderer>& glow : initialsymbolSpriteRenders)
        SetDrawn(glow, false);
    for (const Ref<SpriteRenderer>& picture : solutionSprite)
        SetDrawn(picture, true);
}

void Gear::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Turn());
}

Routine Gear::Turn() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(Game()->gearRotateclip);
    // The step advances only after the animation. From step 2 the gear turns to
    // anglesForEachsymbol[2], and then its step moves on by 1. Until then mRim.at names the old
    // step, which Closed needs to take back a broken turn.
    co_await Play(LocalTurnTo(Owner(), EntryOf(anglesForEachsymbol, mRim.at), 0.5f));
    mRim.Turn(1);
    Game()->CheckPuzzleSolved();
}

bool Gear::Matches(int contact) const {
    // Both sides are read as they stand now. For contact 1 of a gear at step 2 that is slot 3,
    // compared with what the other gear has at its contact connectedpositionindex.
    const ConnectedGears& other = connectedGears[contact];
    return At(contact).symbolTypes == other.connectedgear->At(other.connectedpositionindex).symbolTypes;
}

bool Gear::IsMatching() const {
    // A gear without contacts counts as matching, so it can't hold up the solution.
    return std::ranges::all_of(std::views::iota(0, static_cast<int>(connectedGears.size())),
                               [&](int contact) { return Matches(contact); });
}

void Gear::LightTheSymbols() {
    // A glow belongs to a slot of the rim and not to a contact. All go dark first, or a symbol
    // that has just left its contact would stay lit.
    for (const Ref<SpriteRenderer>& glow : initialsymbolSpriteRenders)
        SetDrawn(glow, false);
    for (int contact = 0; contact < std::ssize(connectedGears); contact++)
        SetDrawn(EntryOf(initialsymbolSpriteRenders, At(contact).index), Matches(contact));
}

std::vector<Ref<SpriteRenderer>> Gear::Pictures() const {
    std::vector<Ref<SpriteRenderer>> pictures = initialsymbolSpriteRenders;
    pictures.insert(pictures.end(), separatewhitesymbol.begin(), separatewhitesymbol.end());
    pictures.push_back(gearsprite);
    return pictures;
}

bool ClockPuzzleManager::SetUp() {
    for (const Ref<Gear>& gear : gears)
        if (!gear->IsPlayable())
            return WrongData("{} needs numberofsymbols gearDatas, an angle for each, and such a gear at each contact",
                             gear->Owner()->Path());
    return true;
}

void ClockPuzzleManager::LayOut() { std::ranges::for_each(gears, &Gear::Begin); }

// All gears turn back before any symbol is lit, because a symbol's light depends on the neighbouring gears too.
void ClockPuzzleManager::ShowReset() {
    for (const Ref<Gear>& gear : gears)
        gear->TurnTo(0);
    std::ranges::for_each(gears, &Gear::LightTheSymbols);
}

void ClockPuzzleManager::Solved() {
    for (const Ref<Gear>& gear : gears)
        for (const Ref<SpriteRenderer>& glow : gear->initialsymbolSpriteRenders)
            if (glow)
                glow->Owner()->SetActive(true);
    Fade();
}

void ClockPuzzleManager::Closed() {
    // After a solution the fade may still be running, so nothing is cancelled then.
    if (IsSolved())
        return;
    // A gear that is still turning hasn't advanced its step, so it is set back to where the turn
    // began.
    for (const Ref<Gear>& gear : gears)
        if (TweensOf(gear->Owner()).Exists())
            gear->TakeBackTurn();
    CancelPending();
}

void ClockPuzzleManager::CheckPuzzleSolved() {
    // One turn can change the glows of the neighbours too, so all gears are lit anew and not just
    // the one that turned.
    std::ranges::for_each(gears, &Gear::LightTheSymbols);
    if (std::ranges::all_of(gears, &Gear::IsMatching))
        Completed();
}

// First the connectors, then the gears.
void ClockPuzzleManager::Fade() {
    // Nothing is awaited, so the delays alone make the order: the connectors fade from 1 to 1.5
    // seconds, the gears from 2 to 2.5.
    for (const Ref<SpriteRenderer>& connector : connectersprites)
        Play(FadeTo(connector, 0, 0.5f, {.delay = 1}));
    for (const Ref<Gear>& gear : gears)
        for (const Ref<SpriteRenderer>& picture : gear->Pictures())
            Play(FadeTo(picture, 0, 0.5f, {.delay = 2}));
}

} // namespace quarrow::dunmarra::ch2::insideclockpuzzle
