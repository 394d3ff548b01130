// A gateway with a picture that is cut into disks. The player turns them with a finger; near its right angle a disk locks, and
// when all have, the story goes on.
#include "App/Sound/OptionalSound.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Flow/Block.h"
#include "Flow/Flowchart.h"
#include "Games/Base/Prelude.h"

#include <fmt/format.h>

namespace com::quarrow::Dunmarra::DQ_CH6_SC1_PP4_Gateway_Popup {

class DiskManager;

class Disk : public Component, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    int FIELD(ID); // the story's variable "Disk_2" tells that disk 2 is locked
    Ref<DiskManager> REQUIRED(_DiskManager);
    Ref<Collider> REQUIRED(_Collider);
    std::array<float, 3> FIELD(_CorrectRotation); // degrees; the third is the one that counts
    bool FIELD(HasCorrectRotation, false);

    void initialize();

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent&) override;
    void Frame() override;
    void Drop();
    float AngleOf(const PointerEvent& event) const { return (event.world - Owner()->Position()).Angle(); }

    float mAngleOffset = 0, mTargetRotation = 0;
    bool mIsDragging = false;
};

class DiskManager : public Component {
public:
    float FIELD(RotationThreshold, 1.5f); // degrees that a held disk turns in a sixtieth of a second, at most
    Ref<Flow::Block> FIELD(exeuteBlock);
    Ref<Flow::Flowchart> REQUIRED(Flowchart);
    std::vector<Ref<Disk>> FIELD(Disks);
    Ref<SoundClip> FIELD(SelectingClip); // heard while a disk is held
    Ref<HintSystem> FIELD(_HintSystem);

    void PlaySound() { PlaySoundIfSet(SelectingClip); }
    void StopSound() {
        if (SelectingClip)
            VelloSoundManager::StopAllSounds();
    }
    void HideHint() {
        if (_HintSystem)
            _HintSystem->HideHint();
    }
    void SetVariable(int id) { Flowchart->Set(fmt::format("Disk_{}", id), true); }
    void CheckForCompletion();

private:
    void Started() override {
        for (const Ref<Disk>& disk : Disks)
            disk->initialize();
    }
};

COMPONENT(Disk, initialize)
COMPONENT(DiskManager, PlaySound, StopSound, HideHint, SetVariable, CheckForCompletion)

void DiskManager::CheckForCompletion() {
    if (!std::ranges::all_of(Disks, &Disk::HasCorrectRotation))
        return;
    StopSound();
    RunBlock(exeuteBlock);
}

void Disk::initialize() {
    Owner()->SetLocalAngle(0);
    mTargetRotation = 0;
}

void Disk::OnPointerDown(PointerEvent& event) {
    _DiskManager->HideHint();
    if (HasCorrectRotation)
        return;
    mIsDragging = true;
    _DiskManager->PlaySound();
    if (_Collider->Contains(event.world))
        mAngleOffset = Owner()->Angle() - AngleOf(event);
}

void Disk::OnDrag(PointerEvent& event) {
    if (!HasCorrectRotation && _Collider->Contains(event.world))
        mTargetRotation = AngleOf(event) + mAngleOffset;
}

void Disk::OnPointerUp(PointerEvent&) {
    if (mIsDragging)
        Drop();
}

void Disk::Drop() {
    mIsDragging = false;
    mTargetRotation = Owner()->Angle();
    _DiskManager->StopSound();
}

void Disk::Frame() {
    static constexpr float cNear = 5; // degrees
    if (!mIsDragging || HasCorrectRotation)
        return;
    auto isNear = [this] { return std::abs(ShortestTurn(Owner()->Angle(), _CorrectRotation[2])) < cNear; };
    // In short steps, so that it doesn't turn past its place in a long frame.
    float way = _DiskManager->RotationThreshold * World::Current().FrameTime() * World::cUsualFrameRate;
    for (; way > 0 && !isNear(); way -= cNear)
        Owner()->SetAngle(MoveAngleTowards(Owner()->Angle(), mTargetRotation, std::min(way, cNear)));
    if (!isNear())
        return;
    Owner()->SetAngle(_CorrectRotation[2]);
    HasCorrectRotation = true;
    Drop(); // now, because it stops all sounds: when the finger lifts, the story may already play its own
    _DiskManager->SetVariable(ID);
    _DiskManager->CheckForCompletion();
}

} // namespace com::quarrow::Dunmarra::DQ_CH6_SC1_PP4_Gateway_Popup
