#pragma once
// Six pieces of a fingerprint, and six places on a scanner. The player drags a piece; let go near a free place, it glides onto
// it, and stays where it is otherwise. Solved when each place holds its own piece.
// "Zambia-FingerprintPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::zambiafingerprintpuzzle {

class ZambiaFingerPrintManager;

class ZambiaFingerPrintEntity : public Piece<ZambiaFingerPrintManager, Draggable> {
public:
    int FIELD(_EntityIndex);

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override { return Clamped(place, {{-7, -4}, {7, 4}}); }
    void LetGo(bool forced) override;
};

class ZambiaFingerPrintSnapPoint : public Component {
public:
    Ref<ZambiaFingerPrintEntity> AttachedEntity;
};

class ZambiaFingerPrintManager : public Puzzle {
public:
    std::vector<Ref<ZambiaFingerPrintEntity>> REQUIRED(fingerPrint);
    std::vector<Ref<ZambiaFingerPrintSnapPoint>> REQUIRED(_PossiblePositions);
    std::vector<Vec2> FIELD(outputPosition); // by piece: where a skip moves it
    Ref<SoundClip> FIELD(_fingerprintPickSound);
    Ref<SoundClip> FIELD(_fingerprintDropSound);

    ZambiaFingerPrintManager() : Puzzle({.id = "Zambia-FingerprintPuzzle"}) {}
    void EndDragPaper();

    void Snap(Ref<ZambiaFingerPrintEntity> piece);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Routine GlideOnto(Ref<ZambiaFingerPrintEntity> piece, Ref<ZambiaFingerPrintSnapPoint> place);
    bool IsPrintWhole() const;
};

} // namespace com::quarrow::ozc::zambiafingerprintpuzzle
