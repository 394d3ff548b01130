/*
 * Fills the field with symbols, moves them and handles the taps on them. A tap goes from the
 * symbol to OnSymbolTapped, which asks the amulet whether it is right and then marks an error,
 * lets the symbol glow, replaces it or ends the level. Symbols move from the second level on, are
 * replaced from the third, and change places under the guardian's rays from the fourth. The first
 * fade-in, a replacement and a ray keep the input off and the timer paused meanwhile. They work on
 * _ScatteredSymbolsList, so they are stopped before it is emptied.
 */
#include "Symbols.h"

#include "Amulet.h"
#include "FightParts.h"

namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame {

COMPONENT(SymbolsTapManager)
COMPONENT(MinusOneScript)
COMPONENT(SymbolsLevelManager)

using enum ScatteredSymbolState;

// m_Level counts from 0, so these are the third and the fourth level.
static constexpr int cFirstLevelWithReplacements = 2, cFirstLevelWithRays = 3;

// ---- A symbol ----

void SymbolsTapManager::Init(const SingleScatteredSymbol& data, int pathID, int sortingOrder,
                             bool symbolAppearingInMiddleOfLevel) {
    _ID = data._ID;
    mLooks = data;
    // Needs mLooks, from which SetState picks the sprite.
    SetState(NORMAL);
    m_SprRen->_Order = sortingOrder;
    SetShown(m_SymbolAppearParticleEffect, false);
    // A symbol that comes during a level stays invisible and can't be tapped until SymbolAppearing
    // is through.
    SetPresent(!symbolAppearingInMiddleOfLevel);
    if (symbolAppearingInMiddleOfLevel)
        mAppearing = Schedule(SymbolAppearing());
    // In the first level the symbols stand still where PlaceStill puts them, and pathID has no
    // meaning.
    if (Game()->m_Level == 0)
        return;
    motion = {pathID, Random::Chance(0.5f) ? -1 : 1, Random::Float()};
    Schedule(SymbolsMovingInPath());
}

void SymbolsTapManager::SetState(ScatteredSymbolState state) {
    // A delay left from an earlier wrong tap would otherwise end a new red too early, or take away
    // a glow.
    EndErrorDelay();
    m_SprRen->_Sprite = state == RED ? mLooks._Red : state == GLOW ? mLooks._Glow : mLooks._Normal;
    if (state == RED)
        mRed = Schedule(ErrorDelay());
    // A found symbol can't be tapped again. A later NORMAL doesn't undo this, but SetPresent(true)
    // does.
    if (state == GLOW)
        SetColliderEnableState(false);
}

void SymbolsTapManager::SetPresent(bool present) {
    SetAlpha(present ? 1 : 0);
    SetColliderEnableState(present);
}

void SymbolsTapManager::OnPointerClick(PointerEvent&) {
    if (Game()->TakesTaps())
        Game()->m_SymbolsLevelManagerScript->OnSymbolTapped(this);
}

Routine SymbolsTapManager::ErrorDelay() {
    co_await Seconds(0.6);
    SetState(NORMAL);
}

void SymbolsTapManager::TakePlace() {
    const auto& [pathID, direction, progress] = motion;
    const ScatteredSymbolPathEndPoints& path = Game()->_PuzzleData->_ScatteredSymbolsPaths.at(pathID);
    // Progress runs from 0 to 1 either way. With direction -1 and progress 0.25, the symbol is at
    // 0.75 of the way from _Init to _Final.
    Owner()->SetLocalPosition(Lerp(path._Init, path._Final, direction > 0 ? progress : 1 - progress));
}

Routine SymbolsTapManager::SymbolsMovingInPath() {
    // These are references into motion, so when SwitchSymbols hands this symbol another motion,
    // the loop simply carries on with that one.
    auto& [pathID, direction, progress] = motion;
    while (true) {
        TakePlace();
        co_await NextFrame();
        progress += World::Current().FrameTime() * m_InterpolationIndexChangeSpeed;
        // Turns around at the end of the path. Progress 0 in the new direction is the same place
        // as progress 1 in the old one, so the symbol doesn't jump.
        if (progress > 1)
            motion = {pathID, -direction, 0};
    }
}

Routine SymbolsTapManager::SymbolAppearing() {
    // The trail flies to the symbol for this long, so the fade begins when it arrives.
    co_await Seconds(Game()->m_SymbolsLevelManagerScript->_NewSymbolsTrailDuration);
    SetShown(m_SymbolAppearParticleEffect, true);
    co_await Play(FadeTo(m_SprRen, 1, 1, {.ease = Ease::Linear}));
    m_SprRen->_Color = {};
    SetShown(m_SymbolAppearParticleEffect, false);
    SetColliderEnableState(true);
}

Routine SymbolsTapManager::SymbolSwitchingParticleEffect() { return ShowFor(m_SymbolAppearParticleEffect, 1); }

Routine MinusOneScript::MoveUpAndFadeAway() {
    const GuardianMinigamePuzzleData& data = *Game()->_PuzzleData;
    Owner()->SetLocalPosition(data._InitPositionOfMinusOne);
    // The higher of the two ends, so the marker doesn't sink if the data name them the other way
    // round. Of the final position, just the height is used.
    const float top = std::max(data._InitPositionOfMinusOne.y, data._FinalPositionOfMinusOne.y);
    co_await Play(LocalMoveYTo(Owner(), top, m_MinusOneSpeed, {.ease = Ease::Linear, .bySpeed = true}));
    co_await Play(FadeTo(m_Text, 0, 0.3f, {.ease = Ease::Linear}));
    Owner()->Destroy();
}

// ---- Setting up a level ----

void SymbolsLevelManager::Init() {
    ClearScatteredSymbols();
    ClearEffects();
    m_SymbolsParent->SetScale(1);
    const int level = Game()->m_Level, count = std::ssize(Game()->Spell()._ScatteredSymbolsData);
    if (level == 0) {
        PlaceStill();
        mFadeIn = Schedule(SymbolsAnimForFirstLevel());
    } else if (level < cFirstLevelWithReplacements) {
        PlaceOnShuffledPaths(count);
    } else { // each right tap but the last brings two more, so in the end all have come
        // With 12 symbols and 4 components, 12 - 8 + 1 = 5 are placed here and PlaceNext adds a
        // sixth. The first three right taps bring two each, which makes 12. The lower bound of 0
        // is for spells with few symbols.
        PlaceOnShuffledPaths(std::max<int>(count - 2 * std::ssize(Game()->Spell()._AmuletData._Components) + 1, 0));
        // Placed after the others, so that it can supply a symbol of the spell if they hold none.
        PlaceNext(false);
    }
    if (level >= cFirstLevelWithRays) {
        SetShown(m_HandRaysParticleEffect, false);
        mHandRays = Schedule(MakingSymbolsDisappearAndAppear());
    }
}

void SymbolsLevelManager::PlaceStill() {
    static constexpr Vec2 cShift = {3.3f, 0};
    for (int place : ShuffledNumbers(Game()->Spell()._ScatteredSymbolsData.size())) {
        // The list was emptied before, so its size is the index of the next symbol: symbols come
        // in the order of the data, and the places are shuffled.
        Place(std::ssize(_ScatteredSymbolsList), 0);
        const Vec2 position = Game()->_PuzzleData->_ScatteredSymbolsPositionForFirstLevel[place];
        _ScatteredSymbolsList.back()->Owner()->SetLocalPosition(position + cShift);
    }
}

void SymbolsLevelManager::PlaceOnShuffledPaths(int count) {
    for (int path : ShuffledNumbers(count))
        Place(std::ssize(_ScatteredSymbolsList), path);
}

void SymbolsLevelManager::Place(int index, int pathID, bool appearing) {
    Ref<SymbolsTapManager> symbol = Spawn(m_ScatteredSymbolPrefab, m_SymbolsParent);
    // The sorting order grows with each symbol placed in the level, so no two share one.
    symbol->Init(Game()->Spell()._ScatteredSymbolsData[index], pathID, 4 + std::ssize(mUsedSymbols), appearing);
    _ScatteredSymbolsList.push_back(symbol);
    // Stays in the set even after the symbol is destroyed, so the same one doesn't come twice in a
    // level.
    mUsedSymbols.insert(index);
}

// The first symbol that hasn't been used; but if none on the field belongs to the spell, the first that the spell still needs.
void SymbolsLevelManager::PlaceNext(bool appearing) {
    const SymbolsListData& spell = Game()->Spell();
    auto belongs = [&](const Ref<SymbolsTapManager>& symbol) { return spell._AmuletData.Has(symbol->_ID); };
    const bool anyWillDo = std::ranges::any_of(_ScatteredSymbolsList, belongs);
    for (int index = 0; index < std::ssize(spell._ScatteredSymbolsData); index++)
        if (!mUsedSymbols.contains(index) &&
            (anyWillDo || Game()->m_AmuletSymbolsManagerScript->Needs(spell._ScatteredSymbolsData[index]._ID)))
            return Place(index, std::ssize(mUsedSymbols), appearing);
}

Routine SymbolsLevelManager::SymbolsAnimForFirstLevel() {
    auto fade = [this](float alpha) {
        for (const Ref<SymbolsTapManager>& symbol : _ScatteredSymbolsList)
            symbol->SetAlpha(alpha);
    };
    auto noInput = Game()->InputOff();
    // InitLevel doesn't start the timer for this level, so it is set to zero here and runs once
    // the symbols can be tapped.
    Game()->m_TimerManager->PauseTimer();
    Game()->m_TimerManager->InitTimerWithoutStartingIt();
    for (const Ref<SymbolsTapManager>& symbol : _ScatteredSymbolsList)
        symbol->SetPresent(false);
    co_await Play(NumberTo(0, 1, 1.5f, fade, {.ease = Ease::Linear}));
    for (const Ref<SymbolsTapManager>& symbol : _ScatteredSymbolsList)
        symbol->SetPresent(true);
    Game()->m_TimerManager->ResumeTimer();
}

// ---- Taps ----

void SymbolsLevelManager::OnSymbolTapped(Ref<SymbolsTapManager> symbol) {
    // This call also marks the component as found, so IsLevelSolved below already takes the tap
    // into account.
    if (!Game()->m_AmuletSymbolsManagerScript->IsSymbolTappedValid(symbol->_ID)) {
        Game()->PlaySound(FightSound::WRONG_SELECTION);
        symbol->SetState(RED);
        if (m_MinusOnePrefab)
            Spawn(m_MinusOnePrefab, m_SymbolsParent)->Init();
        // Costs a second. The countdown shows it, and notices if the time is up, on its next
        // frame.
        Game()->m_TimerManager->current++;
        return;
    }
    Game()->PlaySound(FightSound::RIGHT_SELECTION);
    // The last right tap brings no replacements: WinLevel clears the field.
    if (Game()->m_AmuletSymbolsManagerScript->IsLevelSolved()) {
        DestroyAllMarkers();
        Schedule(Game()->WinLevel());
        return;
    }
    symbol->SetState(GLOW);
    if (Game()->m_Level >= cFirstLevelWithReplacements)
        mReplacing = Schedule(RemoveCorrectSymbolAndAddTwoMoreSymbols(symbol));
}

Routine SymbolsLevelManager::RemoveCorrectSymbolAndAddTwoMoreSymbols(Ref<SymbolsTapManager> found) {
    const Vec2 from = found->Owner()->LocalPosition();
    // Off the list before PlaceNext looks at it. Otherwise the found symbol would count as one
    // that belongs to the spell, and the field could be left without any that is needed.
    std::erase(_ScatteredSymbolsList, found);
    found->Owner()->Destroy();
    const size_t before = _ScatteredSymbolsList.size();
    PlaceNext(true);
    PlaceNext(true);
    auto noInput = Game()->InputOff();
    Game()->m_TimerManager->PauseTimer();
    StopMakingSymbolsDisappearAndAppear();
    // The newcomers stand at the end of the list, from before on. There may be fewer than two if
    // the spell's symbols have run out.
    for (size_t i = before; m_TrailPrefab && i < _ScatteredSymbolsList.size(); i++) {
        Ref<Object> trail = mTrails.emplace_back(Spawn(m_TrailPrefab, m_SymbolsParent, from));
        trail->SetLocalDepth(-1);
        Play(LocalMoveTo(trail, _ScatteredSymbolsList[i]->Owner()->LocalPosition(), _NewSymbolsTrailDuration,
                         {.complete = [trail] { trail->SetActive(false); }}));
    }
    // A tenth longer than the trails fly, so they have arrived when they are destroyed. The
    // newcomers are still fading in when play goes on, and can't be tapped until that is done.
    co_await Seconds(1.1 * _NewSymbolsTrailDuration);
    DestroyAllTrails();
    ResumeMakingSymbolsDisappearAndAppear();
    Game()->m_TimerManager->ResumeTimer();
}

// ---- The guardian's rays ----

// A ray waits for symbols that are still fading in. That doesn't put off the second one.
Routine SymbolsLevelManager::MakingSymbolsDisappearAndAppear() {
    static constexpr double cRaySeconds = 2.65;
    double elapsed = 0;
    for (double rayTime : {3, 9}) {
        // Elapsed goes on counting during the wait. If the first ray is held up until 4.5, it is
        // over at 7.15, and the second still comes at 9.
        while (elapsed < rayTime || std::ranges::any_of(_ScatteredSymbolsList, &SymbolsTapManager::IsAppearing)) {
            co_await NextFrame();
            elapsed += World::Current().FrameTime();
        }
        auto noInput = Game()->InputOff();
        // The player can't do anything during a ray, so it doesn't use up the level's time.
        Game()->m_TimerManager->PauseTimer();
        for (const Ref<SymbolsTapManager>& symbol : _ScatteredSymbolsList)
            symbol->SetPresent(false);
        co_await ShowFor(m_HandRaysParticleEffect, cRaySeconds);
        elapsed += cRaySeconds;
        Game()->m_TimerManager->ResumeTimer();
        SwitchSymbols();
    }
}

void SymbolsLevelManager::SwitchSymbols() {
    // All motions are gathered before one is given out, since overwriting them in place would lose
    // some and double others. Shuffling may give a symbol its own motion back.
    std::vector<SymbolsTapManager::Motion> motions;
    for (int other : ShuffledNumbers(_ScatteredSymbolsList.size()))
        motions.push_back(_ScatteredSymbolsList[other]->motion);
    for (size_t i = 0; i < motions.size(); i++) {
        _ScatteredSymbolsList[i]->motion = motions[i];
        // Moves the symbol while it is still hidden, so it isn't seen at its old place.
        _ScatteredSymbolsList[i]->TakePlace();
        // This makes every symbol tappable. None of them is a found one, as levels with rays also
        // replace the symbols that are found.
        _ScatteredSymbolsList[i]->SetPresent(true);
        _ScatteredSymbolsList[i]->StartSymbolSwitchingParticleEffect();
    }
}

// ---- The end of a level ----

void SymbolsLevelManager::ShowSolution() {
    for (const Ref<SymbolsTapManager>& symbol : _ScatteredSymbolsList) {
        // A skip may come while symbols are faded out or hidden by a ray.
        symbol->SetAlpha(1);
        symbol->SetState(Game()->Spell()._AmuletData.Has(symbol->_ID) ? GLOW : NORMAL);
    }
}

void SymbolsLevelManager::ClearScatteredSymbols() {
    // Stopped before the symbols go: a replacement or a ray that went on would start the timer
    // again and work on a field that has been cleared.
    for (RoutineTicket step : {mFadeIn, mReplacing, mHandRays})
        step.Stop();
    mUsedSymbols.clear();
    for (const Ref<SymbolsTapManager>& symbol : std::exchange(_ScatteredSymbolsList, {}))
        symbol->Owner()->Destroy();
}

void SymbolsLevelManager::ClearEffects() {
    DestroyAllTrails();
    DestroyAllMarkers();
}

void SymbolsLevelManager::DestroyAllTrails() {
    for (const Ref<Object>& trail : std::exchange(mTrails, {}))
        trail->Destroy();
}

void SymbolsLevelManager::DestroyAllMarkers() {
    // Markers aren't kept in a list. OnSymbolTapped puts them below m_SymbolsParent, so they are
    // looked up there, and those that have already faded away are gone.
    for (const Ref<MinusOneScript>& marker : m_SymbolsParent->GetAllBelow<MinusOneScript>())
        marker->Owner()->Destroy();
}

} // namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame
