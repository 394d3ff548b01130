/*
 * Keeps what each tile holds and whether it is used, and lets it react to stones and to the
 * figure. Begin makes a tile unused again when a run or a level starts. From then on MoveStone
 * hands stones from tile to tile, while PlayerEnter and PlayerExit follow the figure. Both paths
 * change a tile through SetUsed, which keeps flag and picture in step, and switches and scrolls
 * pass the change on to their doorTile.
 */
#include "Maze.h"

namespace com::quarrow::ozc::tampatunnelpuzzle {

COMPONENT(Level)
COMPONENT(Tile)

using enum PuzzleState;
using enum TileType;

static constexpr Color cUsedColor = {0.5f, 0.5f, 0.5f};

Vec2 StepOf(Direction direction) {
    // In the order of Direction, whose value is the index: UP is the third entry, {0, 1}.
    static constexpr std::array<Vec2, 4> cSteps = {{{-1, 0}, {1, 0}, {0, 1}, {0, -1}}};
    return cSteps.at(static_cast<size_t>(direction));
}

bool Tile::LacksDoor() const {
    // OpenDoor uses doorTile without a null check, so the controller's SetUp rejects a level with
    // such a tile.
    return !doorTile && (tileType == DOOR_SWITCH || tileType == STONE_DOOR_SWITCH || tileType == SCROOL_HOLDER);
}

void Tile::OnPuzzleStateChanged(PuzzleState state) {
    if ((state == SHOW || state == LEVEL_START) && Owner()->IsActive())
        Begin();
}

void Tile::Begin() {
    SetUsed(false, true);
    mStone = tileType == STONE ? stoneOnTile : nullptr;
    if (!mStone)
        return;
    // A push from the last try may still be sliding the stone, and a pool may have made it
    // inactive.
    TweensOf(mStone).Kill();
    mStone->SetActive(true);
    mStone->SetBoardPosition(Owner()->BoardPosition());
}

void Tile::SetUsed(bool used, bool atOnce) {
    mIsUsed = used;
    switch (tileType) {
    case DOOR:
    case POOL:
        SetShown(tileType == DOOR ? door : pool, !used);
        // A door can be told to shut while it is still opening, and the two tweens would then
        // scale the same floor.
        TweensOf(floor).Kill();
        Play(ScaleTo(floor, {used ? 1.0f : 0.0f, 1}, atOnce ? 0 : doorOpenDuration));
        break;
    case DOOR_SWITCH:
    case STONE_DOOR_SWITCH:
        if (Ref<SpriteRenderer> picture = door ? door->GetBelow<SpriteRenderer>() : nullptr) {
            // Stored only once. Begin comes first, with used false, so the colour is read before
            // the grey is put on.
            if (!mDefaultColor)
                mDefaultColor = picture->_Color;
            picture->_Color = used ? cUsedColor : *mDefaultColor;
        }
        break;
    case SCROOL_HOLDER:
        if (scrollOnTile) {
            scrollOnTile->_Color = used ? cUsedColor : Color();
            SetShown(EntryOf(scrollOnTile->Owner()->Children(), 0), !used);
            if (!used)
                scrollOnTile->Owner()->SetBoardPosition(Owner()->BoardPosition());
        }
        break;
    case FLOOR:
    case STONE:
    case DESTINATION: break;
    }
}

// For a switch or a scroll. Only a plate shuts its door again.
void Tile::OpenDoor(bool open) {
    Puzzle::PlaySound(tileAudio);
    SetUsed(open);
    if (doorTile->tileType == DOOR) // content may name another tile where there is nothing to open
        doorTile->SetUsed(open);
}

// ---- Stones ----

void Tile::MoveStone(Tile& next, float duration) {
    // The stone belongs to the next tile at once, though its picture slides for the whole
    // duration. The local reference is needed because a pool clears its own mStone in TakeStone.
    Ref<Object> stone = std::exchange(mStone, nullptr);
    next.TakeStone(stone);
    Play(BoardMoveTo(stone, next.Owner()->BoardPosition(), duration));
}

void Tile::TakeStone(Ref<Object> stone) {
    mStone = stone;
    // A filled pool carries the stone as a floor does, and a pressed switch has nothing more to
    // do.
    if (mIsUsed)
        return;
    if (tileType == DOOR_SWITCH || tileType == STONE_DOOR_SWITCH) {
        OpenDoor(true);
    } else if (tileType == POOL) {
        LogInfo("Tile name: {}", Owner()->Name());
        Puzzle::PlaySound(tileAudio);
        // Cleared again, so that HasStone doesn't block the way over the filled pool.
        mStone = nullptr;
        stone->SetActive(false);
        SetUsed(true);
    }
}

// ---- The figure comes and goes ----

void Tile::PlayerEnter() {
    // This lets the figure cross a filled pool. A plate whose stone was just pushed off is still
    // used here, and its door shuts when the figure leaves it.
    if (mIsUsed)
        return;
    switch (tileType) {
    case DOOR_SWITCH:
    case STONE_DOOR_SWITCH: OpenDoor(true); break;
    case SCROOL_HOLDER:
        OpenDoor(true);
        Raise(SCROLL_COLLECTED);
        break;
    case POOL:
        Puzzle::PlaySound(tileAudio);
        Raise(DIE);
        break;
    case DESTINATION:
        Puzzle::PlaySound(tileAudio);
        Raise(LEVEL_CLEARED);
        break;
    case FLOOR:
    case DOOR:
    case STONE: break;
    }
}

void Tile::PlayerExit() {
    if (tileType == STONE_DOOR_SWITCH && mIsUsed)
        OpenDoor(false);
}

} // namespace com::quarrow::ozc::tampatunnelpuzzle
