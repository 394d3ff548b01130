#include "FortWorthDial.h"

#include <charconv>

namespace com::quarrow::kh::fortworthdialpuzzle {

COMPONENT(NumberSlot)
COMPONENT(Dial)
COMPONENT(DialRotationManager, ResetPuzzle)

static constexpr float cWrongSeconds = 1;
static constexpr int cFirstFlippedSlot = 4; // the right end of the row: the picture of the left end, mirrored

// ---- A place in the row ----

void NumberSlot::InitNumSlot(Ref<Sprite> correct, Ref<Sprite> wrong, bool flip) {
    correctNum = correct;
    incorrectNum = wrong;
    if (numberSlotBG && flip)
        numberSlotBG->_FlipX = true;
    Show("", nullptr);
}

void NumberSlot::SetNumberSlotDisplay(int value, bool isCorrect) {
    Show(std::to_string(value), isCorrect ? correctNum : incorrectNum);
}

void NumberSlot::Show(const std::string& number, Ref<Sprite> background) {
    SetText(numText, number);
    SetPicture(numberSlotBG, background);
}

// ---- The dial ----

void Dial::OnPointerDown(PointerEvent& event) {
    m_CurrentNumber = -1;
    for (const Ref<Collider>& pressed : CollidersAt(event.world, {m_NumberLayerMask})) {
        m_CurrentNumberTransform = pressed->Owner();
        const std::string& name = m_CurrentNumberTransform->Name();
        std::from_chars(name.data(), name.data() + name.size(), m_CurrentNumber);
        return;
    }
}

void Dial::ColorNumber(Color color) { SetColor(EntryOf(m_NumberLabels, m_CurrentNumber), color); }

bool Dial::Grip() {
    if (!Game()->TakesInput() || m_CurrentNumber < 0)
        return false;
    Puzzle::PlaySound(dialRotationSound);
    ColorNumber(m_HighlighedColor);
    rotDir = 0;
    mAhead = 0;
    Follow();
    return true;
}

void Dial::Turn(float degrees) {
    if (rotDir == 0 && degrees != 0)
        rotDir = degrees > 0 ? 1 : -1;
    mAhead += degrees * static_cast<float>(rotDir);
    if (mAhead > 0)
        SpringDial::Turn(std::exchange(mAhead, 0) * static_cast<float>(rotDir));
}

bool Dial::MeetsStop() {
    const LayerMask& stop = rotDir > 0 ? m_LeftPointerLayerMask : m_RightPointerLayerMask;
    if (CollidersAt(m_CurrentNumberTransform->Position(), {stop}).empty())
        return false;
    Schedule(ResetDial());
    Game()->Enter({rotDir, m_CurrentNumber});
    return true;
}

void Dial::LetGo(bool forced) {
    if (StopFollowing(forced))
        Schedule(ResetDial());
}

Routine Dial::ResetDial() {
    Puzzle::Lock busy = Game()->Busy();
    ColorNumber({});
    co_await SpringBack();
}

// ---- The entry class ----

bool DialRotationManager::SetUp() {
    if (solnMoves.empty() || std::ssize(solnMoves) > numberSlotCount)
        return WrongData("solnMoves needs a move or more, and no more than the {} slots", numberSlotCount);
    for (int slot = 0; slot < numberSlotCount; slot++)
        spawnedNumSlots.push_back(Spawn(numberSlotPrefab, numberDisplayGrid, {SlotPlace(slot), 0}));
    return true;
}

void DialRotationManager::LayOut() {
    dial->InitDial();
    InitPuzzle();
}

void DialRotationManager::Opened() {
    if (!m_ResetRoutine.IsRunning())
        return;
    m_ResetRoutine.Stop();
    InitPuzzle();
}

void DialRotationManager::ShowSolved() {
    dial->InitDial();
    playerMoves = solnMoves;
    ValidateSolution(true);
}

void DialRotationManager::InitPuzzle() {
    playerMoves.clear();
    for (int i = 0; const Ref<NumberSlot>& slot : spawnedNumSlots) {
        bool isEnd = i == 0 || i >= cFirstFlippedSlot;
        slot->InitNumSlot(isEnd ? correctEndNumSlot : correctMiddleNumSlot, isEnd ? incorrectEndNumSlot : incorrectMiddleNumSlot,
                          i >= cFirstFlippedSlot);
        i++;
    }
}

void DialRotationManager::Enter(SolnMove move) {
    playerMoves.push_back(move);
    ValidateSolution(false);
}

// Each time, all moves are compared again, and the sound of each right one is played again.
void DialRotationManager::ValidateSolution(bool skipped) {
    for (size_t i = 0; i < playerMoves.size(); i++) {
        bool isRight = playerMoves[i] == solnMoves[i];
        spawnedNumSlots[i]->SetNumberSlotDisplay(playerMoves[i].numVal, isRight);
        if (!skipped)
            PlaySound(isRight ? correctFeedbackSound : wrongFeedbackSound);
        if (!isRight) {
            m_ResetRoutine = Schedule(ResetDelay());
            return;
        }
    }
    if (playerMoves.size() == solnMoves.size())
        Completed();
}

Routine DialRotationManager::ResetDelay() {
    Lock busy = Busy();
    co_await Seconds(cWrongSeconds);
    InitPuzzle();
}

float DialRotationManager::SlotPlace(int slot) const {
    if (slot == 0)
        return edgeNumberSlotsWidth / 2;
    if (slot >= cFirstFlippedSlot)
        return edgeNumberSlotsWidth * 1.5f + middleNumberSlotsWidth * 3;
    return edgeNumberSlotsWidth + middleNumberSlotsWidth * (static_cast<float>(slot) - 0.5f);
}

} // namespace com::quarrow::kh::fortworthdialpuzzle
