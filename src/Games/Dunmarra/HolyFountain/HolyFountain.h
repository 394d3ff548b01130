#pragma once
// Stones with symbols lie round a fountain. The player taps two: a pair vanishes in a trail of light. After a wrong pair,
// all stones come back and change their places. Solved when all are gone, and then the water turns green.
// The board gives the id.
#include "Games/Mechanics/PairPicker.h"

namespace com::quarrow::Dunmarra::CH6::SC1::PZ2::HolyFountainPuzzle {

class FountainPuzzleManager;

class Slots : public Component {
public:
    std::vector<Ref<Slots>> FIELD(_mNearestPoints); // its neighbours

    bool IsNear(Ref<Slots> other) const { return other != this && std::ranges::count(_mNearestPoints, other); }
};

class Symbol : public Piece<FountainPuzzleManager, PairPiece> {
public:
    int FIELD(_MatchingSymbolId);                                           // both symbols of a pair have the same
    Ref<Sprite> FIELD(_Glowsprite), FIELD(_GreenSprite), FIELD(_RedSprite); // chosen, right, wrong

    void ShowChosen(Choice choice) override;
    void Show(Ref<Sprite> look); // if the look is null, it stays as it is

private:
    void Created() override { mNormalSprite = Picture()->_Sprite; }

    Ref<Sprite> mNormalSprite;
};

class FountainPuzzleManager : public Puzzle {
public:
    std::vector<Ref<Slots>> FIELD(m_slots); // where they come back after a wrong pair
    std::vector<Ref<Symbol>> REQUIRED(mSymbols);
    std::vector<Ref<SpriteRenderer>> FIELD(m_SymbolRenderers); // the pictures of the symbols, if others than their own
    std::vector<Ref<Symbol>> FIELD(_OrginalSymbols), FIELD(_MatchingSymbols); // the first and the second of each pair
    Ref<Object> FIELD(mWaterGreenState);
    Ref<Particles> FIELD(mTrailParticle);
    Ref<Particles> FIELD(m_Rippleeffect); // played at a skip
    Ref<Particles> FIELD(m_Gloweffect);   // played at a skip, if there are no ripples
    Ref<SoundClip> FIELD(m_CorrectMatch), FIELD(m_WrongMatch);
    Ref<SoundClip> FIELD(m_SelectionSound); // heard at every tap

    FountainPuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset, .resets = false}) {}

    void AssignSymbolSlots(); // deals all symbols anew

private:
    bool SetUp() override;
    void LayOut() override { mPicker.Clear(); }
    void ShowSolved() override;

    Routine MatchSymbols(Ref<Symbol> first, Ref<Symbol> second);
    Routine Vanish(Ref<Symbol> first, Ref<Symbol> second);
    Routine Shake(Ref<Symbol> first, Ref<Symbol> second);
    void ResetList();
    std::ptrdiff_t CountLeft() const;

    PairPicker mPicker;
};

} // namespace com::quarrow::Dunmarra::CH6::SC1::PZ2::HolyFountainPuzzle
