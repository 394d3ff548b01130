/*
 * Runs a puzzle in which a tap carries the stones of one button's ring on by one slot. SetUp turns
 * the ids in m_PieceData into a start stone and a goal stone for each slot, and LayOut or
 * ShowSolved puts one or the other in place. Move, CheckForComplete and the layouts share
 * Slots::_CurrentTriangle, which tells what lies where.
 */
#include "TriangleStones.h"

#include "Games/Mechanics/CarryRound.h"

namespace com::quarrow::KH2_CH8_SC3_PZ9_Triangle_Wall_Puzzle {

DATA_ASSET(PieceData)
COMPONENT(Triangle)
COMPONENT(Slots)
COMPONENT(SwapTriangle)
COMPONENT(TrianglePuzzleManager)

void Slots::Put(Ref<Triangle> stone) {
    _CurrentTriangle = stone;
    // Local positions are copied as they are, so stones and slots have to lie in the same parent
    // space.
    stone->Owner()->SetLocalPosition(Owner()->LocalPosition());
}

void SwapTriangle::ShowPressed(bool pressed) { SetPicture(Picture(), pressed ? m_TapSprite : m_InitialSprite); }

void SwapTriangle::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_ButtonPressingAudio);
    ShowPressed(true);
}

void SwapTriangle::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Schedule(Game()->Move(this));
}

void SwapTriangle::SwapTriangles() { CarryRound(_Slots, &Slots::_CurrentTriangle); }

bool TrianglePuzzleManager::SetUp() {
    // The shortest list decides: 9 slots with 8 start ids and 9 final ids leave 8 slots. A slot
    // that is cut off gets no _InitialTriangle, and the check of the rings below finds it by that.
    m_Slots.resize(std::min({m_Slots.size(), m_PieceData->PieceId.size(), m_PieceData->Final_State_PiceId.size()}));
    for (int i = 0; const Ref<Slots>& slot : m_Slots) {
        slot->_InitialTriangle = StoneWith(m_PieceData->PieceId[i]);
        slot->_FinalTriangle = StoneWith(m_PieceData->Final_State_PiceId[i++]);
        if (!slot->_InitialTriangle || !slot->_FinalTriangle)
            return WrongData("m_PieceData names a stone that isn't among m_Triangles");
    }
    for (const Ref<SwapTriangle>& button : m_SwapButtons)
        for (const Ref<Slots>& slot : button->_Slots)
            if (!slot->_InitialTriangle)
                return WrongData("{} isn't among m_Slots, or has no stone in m_PieceData", slot->Who());
    return true;
}

Ref<Triangle> TrianglePuzzleManager::StoneWith(int id) const {
    auto found = std::ranges::find(m_Triangles, id, &Triangle::_PieceId);
    return found == m_Triangles.end() ? Ref<Triangle>() : *found;
}

void TrianglePuzzleManager::LayOut() {
    for (const Ref<SwapTriangle>& button : m_SwapButtons)
        button->ShowPressed(false);
    for (const Ref<Slots>& slot : m_Slots)
        slot->Put(slot->_InitialTriangle);
}

void TrianglePuzzleManager::ShowSolved() {
    for (const Ref<Slots>& slot : m_Slots)
        slot->Put(slot->_FinalTriangle);
}

Routine TrianglePuzzleManager::Move(Ref<SwapTriangle> button) {
    Lock busy = Busy(), noInput = SceneInputOff();
    // The slots change first, so _CurrentTriangle already names the stone that has to arrive,
    // while the pictures still lie in their old places. Slots A, B, C with stones 1, 2, 3 now hold
    // 3, 1, 2, and stone 3 travels to A.
    button->SwapTriangles();
    OnTop last(button->_Slots.front()->_CurrentTriangle->Owner()); // it passes the others on its way to the first slot
    for (const Ref<Slots>& slot : button->_Slots) {
        std::vector<Vec2> way = {slot->Owner()->LocalPosition()};
        if (slot == button->_Slots.front() && _MidPoint)
            way.insert(way.begin(), _MidPoint->LocalPosition());
        Play(MoveAlong(slot->_CurrentTriangle->Owner(), way, _TweenDuration, {.ease = Ease::Linear}, {.local = true}));
        PlaySound(_TriangleSettleAudio);
    }
    // The moves run side by side, so one wait covers them all: 0.8 + 0.2 = 1 second by default.
    // The locks are locals and last beyond the check.
    co_await Seconds(_TweenDuration + 0.2);
    CheckForComplete();
}

void TrianglePuzzleManager::CheckForComplete() {
    if (std::ranges::all_of(m_Slots, [](const Ref<Slots>& slot) { return slot->_CurrentTriangle == slot->_FinalTriangle; }))
        Completed();
}

} // namespace com::quarrow::KH2_CH8_SC3_PZ9_Triangle_Wall_Puzzle
