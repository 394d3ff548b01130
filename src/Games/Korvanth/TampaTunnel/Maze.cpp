#include "Maze.h"

namespace com::quarrow::ozc::tampatunnelpuzzle {

COMPONENT(Level)
COMPONENT(Tile)

using enum PuzzleState;
using enum TileType;

static constexpr Color cUsedColor = {0.5f, 0.5f, 0.5f};

Vec2 StepOf(Direction direction) {
    static constexpr std::array<Vec2, 4> cSteps = {{{-1, 0}, {1, 0}, {0, 1}, {0, -1}}};
    return cSteps.at(static_cast<size_t>(direction));
}

// ---- A tile as its level begins ----

bool Tile::LacksDoor() const {
    return !doorTile && (tileType == DOOR_SWITCH || tileType == STONE_DOOR_SWITCH || tileType == SCROOL_HOLDER);
}

void Tile::OnPuzzleStateChanged(PuzzleState state) {
    if ((state == SHOW || state == LEVEL_START) && Owner()->IsActive())
        Show();
}

void Tile::Show() {
    mStone = nullptr;
    mIsDoorOpen = true;
    switch (tileType) {
    case DOOR: OpenDoor(false, false); break;
    case DOOR_SWITCH:
    case STONE_DOOR_SWITCH: ActivateDoorSwitch(true); break;
    case POOL: ActivatePool(true); break;
    case SCROOL_HOLDER: SetScroll(false); break;
    case STONE: SetStone(stoneOnTile, false); break;
    case FLOOR:
    case DESTINATION: break;
    }
}

// ---- What can change on it ----

void Tile::OpenDoor(bool open, bool closeAgain) {
    mIsDoorOpen = open;
    SetShown(door, !open);
    StretchFloor(open, open || closeAgain);
}

void Tile::ActivateDoorSwitch(bool activate) {
    mIsSwitchActive = activate;
    Ref<SpriteRenderer> picture = door ? door->GetBelow<SpriteRenderer>() : nullptr;
    if (!picture)
        return;
    if (!mDefaultColor)
        mDefaultColor = picture->_Color;
    picture->_Color = activate ? *mDefaultColor : cUsedColor;
}

void Tile::ActivatePool(bool activate) {
    mIsPoolOpen = activate;
    SetShown(pool, activate);
    StretchFloor(!activate, !activate);
}

void Tile::SetScroll(bool collect) {
    mIsScrollCollected = collect;
    if (collect)
        doorTile->OpenDoor(true, false);
    if (!scrollOnTile)
        return;
    Ref<Object> scroll = scrollOnTile->Owner();
    scrollOnTile->_Color = collect ? cUsedColor : Color();
    if (scroll->ChildCount() > 0)
        scroll->Child(0)->SetActive(!collect);
    if (!collect)
        scroll->SetBoardPosition(Owner()->BoardPosition());
}

void Tile::StretchFloor(float width, bool smoothly) {
    if (!floor)
        return;
    TweensOf(floor).Kill();
    if (smoothly)
        Play(ScaleXTo(floor, width, doorOpenDuration));
    else
        floor->SetScale({width, 1});
}

void Tile::PressSwitch() {
    Puzzle::PlaySound(tileAudio);
    ActivateDoorSwitch(false);
    doorTile->OpenDoor(true, false);
}

// ---- Stones ----

void Tile::MoveStone(Tile& next, float duration) {
    Ref<Object> stone = std::exchange(mStone, nullptr);
    next.SetStone(stone, true);
    Play(BoardMoveTo(stone, next.Owner()->BoardPosition(), duration));
}

void Tile::SetStone(Ref<Object> stone, bool moveByPlayer) {
    mStone = stone;
    if (!stone)
        return;
    if (!moveByPlayer) {
        TweensOf(stone).Kill();
        stone->SetActive(true);
        stone->SetBoardPosition(Owner()->BoardPosition());
    } else if (mIsSwitchActive)
        PressSwitch();
    else if (mIsPoolOpen) {
        LogInfo("Tile name: {}", Owner()->Name());
        Puzzle::PlaySound(tileAudio);
        mStone = nullptr;
        stone->SetActive(false);
        ActivatePool(false);
    }
}

// ---- The figure comes and goes ----

void Tile::PlayerEnter() {
    if (mIsSwitchActive)
        PressSwitch();
    else if (tileType == POOL && mIsPoolOpen) {
        Puzzle::PlaySound(tileAudio);
        Raise(DIE);
    } else if (tileType == SCROOL_HOLDER && !mIsScrollCollected) {
        Puzzle::PlaySound(tileAudio);
        SetScroll(true);
        Raise(SCROLL_COLLECTED);
    } else if (tileType == DESTINATION) {
        Puzzle::PlaySound(tileAudio);
        Raise(LEVEL_CLEARED);
    }
}

void Tile::PlayerExit() {
    if (tileType != STONE_DOOR_SWITCH || mIsSwitchActive)
        return;
    Puzzle::PlaySound(tileAudio);
    ActivateDoorSwitch(true);
    doorTile->OpenDoor(false, true);
}

} // namespace com::quarrow::ozc::tampatunnelpuzzle
