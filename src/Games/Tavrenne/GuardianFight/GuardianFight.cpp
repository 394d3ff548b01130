/*
 * Directs the fight: checks the data, starts and repeats levels, and ties the timer, the symbols,
 * the amulet, the health and the guardian together. InitLevel sets the level and the spell, which
 * the parts read back from here. A level then ends in WinLevel, when the last component is found,
 * or in OnTimerExpired, whose damage to the player leads to ReplayLevel or to a new fight. A skip
 * takes the path of a won level, with _IsSkipped making its hit the final one.
 */
#include "GuardianFight.h"

#include "Amulet.h"
#include "App/PlayerData/UserGameData.h"
#include "FightParts.h"
#include "Symbols.h"

namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame {

DATA_ASSET(GuardianMinigamePuzzleData)
COMPONENT(GuardianMinigameManager, ReplayLevel, StopGuardianFaceShatteringSound)

using enum TrapPassageMinigameSounds;

// ---- What the host calls ----

GuardianMinigameManager::GuardianMinigameManager()
    : Puzzle({.id = "KH2_CH8_SC2_PZ8_Guardian_MiniGame",
              .completion = cButtonsBackLast,
              .hides = Buttons::Close,
              .skipCompletes = false,
              .pausesUnder = cAnyCover}) {}

static bool HasAllSymbols(const SymbolsListData& spell) {
    const std::vector<SpellComponentData>& components = spell._AmuletData._Components;
    auto hasSymbol = [&](const SpellComponentData& component) {
        return std::ranges::count(spell._ScatteredSymbolsData, component._ID, &SingleScatteredSymbol::_ID) > 0;
    };
    // A spell without components is refused too, since IsLevelSolved would call it solved from the
    // start.
    return !components.empty() && std::ranges::all_of(components, hasSymbol);
}

bool GuardianMinigameManager::SetUp() {
    const GuardianMinigamePuzzleData& data = *_PuzzleData;
    if (_MaxLevels < 1 || std::ssize(data._TimerMaxForLevels) < _MaxLevels || data._SpellsSymbolsData.empty())
        return WrongData("it needs _SpellsSymbolsData, and one of _TimerMaxForLevels for each of its _MaxLevels");
    for (const SymbolsListData& spell : data._SpellsSymbolsData) {
        const size_t symbols = spell._ScatteredSymbolsData.size();
        if (!HasAllSymbols(spell))
            return WrongData("a spell needs _Components with a symbol for each");
        // Symbols move on paths from the second level on, and their path numbers stay below the
        // number of symbols, so one path for each is enough. A fight of one level needs none.
        if (_MaxLevels > 1 && data._ScatteredSymbolsPaths.size() < symbols)
            return WrongData("{} symbols need as many _ScatteredSymbolsPaths", symbols);
    }
    // InitLevel falls back on the first spell when another doesn't fit, so this one has to.
    if (!data.FitsFirstLevel(0))
        return WrongData("the first spell needs a position for each symbol in _ScatteredSymbolsPositionForFirstLevel");
    m_HUDManager->SetUp();
    return true;
}

void GuardianMinigameManager::LayOut() {
    _IsSkipped = false;
    StopFight();
    // The first fight starts at once with the first spell. A later one, as after a reset, waits a
    // moment and moves on to the next spell.
    if (std::exchange(mHasBegun, true))
        After(0.1, [this] { BeginFight(m_SpellIndex + 1); });
    else
        BeginFight(0);
}

void GuardianMinigameManager::Ready() {
    if (m_TimerManager->IsRunning()) // a close has ended the sounds
        PlaySound(TIMER);
    if (!IsAttackAnimGoingOn() && !_IsSkipped)
        PlaySound(IDLE);
}

void GuardianMinigameManager::ResetGame() {
    if (!IsAttackAnimGoingOn() && !_IsSkipped)
        Puzzle::ResetGame();
}

void GuardianMinigameManager::ShowSolved() {
    // Set before StopFight, so that Idle stays silent, and kept up so that IsFinalHit holds in
    // whatever level the skip came.
    _IsSkipped = true;
    StopFight();
    // CastForThePlayer needs a spell on the amulet, and one whose glow hasn't flown off yet.
    if (m_AmuletSymbolsManagerScript->IsLevelSolved() || !m_AmuletSymbolsManagerScript->HasSpell())
        m_AmuletSymbolsManagerScript->Init(); // a hit or a strike has taken the spell away
    Schedule(CastForThePlayer());
}

void GuardianMinigameManager::Solved() { UserGameData::TriggerChapterCompleteEvent(); }

void GuardianMinigameManager::Paused(bool paused) {
    if (paused)
        m_SymbolsLevelManagerScript->DestroyAllMarkers();
}

// Clears away what the cancelled steps have left.
void GuardianMinigameManager::StopFight() {
    StopLaughSound();
    StopIdleSound();
    m_TimerManager->PauseTimer();
    m_SymbolsLevelManagerScript->ClearEffects();
    m_HUDManager->ClearScreens();
    // Comes after StopIdleSound, because Idle starts that sound again unless the fight is skipped.
    m_AttacksAnimManager->Idle();
}

void GuardianMinigameManager::BeginFight(int spellIndex) {
    InitLevel(0, spellIndex);
    m_HUDManager->Init();
}

// Shows the solution after a second, leaves it for another, and then wins the level the way a last
// right tap does. The lock is held until the hit is over, so no tap can come between.
Routine GuardianMinigameManager::CastForThePlayer() {
    auto noInput = InputOff();
    co_await Seconds(1);
    m_SymbolsLevelManagerScript->ShowSolution();
    m_AmuletSymbolsManagerScript->ShowSolved();
    co_await Seconds(1);
    co_await WinLevel();
}

// ---- The levels ----

void GuardianMinigameManager::InitLevel(int level, int spellIndex) {
    // Level and spell are set before the parts are, since these look them up while they set
    // themselves up.
    m_Level = level;
    // Wraps around: with six spells, index 5 is followed by 0.
    m_SpellIndex = spellIndex % std::ssize(_PuzzleData->_SpellsSymbolsData);
    if (level == 0 && !_PuzzleData->FitsFirstLevel(m_SpellIndex)) // a lost fight may come to a spell of a later level
        m_SpellIndex = 0;
    m_TimerManager->SetTimerVisibility(true);
    m_TimerManager->Init(level);
    if (level != 0) // the first level's symbols fade in before its time runs
        m_TimerManager->ResetAndStartTimer();
    PlaySound(Random::Pick(std::vector{LAUGH1, LAUGH2, LAUGH3}));
    // The amulet goes before the symbols: placing them may ask it which components are still
    // needed.
    m_AmuletSymbolsManagerScript->Init();
    m_SymbolsLevelManagerScript->Init();
}

void GuardianMinigameManager::ReplayLevel() {
    // After a skip or a completed spell the fight is already moving on by itself, and a replay
    // would throw that away.
    if (!_IsSkipped && !m_AmuletSymbolsManagerScript->IsLevelSolved())
        InitLevel(m_Level, m_SpellIndex + 1);
}

Routine GuardianMinigameManager::OnTimerExpired() {
    m_SymbolsLevelManagerScript->DestroyAllMarkers();
    // A move that is still being played may finish, as Strike would replace its clip.
    if (IsAttackAnimGoingOn())
        co_await Until([this] { return !IsAttackAnimGoingOn(); });
    m_SymbolsLevelManagerScript->ClearScatteredSymbols();
    m_AmuletSymbolsManagerScript->ClearAmuletSymbols();
    m_TimerManager->SetTimerVisibility(false);
    // The strike and the damage run side by side. With the default delays, the damage routine goes
    // on to the next try after 0.45 + 1.217 = 1.667 seconds.
    Schedule(m_AttacksAnimManager->Strike());
    m_HUDManager->StartDamageToPlayer();
}

// The spell is whole, and flies at the guardian.
Routine GuardianMinigameManager::WinLevel() {
    auto noInput = InputOff();
    m_TimerManager->PauseTimer();
    m_TimerManager->SetTimerVisibility(false);
    m_SymbolsLevelManagerScript->ClearScatteredSymbols();
    // The flight is only started here. It runs alongside the clips below, and the Init of the next
    // level ends it if it isn't over by then.
    m_AmuletSymbolsManagerScript->SpellAttackingGuardian();
    co_await m_AttacksAnimManager->PlayOnce(_UsersAttack);
    co_await m_AttacksAnimManager->PlayOnce(_GuardianGettingHit);
    if (IsFinalHit()) {
        co_await m_AttacksAnimManager->Shatter();
        // Set to 0 outright because a skip can come in an early level: the sum below would leave 4
        // of 5 hits after a skip in the first.
        m_HUDManager->SetGuardianHealth(0);
        co_return Completed();
    }
    m_AttacksAnimManager->Idle();
    // m_Level counts from 0, so winning the first of five levels leaves 5 - 0 - 1 = 4 hits.
    m_HUDManager->SetGuardianHealth(_MaxLevels - m_Level - 1);
    co_await Seconds(0.75);
    InitLevel(m_Level + 1, m_SpellIndex + 1);
}

// ---- For its parts ----

bool GuardianMinigameManager::TakesTaps() const {
    // The timer is paused while symbols fade in at the start, are replaced or are hidden by a ray,
    // so asking whether it runs also keeps taps out then.
    return TakesInput() && !IsAttackAnimGoingOn() && IsTimerActivatedCurrently() && m_TimerManager->IsRunning();
}

bool GuardianMinigameManager::IsTimerActivatedCurrently() const { return m_TimerManager->Owner()->IsActive(); }
bool GuardianMinigameManager::IsAttackAnimGoingOn() const { return m_AttacksAnimManager->IsAttackingAnimationGoingOn(); }

void GuardianMinigameManager::PlaySound(FightSound sound) {
    // The laughs, the loops and the shattering go through sounds, where the Stop methods can end
    // them. IDLE and TIMER loop, so whoever starts one has to see to its stop.
    switch (sound) {
    case NONE: break;
    case LAUGH1: sounds.Play(m_Laugh1Clip); break;
    case LAUGH2: sounds.Play(m_Laugh2Clip); break;
    case LAUGH3: sounds.Play(m_Laugh3Clip); break;
    case IDLE: sounds.Loop(m_IdleClip); break;
    case RIGHT_SELECTION: Puzzle::PlaySound(m_RightSymbolSelectedClip); break;
    case WRONG_SELECTION: Puzzle::PlaySound(m_WrongSymbolSelectedClip); break;
    case TIMER: sounds.Loop(m_TimerClip, 0.25f); break;
    case WITCH_HAND_SCRATCHING: Puzzle::PlaySound(m_WitchHandScratchingClip); break;
    case SPELL_HITTING_WITCH: Puzzle::PlaySound(m_SpellHittingWitchClip); break;
    case FINAL_SPELL_HITTING_GUARDIAN: sounds.PlayUnlessPlaying(m_FinalSpellHittingGuardianClip); break;
    case GUARDIAN_FACE_SHATTERING: sounds.Play(m_GuardianFaceShatterringClip); break;
    }
}

void GuardianMinigameManager::StopLaughSound() {
    for (const Ref<SoundClip>& laugh : {m_Laugh1Clip, m_Laugh2Clip, m_Laugh3Clip})
        sounds.Stop(laugh);
}

} // namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame
