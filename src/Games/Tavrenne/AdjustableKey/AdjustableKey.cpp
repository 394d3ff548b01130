/*
 * Builds the key, its buttons and the cylinders in SetUp, then moves them by position numbers from
 * 0 to 4. A click on an arrow goes to MoveSlot, which moves a tooth and then the cylinders of its
 * column. The view button runs ChangeView, which slides the two views and the key past the screen
 * and compares the teeth with the solution on arrival inside. The teeth hold the state of the
 * puzzle, and the cylinders are derived from them.
 */
#include "AdjustableKey.h"

namespace com::quarrow::kh2::LockPickingPuzzle {

DATA_ASSET(KeySlotData)
DATA_ASSET(LockCylinderData)
COMPONENT(KeySlot)
COMPONENT(KeyBar)
COMPONENT(LockCylinder)
COMPONENT(KeySlotButton)
COMPONENT(ViewButton)
COMPONENT(KeyLockPuzzleManager)

namespace {

constexpr float cViewWidth = 14.5f; // the inside view lies so far to the left of the outside one
const Vec2 cKeyBarRest = {-0.6f, -0.2f};

// Without the picture, the template keeps its own.
void Draw(Ref<SpriteRenderer> renderer, Ref<Sprite> picture) {
    if (renderer && picture)
        renderer->_Sprite = picture;
}

// The inside view is placed at this value minus cViewWidth: outside shown gives 0 and -14.5,
// inside shown gives 14.5 and 0.
float OutsideX(CurrView shown) { return shown == CurrView::Outside ? 0 : cViewWidth; }

} // namespace

void KeySlot::InitKeySlot(const KeySlotData::KeySlotInfo& info, const std::array<float, cPositions>& yPosns) {
    mInfo = info;
    mHeights = yPosns;
}

// The position is an index and isn't checked here. MoveKeySlot clamps it, and SetUp checks those
// of the solution.
void KeySlot::SetKeySlot(int position) {
    keySlotPosition = position;
    Owner()->SetLocalPosition({mInfo.slotXPos, mHeights[position]});
    Draw(keySlotRender, mInfo.keySlotPositions[position]);
}

std::vector<Ref<KeySlot>> KeyBar::InitKeySlots(const KeySlotData& data) {
    std::vector<Ref<KeySlot>> slots;
    for (const KeySlotData::KeySlotInfo& info : data.keySlotData | std::views::take(cColumns)) {
        slots.push_back(Spawn(keySlotPrefab, Owner()));
        slots.back()->InitKeySlot(info, data.slotYPosns);
    }
    return slots;
}

void LockCylinder::InitLockCylinder(const LockCylinderData::LockCylinderInfo& info, float x, const std::array<float, 3>& yPosns) {
    Draw(lockCylinderRender, info.cylinderImg);
    // Limited to one step either way, so that the product in MoveLockCylinder can't exceed 2, the
    // last of the three heights.
    mDirection = std::clamp(info.moveDir, -1, 1);
    mHeights = yPosns;
    Owner()->SetLocalPosition({x, yPosns[0]});
}

void LockCylinder::MoveLockCylinder(int keyPosition) {
    // With direction 1, position 4 gives (4 - 2) * 1 = 2, the farthest height, and position 1
    // gives -1, which becomes 0, the rest. Direction 0 leaves the cylinder at rest.
    int pushed = std::max((keyPosition - cMiddle) * mDirection, 0);
    Owner()->SetLocalPosition({Owner()->LocalPosition().x, mHeights[pushed]});
}

Routine LockButton::ShowPress() {
    // Held until the routine ends, so the puzzle counts as busy while the pressed picture shows.
    Puzzle::Lock busy = Game()->Busy();
    co_await ShowFor(pressedState, 0.25);
}

void KeySlotButton::InitButton(Ref<Sprite> face, int slotIndex, int direction, Ref<SoundClip> clip) {
    Draw(buttonRender, face);
    mSlotIndex = slotIndex;
    mDirection = direction;
    mPressSound = clip;
    SetShown(pressedState, false);
}

void KeySlotButton::OnPointerClick(PointerEvent&) {
    // A wide screen reaches as far as the buttons of the view that has slid away.
    if (!Game()->TakesInput() || Game()->puzzleView != CurrView::Outside)
        return;
    Puzzle::PlaySound(mPressSound);
    Schedule(ShowPress());
    Game()->MoveSlot(mSlotIndex, mDirection);
}

void ViewButton::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Schedule(ShowPress());
    Schedule(Game()->ChangeView());
}

bool KeyLockPuzzleManager::SetUp() {
    if (keySlotDict->keySlotData.size() < cColumns)
        return WrongData("keySlotData needs {} slots", cColumns);
    if (!AreIndexes({solnSlotPosns.begin(), solnSlotPosns.end()}, cPositions))
        return WrongData("solnSlotPosns has to name positions from 0 to {}", cPositions - 1);
    mKeySlots = keyBar->InitKeySlots(*keySlotDict);
    InitControlButtons();
    InitLockCylinders();
    return true;
}

