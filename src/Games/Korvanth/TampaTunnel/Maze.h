#pragma once
#include "TampaTunnel.h"

namespace com::quarrow::ozc::tampatunnelpuzzle {

enum class Direction { LEFT, RIGHT, UP, DOWN };
Vec2 StepOf(Direction direction); // one unit

enum class TileType { FLOOR, DOOR, DOOR_SWITCH, STONE_DOOR_SWITCH, POOL, SCROOL_HOLDER, STONE, DESTINATION };

// For whoever lays a level out: how its tiles were placed and drawn. A game doesn't read it, and finds each tile where it lies.
class Level : public Component {
public:
    Vec2 FIELD(tileStartPosition), FIELD(tileDimension);
    Direction FIELD(newTileDirection);
    std::vector<Ref<Sprite>> FIELD(floorSprites);
    Ref<Sprite> FIELD(doorSwitchSprite), FIELD(stoneDoorSwitchSprite), FIELD(doorSprite), FIELD(poolSprite), FIELD(emptySprite);
    Color FIELD(greenDoorColor), FIELD(redDoorColor), FIELD(yellowDoorColor), FIELD(blueDoorColor);
};

// A tile, with what stands and lies on it. Its collider covers it. Only a closed door can't be walked on.
class Tile : public StateListener<PuzzleState> {
public:
    TileType FIELD(tileType);
    Ref<Object> FIELD(floor); // its width shows doors and pools open and close
    Ref<Object> FIELD(door);  // that of a DOOR; of a switch, its picture
    Ref<Object> FIELD(pool);
    Ref<SpriteRenderer> FIELD(scrollOnTile); // its first child shows while the scroll can be taken
    Ref<Object> FIELD(stoneOnTile);          // lies here as a level begins
    Ref<Tile> FIELD(doorTile);               // the door that this switch or scroll opens
    float FIELD(doorOpenDuration, 0.5f);     // seconds
    Ref<SoundClip> FIELD(tileAudio);

    bool LacksDoor() const; // a switch or a scroll that opens none
    bool IsOpen() const { return tileType != TileType::DOOR || mIsUsed; }
    bool HasStone() const { return mStone; }
    bool HasSpider() const { return mSpiders > 0; }
    void CountSpider(int change) { mSpiders += change; } // two may stand here at once

    void PlayerEnter();
    void PlayerExit();
    void MoveStone(Tile& next, float duration);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Begin();
    void SetUsed(bool used, bool atOnce = false);
    void OpenDoor(bool open);
    void TakeStone(Ref<Object> stone);

    bool mIsUsed = false;               // its door is open, its pool filled, its switch pressed, or its scroll taken
    Ref<Object> mStone;                 // that lies here now
    std::optional<Color> mDefaultColor; // the colour of the switch
    int mSpiders = 0;
};

} // namespace com::quarrow::ozc::tampatunnelpuzzle
