// The pieces of a fingerprint, of which one lies fixed in its place. The player taps the others to turn them, and drags them
// round it. Solved when all have snapped: a message appears. It can't be closed before. "Dhiga_FingerPrintPuzzle"
#include "Games/Beltrava/Assembling/Assembling.h"

namespace Quarrow::Puzzles::DanapurFingerPrintPuzzle {

class FingerPrintDragHandler : public Assembling::TurningPart {
public:
    bool FIELD(_IsFixed);
    std::optional<Color> FIELD(_SnappedColor); // the colour of a piece that is in its place

    void SetColliderState(bool on) override {
        const bool isLoose = on && !_IsFixed;
        TurningPart::SetColliderState(isLoose);
        if (!isLoose && _SnappedColor)
            SetColor(Picture(), *_SnappedColor);
    }
};

class DanapurFingerPrintManager : public Assembling::Assembly {
public:
    Ref<Object> FIELD(m_Message);
    Ref<SoundClip> FIELD(m_FingerPrint_Rotation);
    Ref<SoundClip> FIELD(m_FingerPrint_Fixed);

    DanapurFingerPrintManager()
        : Assembly({.id = "Dhiga_FingerPrintPuzzle", .completion = cButtonsBackLast, .hides = Buttons::Close},
                   {{-6, -2.5f}, {5.5f, 2.5f}}) {}

private:
    void Solved() override {
        SetShown(m_Message, true);
        Assembly::Solved();
    }
    void PlaySnapSound() override { PlaySound(m_FingerPrint_Fixed); }
    void PlayTurnSound() override { PlaySound(m_FingerPrint_Rotation); }
};

COMPONENT(FingerPrintDragHandler, SetColliderState)
COMPONENT(DanapurFingerPrintManager, CompletePuzzle, ResetPuzzle)

} // namespace Quarrow::Puzzles::DanapurFingerPrintPuzzle
