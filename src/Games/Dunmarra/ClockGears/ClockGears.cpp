#include "ClockGears.h"

namespace quarrow::dunmarra::ch2::insideclockpuzzle {

COMPONENT(Gear)
COMPONENT(ClockPuzzleManager)

bool Gear::IsSound() const {
    auto hasGlow = [&](const GearData& slot) { return AreIndexes({slot.index}, initialsymbolSpriteRenders.size()); };
    return numberofsymbols == gearDatas.size() && anglesForEachsymbol.size() >= gearDatas.size() &&
           AreIndexes({index}, gearDatas.size()) && std::ranges::all_of(gearDatas, hasGlow) &&
           std::ranges::all_of(connectedGears, [](const ConnectedGears& contact) { return bool(contact.connectedgear); });
}

void Gear::TurnTo(int step) {
    mRim = {static_cast<int>(gearDatas.size()), step};
    Owner()->SetLocalAngle(-mRim.Degrees());
}

void Gear::ShowSkipped() {
    Owner()->SetLocalAngle(skipsolutionangle);
    for (const Ref<SpriteRenderer>& glow : initialsymbolSpriteRenders)
        glow->SetEnabled(false);
    for (const Ref<SpriteRenderer>& picture : solutionSprite)
        picture->SetEnabled(true);
}

void Gear::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Turn());
}

Routine Gear::Turn() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(Game()->gearRotateclip);
    co_await Play(LocalTurnTo(Owner(), anglesForEachsymbol[mRim.at], 0.5f));
    mRim.Turn(1);
    Game()->CheckPuzzleSolved();
}

bool Gear::Matches(int contact) const {
    const ConnectedGears& other = connectedGears[contact];
    return At(contact).symbolTypes == other.connectedgear->At(other.connectedpositionindex).symbolTypes;
}

bool Gear::IsMatching() const {
    return std::ranges::all_of(std::views::iota(0, static_cast<int>(connectedGears.size())),
                               [&](int contact) { return Matches(contact); });
}

void Gear::LightTheSymbols() {
    for (const auto* pictures : {&initialsymbolSpriteRenders, &solutionSprite})
        for (const Ref<SpriteRenderer>& picture : *pictures)
            picture->SetEnabled(false);
    for (int contact = 0; contact < std::ssize(connectedGears); contact++)
        initialsymbolSpriteRenders[At(contact).index]->SetEnabled(Matches(contact));
}

std::vector<Ref<SpriteRenderer>> Gear::Pictures() const {
    std::vector<Ref<SpriteRenderer>> pictures = initialsymbolSpriteRenders;
    pictures.insert(pictures.end(), separatewhitesymbol.begin(), separatewhitesymbol.end());
    pictures.push_back(gearsprite ? gearsprite : Owner()->Child(0)->Get<SpriteRenderer>());
    return pictures;
}

bool ClockPuzzleManager::SetUp() {
    for (const Ref<Gear>& gear : gears)
        if (!gear->IsSound())
            return WrongData("{} needs numberofsymbols gearDatas, a glow and an angle for each, and a gear at each contact",
                             gear->Owner()->Path());
    return true;
}

// All gears turn back before any symbol is lit, because a symbol's light depends on the neighbouring gears too.
void ClockPuzzleManager::LayOut() {
    for (const Ref<Gear>& gear : gears)
        gear->TurnTo(std::exchange(gear->index, 0));
    std::ranges::for_each(gears, &Gear::LightTheSymbols);
    Fade(1, 0);
}

void ClockPuzzleManager::Solved() {
    for (const Ref<Gear>& gear : gears)
        ShowAll(gear->initialsymbolSpriteRenders, true);
    Fade(0, 1);
}

void ClockPuzzleManager::Closed() {
    if (IsSolved())
        return;
    CancelPending();
    std::ranges::for_each(gears, &Gear::TakeBackTurn);
}

void ClockPuzzleManager::CheckPuzzleSolved() {
    std::ranges::for_each(gears, &Gear::LightTheSymbols);
    if (std::ranges::all_of(gears, &Gear::IsMatching))
        Completed();
}

// First the connectors, then the gears; at a pace of 0, at once.
void ClockPuzzleManager::Fade(float alpha, float pace) {
    for (const Ref<SpriteRenderer>& connector : connectersprites)
        Play(FadeTo(connector, alpha, 0.5f * pace, {.delay = pace}));
    for (const Ref<Gear>& gear : gears)
        for (const Ref<SpriteRenderer>& picture : gear->Pictures())
            Play(FadeTo(picture, alpha, 0.5f * pace, {.delay = 2 * pace}));
}

} // namespace quarrow::dunmarra::ch2::insideclockpuzzle
