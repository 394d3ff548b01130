/*
 * A tap turns a knob, then power is worked out again from that knob outwards: a check reads the
 * parent's isConnected, stores its own result and goes on to the children. KnobSetup holds the
 * list of knobs, sets their starting angles and asks after a turn whether all of them have power.
 * It asks isConnected, not the angles, so CheckAngle has to run first.
 */
#include "KnobLights.h"

#include "Games/Mechanics/Turnable.h"

namespace Quarrow::KH2::Puzzles::CH1::PZ6::LightPuzzle {

DATA_ASSET(KnobLevel)
COMPONENT(KnobLightPuzzle)
COMPONENT(KnobSetup, PlayRotateSound)
COMPONENT(LightPuzzlemanagerCh1)

// ---- A knob ----

void KnobLightPuzzle::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Turn());
}

Routine KnobLightPuzzle::Turn() {
    Puzzle::Lock busy = Game()->Busy();
    Game()->m_knobmanager->PlayRotateSound();
    int angle = static_cast<int>(Owner()->LocalAngle());
    co_await Play(LocalTurnTo(Owner(), angle + m_angleToRotate, 0.25f));
    CheckAngle();
    Game()->m_knobmanager->CheckForCompletion();
}

void KnobLightPuzzle::CheckAngle() {
    if (std::exchange(mIsChecking, true)) // content has wired it in a circle
        return;
    bool isRight =
        std::ranges::any_of(m_desiredZangles, [this](int angle) { return IsNearAngle(Owner()->LocalAngle(), angle, 1); });
    if (ParentKnob) // the source has none, and always has power
        isConnected = isRight && ParentKnob->isConnected;
    GlowObject(isConnected);
    // Comes after isConnected is set, because the children read it through ParentKnob. They are
    // visited when power is lost too, so their wires go dark.
    for (const Ref<KnobLightPuzzle>& knob : ChildKnobs)
        if (knob)
            knob->CheckAngle();
    mIsChecking = false;
}

void KnobLightPuzzle::GlowObject(bool on) { ShowAll(ConnectedNodesAndWires, on); }

// ---- The board ----

// Knobs that start right have power from the start.
void KnobSetup::InitializeKnobs() {
    if (m_levelData && m_levelData->KnobAngels.size() >= m_Knobs.size())
        for (size_t i = 0; i < m_Knobs.size(); i++)
            m_Knobs[i]->Owner()->SetLocalAngle(m_levelData->KnobAngels[i]);
    // All angles are set before the first check, since a check runs on into the children.
    for (const Ref<KnobLightPuzzle>& knob : m_Knobs)
        knob->CheckAngle();
}

void KnobSetup::CheckForCompletion() {
    if (std::ranges::all_of(m_Knobs, &KnobLightPuzzle::isConnected))
        Game()->Completed();
}

void KnobSetup::SkipGame() {
    for (const Ref<KnobLightPuzzle>& knob : m_Knobs) {
        // The source keeps its angle; its m_desiredZangles may be empty, and front() needs an
        // entry.
        if (knob->ParentKnob)
            knob->Owner()->SetLocalAngle(knob->m_desiredZangles.front());
        knob->isConnected = true;
        knob->GlowObject(true);
    }
}

// ---- The entry class ----

bool LightPuzzlemanagerCh1::SetUp() {
    // CheckAngle never switches a source on, so it must come with isConnected set.
    for (const Ref<KnobLightPuzzle>& knob : m_knobmanager->m_Knobs)
        if (knob->ParentKnob ? knob->m_desiredZangles.empty() : !knob->isConnected)
            return WrongData("each of m_Knobs but the source needs a ParentKnob and m_desiredZangles");
    return true;
}

} // namespace Quarrow::KH2::Puzzles::CH1::PZ6::LightPuzzle
