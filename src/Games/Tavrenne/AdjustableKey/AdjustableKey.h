#pragma once
// A key with four teeth, which the buttons above and below it move through five positions. The view button slides the key into
// the lock, where the teeth push eight cylinders aside, and out again. Solved when it arrives inside with the right teeth.
// "KH2_CH6_SC2_PZ4_Lock_Picking_Puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::LockPickingPuzzle {

class KeyLockPuzzleManager;

constexpr int cColumns = 4, cPositions = 5, cMiddle = 2;

class KeySlotData : public DataAsset {
public:
    struct KeySlotInfo {
        std::array<Ref<Sprite>, cPositions> FIELD(keySlotPositions); // its picture in each position
        float FIELD(slotXPos, 0);
    };
    std::vector<KeySlotInfo> FIELD(keySlotData);
    std::array<float, cPositions> FIELD(slotYPosns); // the height of each position
};

class LockCylinderData : public DataAsset {
public:
    struct LockCylinderInfo {
        Ref<Sprite> FIELD(cylinderImg);
        int FIELD(moveDir, 0); // 1: the positions 3 and 4 move it; -1: 1 and 0; 0: none
    };
    std::vector<LockCylinderInfo> FIELD(cylinderData); // the top row, then the bottom row
};

// A tooth of the key.
class KeySlot : public Component {
public:
    Ref<SpriteRenderer> FIELD(keySlotRender);

    void InitKeySlot(const KeySlotData::KeySlotInfo& info, const std::array<float, cPositions>& yPosns);
    void SetKeySlot(int position);
    void MoveKeySlot(int direction) { SetKeySlot(std::clamp(keySlotPosition + direction, 0, cPositions - 1)); }

    int keySlotPosition = cMiddle;

private:
    KeySlotData::KeySlotInfo mInfo;
    std::array<float, cPositions> mHeights{};
};

class KeyBar : public Component {
public:
    Ref<KeySlot> REQUIRED(keySlotPrefab);

    std::vector<Ref<KeySlot>> InitKeySlots(const KeySlotData& data);
};

class LockCylinder : public Component {
public:
    Ref<SpriteRenderer> FIELD(lockCylinderRender);

    void InitLockCylinder(const LockCylinderData::LockCylinderInfo& info, float x, const std::array<float, 3>& yPosns);
    void MoveLockCylinder(int keyPosition);

private:
    int mDirection = 0;
    std::array<float, 3> mHeights{};
};

// What the two kinds of button share.
class LockButton : public Piece<KeyLockPuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> FIELD(pressedState);

protected:
    Routine ShowPress();
};

class KeySlotButton : public LockButton {
public:
    Ref<SpriteRenderer> FIELD(buttonRender);

    void InitButton(Ref<Sprite> face, int slotIndex, int direction, Ref<SoundClip> clip);

private:
    void OnPointerClick(PointerEvent&) override;

    int mSlotIndex = 0, mDirection = 1;
    Ref<SoundClip> mPressSound;
};

class ViewButton : public LockButton {
    void OnPointerClick(PointerEvent&) override;
};

enum class CurrView { Outside, Inside };

class KeyLockPuzzleManager : public Puzzle {
public:
    Ref<SoundClip> FIELD(ArrowDownClip), FIELD(ArrowUpClip); // heard at the bottom row and at the top row
    Ref<SoundClip> FIELD(TransitionInClip), FIELD(TransitionOutClip);
    Ref<LockCylinderData> FIELD(cylinderDict);
    Ref<KeySlotData> REQUIRED(keySlotDict);
    Ref<KeySlotButton> REQUIRED(keySlotButtonPrefab);
    Ref<LockCylinder> FIELD(lockCylinderPrefab);
    Ref<Sprite> FIELD(buttonUp), FIELD(buttonDown); // the faces of the bottom row and of the top row
    Ref<KeyBar> REQUIRED(keyBar);
    Ref<Object> REQUIRED(mainParent); // the parent of the key bar at rest
    Ref<Object> REQUIRED(outsideLockTransform);
    Ref<Object> REQUIRED(insideLockTransform);
    std::array<float, cColumns> FIELD(buttonXPosns, {-4.525f, -1.59f, 1.335f, 4.35f});
    float FIELD(buttonTopRowYPos, 3);
    float FIELD(buttonBottomRowYPos, -3.4f);
    std::array<float, cColumns> FIELD(lockCylinderXPosns, {-4.6f, -1.58f, 1.3f, 4.3f});
    std::array<float, 3> FIELD(topCylinderYPosns, {1.82f, 2.65f, 3.42f});
    std::array<float, 3> FIELD(bottomCylinderYPosns, {-2.23f, -2.93f, -3.83f});
    std::array<int, cColumns> FIELD(solnSlotPosns, {0, 1, 4, 1}); // the position of each tooth that opens the lock

    KeyLockPuzzleManager() : Puzzle({.id = "KH2_CH6_SC2_PZ4_Lock_Picking_Puzzle", .completion = cButtonsBackLast}) {}

    void MoveSlot(int index, int direction);
    Routine ChangeView();

    CurrView puzzleView = CurrView::Outside;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void InitControlButtons();
    void InitLockCylinders();
    void Arrange(const std::array<int, cColumns>& positions, CurrView view);
    void MoveCylinders(int column);
    Routine SlideViews(CurrView to);
    void ShowView(CurrView view);
    void PutKeyBack();
    void ValidateSolution();

    std::vector<Ref<KeySlot>> mKeySlots;
    std::vector<Ref<LockCylinder>> mCylinders;
};

} // namespace com::quarrow::kh2::LockPickingPuzzle