void KeyLockPuzzleManager::InitControlButtons() {
    for (int i = 0; i < cColumns; i++)
        Spawn(keySlotButtonPrefab, outsideLockTransform, {buttonXPosns[i], buttonTopRowYPos})
            ->InitButton(buttonDown, i, 1, ArrowUpClip);
    for (int i = 0; i < cColumns; i++)
        Spawn(keySlotButtonPrefab, outsideLockTransform, {buttonXPosns[i], buttonBottomRowYPos})
            ->InitButton(buttonUp, i, -1, ArrowDownClip);
}

void KeyLockPuzzleManager::InitLockCylinders() {
    if (!cylinderDict || !lockCylinderPrefab)
        return;
    for (const LockCylinderData::LockCylinderInfo& info : cylinderDict->cylinderData) {
        // Taken before the push, so it is the index of the new cylinder. Number 5 lands in column
        // 1 of the bottom row.
        size_t i = mCylinders.size();
        mCylinders.push_back(Spawn(lockCylinderPrefab, insideLockTransform));
        mCylinders.back()->InitLockCylinder(info, lockCylinderXPosns[i % cColumns],
                                            i < cColumns ? topCylinderYPosns : bottomCylinderYPosns);
    }
}

void KeyLockPuzzleManager::LayOut() { Arrange({cMiddle, cMiddle, cMiddle, cMiddle}, CurrView::Outside); }

void KeyLockPuzzleManager::ShowSolved() {
    Arrange(solnSlotPosns, CurrView::Inside);
    PutKeyBack();
}

void KeyLockPuzzleManager::Arrange(const std::array<int, cColumns>& positions, CurrView view) {
    ShowView(view);
    for (int i = 0; i < cColumns; i++) {
        // The tooth has to be set first, as MoveCylinders reads its position.
        mKeySlots[i]->SetKeySlot(positions[i]);
        MoveCylinders(i);
    }
}

void KeyLockPuzzleManager::MoveSlot(int index, int direction) {
    mKeySlots[index]->MoveKeySlot(direction);
    MoveCylinders(index);
}

void KeyLockPuzzleManager::MoveCylinders(int column) {
    // Column 1 drives the cylinders 1 and 5. The cylinders are optional, so either index may lie
    // beyond the list.
    for (int i : {column, column + cColumns})
        if (i < std::ssize(mCylinders))
            mCylinders[i]->MoveLockCylinder(mKeySlots[column]->keySlotPosition);
}

Routine KeyLockPuzzleManager::ChangeView() {
    CurrView to = puzzleView == CurrView::Outside ? CurrView::Inside : CurrView::Outside;
    {
        // The locks last to the end of this block, so they are released before the solution is
        // checked.
        Lock busy = Busy(), dead = DeadButtons(), noInput = SceneInputOff();
        PlaySound(to == CurrView::Inside ? TransitionInClip : TransitionOutClip);
        // On the way in, the key leaves before the views move: from -0.6 to -15.1, which is to the
        // left of the outside view.
        if (to == CurrView::Inside)
            co_await Play(LocalMoveXTo(keyBar->Owner(), cKeyBarRest.x - cViewWidth, 1));
        // As a child of the inside view, the key travels along with the slide in both directions.
        keyBar->Owner()->SetParent(insideLockTransform);
        co_await SlideViews(to);
        // The inside view now lies at -14.5, and the key moves within it to 13.9. Together that is
        // -0.6, the place where PutKeyBack leaves it under its own parent.
        if (to == CurrView::Outside)
            co_await Play(LocalMoveXTo(keyBar->Owner(), cKeyBarRest.x + cViewWidth, 1));
        ShowView(to);
        PutKeyBack();
    }
    if (to == CurrView::Inside)
        ValidateSolution();
}

Routine KeyLockPuzzleManager::SlideViews(CurrView to) {
    // Not awaited, so that both views move together. They take equally long, and the wait for the
    // second covers the first.
    Play(LocalMoveXTo(outsideLockTransform, OutsideX(to), 1));
    co_await Play(LocalMoveXTo(insideLockTransform, OutsideX(to) - cViewWidth, 1));
}

void KeyLockPuzzleManager::ShowView(CurrView view) {
    // ChangeView gets here only after its slide, so until then puzzleView still names the view
    // that is being left.
    puzzleView = view;
    outsideLockTransform->SetLocalPosition({OutsideX(view), 0});
    insideLockTransform->SetLocalPosition({OutsideX(view) - cViewWidth, 0});
}

void KeyLockPuzzleManager::PutKeyBack() {
    // The parent comes first, because the rest position is local to it.
    keyBar->Owner()->SetParent(mainParent);
    keyBar->Owner()->SetLocalPosition(cKeyBarRest);
}

void KeyLockPuzzleManager::ValidateSolution() {
    if (std::ranges::equal(mKeySlots, solnSlotPosns, {}, &KeySlot::keySlotPosition))
        Completed();
}

} // namespace com::quarrow::kh2::LockPickingPuzzle
