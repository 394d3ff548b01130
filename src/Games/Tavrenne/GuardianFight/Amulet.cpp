/*
 * Keeps the pictures of the current spell on the amulet and tells the rest of the fight which
 * symbols are still needed. Init builds the pictures from the game's current spell, a right tap
 * uncovers a component, and the last missing one swaps them for the glowing whole, which
 * SpellAttackingGuardian then sends off. Before Init, and again after ClearAmuletSymbols, there is
 * no spell: the queries then answer false, while a tap, ShowSolved and the attack need one.
 */
#include "Amulet.h"

namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame {

COMPONENT(AmuletSymbolsManager)

void AmuletSymbolsManager::Init() {
    ClearAmuletSymbols();
    const SymbolsSpells& spell = Game()->Spell()._AmuletData;
    SpellState& state = mSpellState.emplace();
    state.unsolved = AddImage(spell._UnsolvedFull, spell._FullPosition, true);
    // One step further back, so that the components are drawn over the unsolved spell.
    state.unsolved->Get<SpriteRenderer>()->_Order--;
    state.glow = AddImage(spell._SolvedFullGlow, spell._FullPosition, false);
    for (const SpellComponentData& component : spell._Components)
        state._ComponentsData.push_back({component._ID, false, AddImage(component._Sprite, component._Position, false)});
}

Ref<Object> AmuletSymbolsManager::AddImage(Ref<Sprite> sprite, Vec2 place, bool shown) {
    Ref<SpriteRenderer> image = Spawn(m_AmuletSymbolPrefab, Owner(), place);
    image->_Sprite = sprite;
    image->Owner()->SetActive(shown);
    return image->Owner();
}

void AmuletSymbolsManager::ClearAmuletSymbols() {
    // A flight still under way moves the glow that is destroyed below, so it has to end first.
    mFlight.Stop();
    if (std::optional<SpellState> state = std::exchange(mSpellState, {})) {
        for (const SpellComponentState& component : state->_ComponentsData)
            component.image->Destroy();
        state->glow->Destroy();
        state->unsolved->Destroy();
    }
}

bool AmuletSymbolsManager::IsSymbolTappedValid(int id) {
    // There is no early exit: components that share an id are all found by one tap. An id found
    // earlier still counts as valid, as the answer comes from the spell's data and not from what
    // is missing.
    for (SpellComponentState& component : mSpellState.value()._ComponentsData)
        if (component._ID == id) {
            component._IsSolved = true;
            component.image->SetActive(true);
        }
    if (IsLevelSolved())
        ShowSolved();
    return Game()->Spell()._AmuletData.Has(id);
}

void AmuletSymbolsManager::ShowSolved() {
    SpellState& state = mSpellState.value();
    for (SpellComponentState& component : state._ComponentsData) {
        // CastForThePlayer comes here without any taps, so the components are marked as found here
        // too.
        component._IsSolved = true;
        component.image->SetActive(false);
    }
    state.unsolved->SetActive(false);
    state.glow->SetActive(true);
}

bool AmuletSymbolsManager::Needs(int id) const {
    auto isMissing = [id](const SpellComponentState& component) { return component._ID == id && !component._IsSolved; };
    return HasSpell() && std::ranges::any_of(mSpellState->_ComponentsData, isMissing);
}

bool AmuletSymbolsManager::IsLevelSolved() const {
    return HasSpell() && std::ranges::all_of(mSpellState->_ComponentsData, &SpellComponentState::_IsSolved);
}

void AmuletSymbolsManager::SpellAttackingGuardian() { mFlight = Schedule(Fly(mSpellState.value().glow)); }

// Shines on the spell. Content may leave it out.
static Ref<Object> AddEffect(const Ref<Object>& original, const Ref<Object>& glow) {
    if (!original)
        return {};
    Ref<Object> effect = Spawn(original, glow, Vec2());
    effect->SetLocalDepth(-1);
    return effect;
}

Routine AmuletSymbolsManager::Fly(Ref<Object> glow) {
    co_await Seconds(m_SpellGlowStayOnScreenDuration);
    Ref<Object> trail = AddEffect(m_SpellTrailPrefab, glow);
    Game()->PlaySound(Game()->IsFinalHit() ? FightSound::FINAL_SPELL_HITTING_GUARDIAN : FightSound::SPELL_HITTING_WITCH);
    const GuardianMinigamePuzzleData& data = *Game()->_PuzzleData;
    Play(LocalMoveTo(glow, data._FinalPositionOfSpellInAttackOnGuardian, m_SpellAttackDuration));
    // Both changes last equally long, so waiting for the scaling covers the move as well.
    co_await Play(ScaleTo(glow, data._FinalScaleOfSpellInAttackOnGuardian, m_SpellAttackDuration));
    SetShown(trail, false);
    AddEffect(m_SpellHitParticlePrefab, glow);
    // Transparent and not yet inactive: the hit effect hangs below the glow and would vanish with
    // it before its second is over.
    glow->Get<SpriteRenderer>()->_Color = {1, 1, 1, 0};
    co_await Seconds(1);
    glow->SetActive(false);
}

} // namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame
