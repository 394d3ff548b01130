#pragma once
// Meshed gears with symbols on their rims. A tap turns one by a symbol; where two gears meet and show the same one, both glow.
// Solved when they do at every contact; then the works fade away.
// "DQ_CH2_SC3_PZ6_Inside_Clock_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Notches.h"

namespace quarrow::dunmarra::ch2::insideclockpuzzle {

class ClockPuzzleManager;
class Gear;

enum class SymbolType { PI, I, TRIANGLE, KEY, INFINITE, WEAPON };

struct GearData {
    SymbolType FIELD(symbolTypes);
    int FIELD(index); // the index of its glow
};

struct ConnectedGears {
    Ref<Gear> FIELD(connectedgear);
    int FIELD(connectedpositionindex); // the number of this contact on the other gear
};

class Gear : public Piece<ClockPuzzleManager>, public PointerClickHandler {
public:
    int FIELD(index);                                  // its step at first; a reset brings it to 0
    float FIELD(skipsolutionangle);                    // degrees
    float FIELD(numberofsymbols);                      // the number of gearDatas
    std::vector<float> FIELD(anglesForEachsymbol);     // by step: the angle to which a tap turns it from there
    std::vector<ConnectedGears> FIELD(connectedGears); // by contact: the rim's slot (contact + step) stands there
    std::vector<GearData> FIELD(gearDatas);            // by slot of the rim
    std::vector<Ref<SpriteRenderer>> FIELD(initialsymbolSpriteRenders); // the glows
    std::vector<Ref<SpriteRenderer>> FIELD(solutionSprite);             // shown at a skip
    Ref<SpriteRenderer> FIELD(gearsprite);                              // unless given, that of its first child
    std::vector<Ref<SpriteRenderer>> FIELD(separatewhitesymbol);        // fade with it

    bool IsPlayable() const;
    void Begin();
    void TurnTo(int step);
    void TakeBackTurn() { TurnTo(mRim.at); }
    void ShowSkipped();
    void LightTheSymbols();
    bool IsMatching() const;
    std::vector<Ref<SpriteRenderer>> Pictures() const;

private:
    void OnPointerClick(PointerEvent&) override;
    Routine Turn();
    bool HasSymbols() const;
    const GearData& At(int contact) const { return gearDatas[mRim.Beside(contact)]; }
    bool Matches(int contact) const;

    Notches mRim;
};

class ClockPuzzleManager : public Puzzle {
public:
    std::vector<Ref<Gear>> REQUIRED(gears);
    std::vector<Ref<SpriteRenderer>> FIELD(connectersprites);
    Ref<SoundClip> FIELD(gearRotateclip);

    ClockPuzzleManager() : Puzzle({.id = "DQ_CH2_SC3_PZ6_Inside_Clock_Puzzle"}) {}

    void CheckPuzzleSolved();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override { std::ranges::for_each(gears, &Gear::ShowSkipped); }
    void Solved() override;
    void Closed() override;

    void Fade();
};

} // namespace quarrow::dunmarra::ch2::insideclockpuzzle
