#pragma once
// Coloured drops fall from spouts. The player slides a plate under them, on which each leaves a disk of its colour; a clear one
// takes the top disk away. Solved when the full plate shows the right colours from bottom to top; else it is cleared.
// "Lismore-Waterdroppuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::Puzzles::LismoreWaterdroppuzzle {

class Plate;

inline constexpr int cClear = 3; // the colour of a drop that takes a disk away

class WaterDropHandler : public Puzzle {
public:
    Ref<Plate> REQUIRED(plate);

    WaterDropHandler() : Puzzle({.id = "Lismore-Waterdroppuzzle", .pausesUnder = cAnyCover}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Opened() override;
    void ShowSolved() override;
    void Solved() override;
    void Closed() override;
};

// The place of one disk on the plate.
class Disk : public Piece<WaterDropHandler> {
public:
    Ref<SpriteRenderer> FIELD(effect); // flashes over it

    void Show(Ref<Sprite> picture, Ref<Sprite> flash);
    void Hide();
};

struct SpritesSet {
    std::vector<Ref<Sprite>> FIELD(allSizes); // all sizes of one colour, by place
};

class Plate : public Piece<WaterDropHandler, Draggable> {
public:
    std::vector<Ref<Disk>> FIELD(disks); // from the bottom
    std::vector<SpritesSet> FIELD(allColor);
    std::vector<Ref<Sprite>> FIELD(allEffect); // by colour, the clear drop's last
    std::vector<int> FIELD(winningSequence);   // colours, from the bottom
    std::vector<int> FIELD(colorids);          // the drops that a skip brings
    Ref<Object> FIELD(wrongSign);              // shown until a wrong pile is cleared
    Ref<SoundClip> FIELD(waterdrop);
    Ref<Collider> FIELD(minigamecolllider); // the collider in the scene. It is off while the board is open

    bool SetUp();
    void OnDropCollision(int color);
    void Clear();  // forgets what is on the plate, and clears the air
    void OnFail(); // also takes the disks away
    void SkipPuzzle();
    bool IsResetting() const { return mFail.IsRunning(); } // a wrong pile is still seen, and nothing is caught

    std::vector<int> currentSequence; // the colours on it, from the bottom
    SHOWN(currentSequence);

private:
    bool Grip() override { return true; }
    Vec2 Limit(Vec2 place) const override { return Clamped(place, {{-2, Place().y}, {6, Place().y}}); }
    void LetGo(bool) override {}

    void TakeTop();
    void Add(int color);
    void CheckWin();

    RoutineTicket mFail;
};

class Droplet : public Piece<WaterDropHandler>, public OverlapHandler {
public:
    float FIELD(depth, 12); // units that it falls in its 3 seconds. By default from the top of any screen to its bottom

    void Fall(int color, Ref<Sprite> picture);

    int colorId = 0;

private:
    void OnOverlapEnter(const Overlap& overlap) override;
};

class DropSource : public Piece<WaterDropHandler> {
public:
    Ref<Droplet> REQUIRED(drop); // what it copies
    float FIELD(gap);            // seconds until its first drop, after the 2 in which nothing falls
    int FIELD(colorId);          // 0 to 2, or 3 for the clear one
    Ref<Sprite> FIELD(dropSprite);

    Routine Spout();
};

} // namespace Quarrow::Puzzles::LismoreWaterdroppuzzle
