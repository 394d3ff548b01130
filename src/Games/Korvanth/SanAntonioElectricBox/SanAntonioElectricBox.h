#pragma once
// Four plugs sit in the wrong sockets of an electric box. The player taps two, and after a moment they change places.
// Solved when each sits in its own socket.
// "Sanantonio-electricboxpuzzle"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::kh::SanAntonioElectricBoxPuzzle {

class ElectricBoxManager;

class WirePlug : public Piece<ElectricBoxManager, SwapPiece> {
public:
    Ref<SoundClip> FIELD(wireTapSound);
    Ref<SoundClip> FIELD(wireSwapSound);

    void ShowChosen(Choice choice) override;
};

class ElectricBoxManager : public Puzzle {
public:
    Ref<Object> REQUIRED(wireParent);
    Ref<WirePlug> REQUIRED(wirePlugPrefab);
    std::vector<Ref<Sprite>> FIELD(wirePlugColors); // by the socket where the plug starts
    std::vector<Vec2> FIELD(wirePositions);         // the places of the sockets

    ElectricBoxManager() : Puzzle({.id = "Sanantonio-electricboxpuzzle"}) {}

private:
    bool SetUp() override;
    void LayOut() override { mPlugs.LayOut(); }
    void ShowSolved() override { mPlugs.PutHome(); }

    Swaps mPlugs;
};

} // namespace com::quarrow::kh::SanAntonioElectricBoxPuzzle
