/*
 * Judges pairs of tapped stones and deals the stones to their slots. The picker hands two symbols
 * to MatchSymbols, which sends them to Vanish or to Shake. A symbol counts as left while its
 * object is active, so Vanish switches its two off, and after a wrong pair ResetList switches all
 * on again, those already matched too.
 */
#include "HolyFountain.h"

namespace com::quarrow::Dunmarra::CH6::SC1::PZ2::HolyFountainPuzzle {

COMPONENT(Slots)
COMPONENT(Symbol)
COMPONENT(FountainPuzzleManager, AssignSymbolSlots)

void Symbol::ShowChosen(Choice choice) {
    PairPiece::ShowChosen(choice);
    // Any choice but None glows; None brings back the sprite that the symbol had when it was
    // created.
    Show(choice == Choice::None ? mNormalSprite : _Glowsprite);
}

void Symbol::Show(Ref<Sprite> look) {
    if (look)
        Picture()->_Sprite = look;
}

bool FountainPuzzleManager::SetUp() {
    // AssignSymbolSlots uses each slot without a check for null, so empty entries go first.
    std::erase(m_slots, nullptr);
    mPicker.SetUp(this, &FountainPuzzleManager::MatchSymbols, this,
                  {.on = PairPicker::On::Down,
                   .firstSound = m_SelectionSound,
                   .secondSound = m_SelectionSound,
                   .againSound = m_SelectionSound,
                   .busySound = m_SelectionSound});
    for (const Ref<Symbol>& symbol : mSymbols)
        mPicker.Add(symbol);
    // Only the missing renderers are filled in: with 4 given and 10 symbols, those of symbols 4 to
    // 9 are added.
    for (size_t i = m_SymbolRenderers.size(); i < mSymbols.size(); i++)
        m_SymbolRenderers.push_back(mSymbols[i]->Picture());
    return true;
}

void FountainPuzzleManager::ShowSolved() {
    SetShown(mTrailParticle, false);
    ShowAll(mSymbols, false);
    SetShown(mWaterGreenState, true);
    if (m_Rippleeffect)
        m_Rippleeffect->Play();
    // The glow stands in when the ripples are missing, inactive or not emitting after Play.
    bool ripples = m_Rippleeffect && m_Rippleeffect->Owner()->IsActive() && m_Rippleeffect->IsEmitting();
    if (m_Gloweffect && !ripples) {
        SetShown(m_Gloweffect, true);
        m_Gloweffect->Play();
    }
}

Routine FountainPuzzleManager::MatchSymbols(Ref<Symbol> first, Ref<Symbol> second) {
    if (first->_MatchingSymbolId == second->_MatchingSymbolId)
        co_await Vanish(first, second);
    else
        co_await Shake(first, second);
}

Routine FountainPuzzleManager::Vanish(Ref<Symbol> first, Ref<Symbol> second) {
    PlaySound(m_CorrectMatch);
    first->Show(first->_GreenSprite);
    second->Show(second->_GreenSprite);
    Ref<Object> trail = mTrailParticle ? mTrailParticle->Owner() : nullptr;
    if (trail) {
        trail->SetLocalPosition(first->Owner()->LocalPosition());
        SetShown(mTrailParticle, true);
        mTrailParticle->Play();
    }
    // Both symbols of this pair are still active here, so 2 means that no others are left.
    if (CountLeft() == 2)
        Completed(); // the last pair is seen while the board waits to close
    Lock input = SceneInputOff();
    co_await Play(LocalMoveTo(trail, second->Owner()->LocalPosition(), 1));
    co_await Play(FadeTo(first->Picture(), 0, 0.5f));
    first->Owner()->SetActive(false);
    SetShown(trail, false);
    co_await Play(FadeTo(second->Picture(), 0, 0.5f));
    second->Owner()->SetActive(false);
    // This count comes after both are switched off, so the water turns green with the last pair
    // only.
    SetShown(mWaterGreenState, CountLeft() == 0);
}

Routine FountainPuzzleManager::Shake(Ref<Symbol> first, Ref<Symbol> second) {
    PlaySound(m_WrongMatch);
    TweenTicket shaking;
    for (const Ref<Symbol>& symbol : {first, second}) {
        symbol->Show(symbol->_RedSprite);
        shaking = Play(ShakePosition(symbol->Owner(), {0.25f, 0.2f}, 0.6f, {.aSecond = 12, .randomness = 0}));
    }
    // Both shakes start together with the same settings, so it is enough to wait for the second.
    co_await shaking;
    AssignSymbolSlots();
}

std::ptrdiff_t FountainPuzzleManager::CountLeft() const {
    return std::ranges::count_if(mSymbols, [](const Ref<Symbol>& symbol) { return symbol->Owner()->IsActiveSelf(); });
}

void FountainPuzzleManager::ResetList() {
    mPicker.Clear();
    ShowAll(mSymbols, true);
    // Vanish leaves the pictures at alpha 0, so activating the objects alone would not make them
    // visible.
    for (const Ref<SpriteRenderer>& renderer : m_SymbolRenderers)
        SetAlpha(renderer, 1);
}

// The first of each pair goes anywhere, and the second into the first free slot that isn't beside it. If there is none, it takes
// the last free one. If not every symbol has a slot and a partner, all come back where they were.
void FountainPuzzleManager::AssignSymbolSlots() {
    ResetList();
    const size_t pairs = std::min(_OrginalSymbols.size(), _MatchingSymbols.size());
    // This check follows ResetList, so the stones are all shown again even if none is moved. With
    // 5 pairs, at least 10 slots are needed, or the free ones would run out below.
    if (pairs * 2 < mSymbols.size() || pairs * 2 > m_slots.size())
        return;
    std::vector<Ref<Slots>> free = m_slots, taken;
    auto put = [&free](const Ref<Symbol>& symbol, std::vector<Ref<Slots>>::iterator slot) {
        // The slot is copied first, because erase makes the iterator invalid. A null symbol still
        // uses up a slot, which keeps taken in step with the pair numbers.
        Ref<Slots> chosen = *slot;
        if (symbol)
            symbol->Owner()->SetLocalPosition(chosen->Owner()->LocalPosition());
        free.erase(slot);
        return chosen;
    };
    for (const Ref<Symbol>& symbol : _OrginalSymbols | std::views::take(pairs))
        taken.push_back(put(symbol, free.begin() + Random::Int(0, static_cast<int>(free.size()))));
    // These wait until the other pairs are done, so that they don't take a slot that a later pair
    // could use.
    std::vector<Ref<Symbol>> without;
    for (size_t pair = 0; pair < pairs; pair++) {
        auto isApart = [&](const Ref<Slots>& slot) { return !taken[pair]->IsNear(slot); };
        if (auto slot = std::ranges::find_if(free, isApart); slot != free.end())
            put(_MatchingSymbols[pair], slot);
        else
            without.push_back(_MatchingSymbols[pair]);
    }
    for (const Ref<Symbol>& symbol : without)
        put(symbol, free.end() - 1);
}

} // namespace com::quarrow::Dunmarra::CH6::SC1::PZ2::HolyFountainPuzzle
