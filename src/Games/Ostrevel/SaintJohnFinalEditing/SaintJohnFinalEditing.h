#pragma once
// Triangular tiles with lines that reach some of their sides. A glow is on one of them, and the neighbours that it can pass into
// are highlighted. A tap on such a tile sends it there, and that tile then turns by 120 degrees. Where no way leads on, the level
// begins again. It is won by a tap on its last tile. Solved with the last level.
// "SaintJohn_FinalEditing_Puzzle"
#include "Games/Mechanics/LevelRun.h"
#include "Games/Mechanics/OpenSides.h"

namespace com::quarrow::ozc::saintjohnfinaleditingpuzzle {

class TrianglePath;

// Two neighbours have the same number for the side that they share. The sides go round clockwise.
class Triangle : public Piece<TrianglePath>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(_TriangleOffset); // the part that turns
    Ref<SpriteRenderer> REQUIRED(_TriangleRenderer);
    Ref<Object> REQUIRED(_Center);                      // where the glow rests
    Ref<Object> REQUIRED(_HighLight);                   // only a highlighted tile can be tapped
    std::vector<Ref<Triangle>> FIELD(_NearbyTriangles); // by side; empty, or left out, at the rim
    std::vector<bool> FIELD(_PossiblePaths);            // by side: whether a line reaches it while the tile is unturned
    float FIELD(mTriangleDisplaceDuration, 1);          // seconds of a turn

    void LayOut(bool unturned); // if it isn't to be unturned, it keeps its present turn
    void Displace(bool hasGlow);
    Routine MoveAndRotateThisTriangle();
    std::vector<Ref<Triangle>> Joined() const; // the neighbours that the glow can pass into

private:
    void OnPointerClick(PointerEvent&) override;
    OpenSides Sides() const;

    int mTurns = 0; // by 120 degrees, counter-clockwise
};

class SaintJohnLevelManager : public Component {
public:
    Ref<Triangle> REQUIRED(_StartTriangle);
    Ref<Triangle> REQUIRED(_EndTriangle);
    std::vector<Ref<Triangle>> REQUIRED(_TriangleList);
    Ref<Object> REQUIRED(_Glow);
    float FIELD(mGlowMovementSpeed, 1); // seconds of a flight, and until the way on shows after a reset
    Ref<SoundClip> FIELD(orbMovement);
    Ref<SoundClip> FIELD(levelFail);

    void PutGlowOn(Ref<Triangle> tile);
    TweenTicket SendGlowTo(Ref<Triangle> tile);
};

// All but the pictures and the sounds in which the twin in the Nimbrel collection differs.
class TrianglePath : public Puzzle {
public:
    std::vector<Ref<SaintJohnLevelManager>> REQUIRED(_Levels);
    Ref<SoundClip> FIELD(_TriangleMovement);
    Ref<SoundClip> FIELD(_TapSound);

    void ResetGame() override;
    void OnTileTapped(Ref<Triangle> tile);

protected:
    enum class Look { Normal, Blue, Red }; // a plain tile; the glow's, with a way on; the glow's, without one
    using Puzzle::Puzzle;
    virtual Ref<Sprite> PictureOf(Look look) const = 0;
    virtual float SecondsToOrbSound() const { return 0; }
    virtual void LevelWon() {}

    const Ref<SaintJohnLevelManager>& Level() const { return _Levels[mRun.Current()]; }
    void HideNearbyTriangles();

private:
    bool SetUp() override;
    void LayOut() override { mRun.LayOut(); }
    void Solved() override { mRun.StartOver(); }
    void Closed() override { TellStory("stop_bg_music"); }

    void ShowThisLevel();
    Routine ShowWayOn(float wait);
    void ShowNearbyTriangles();
    void ShowGlowingTile(Look look);
    Routine MoveGlow(Ref<Triangle> tile);
    void SwitchToNextLevel();
    Routine PauseBetweenLevels();

    LevelRun mRun;
    int mShownLevel = -1;
    Ref<Triangle> mBaseTriangle, mClickedTriangle; // where the glow comes from, and where it is or goes
    RoutineTicket mResetting;
};

class SaintJohnFinalEditingManager : public TrianglePath {
public:
    Ref<Sprite> FIELD(_NormalTriangle);
    Ref<Sprite> FIELD(_BlueGlowTriangle);
    Ref<Sprite> FIELD(_RedGlowTriangle);

    SaintJohnFinalEditingManager() : TrianglePath({.id = "SaintJohn_FinalEditing_Puzzle", .resetsToStart = false}) {}

private:
    Ref<Sprite> PictureOf(Look look) const override;
    float SecondsToOrbSound() const override { return 0.1f; }
};

} // namespace com::quarrow::ozc::saintjohnfinaleditingpuzzle
