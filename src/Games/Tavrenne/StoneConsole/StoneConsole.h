#pragma once
// Round dials with spheres in their sockets, and a stone bar that lies across them. The player turns the dials, and shifts the
// bar with two buttons: all spheres under it go along, from dial to dial. Solved when the first dial is full.
// "KH2_CH7_SC1_PZ1_Console_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::kh2::ConsolePuzzle {

class ConsolePuzzleManager;

class SphereDialData : public DataAsset {
public:
    struct SphereDialInfo {
        float FIELD(dialRadius);
        int FIELD(sphereNodeCount);
    };
    std::vector<SphereDialInfo> FIELD(dialData); // by dial
};

class SphereData : public DataAsset {
public:
    struct SphereInfo {
        int FIELD(dialIndex);
        std::vector<int> FIELD(nodeIndexes); // the sockets in which a sphere starts
    };
    std::vector<SphereInfo> FIELD(sphereData);
};

// A socket of a dial.
class SphereNode : public Component {
public:
    Ref<Object> FIELD(nodeGlowPrefab); // lights up round a sphere. Needed only for the first dial

    void AddGlow();
    void ShowGlow(bool shown) { SetShown(mGlow, shown); }

private:
    Ref<Object> mGlow;
};

class Sphere : public Component {
public:
    void LieIn(const Ref<SphereNode>& node);
    void PutOn(const Ref<Object>& node); // puts it in the middle of this socket

    Ref<SphereNode> dialNode;
};

class SphereDial : public Piece<ConsolePuzzleManager, Turnable> {
public:
    Ref<SphereNode> REQUIRED(nodePrefab);
    Ref<Object> FIELD(dialGlow); // shown while it is dragged

    void InitSphereDial(const SphereDialData::SphereDialInfo& info, bool isTarget);

    std::vector<Ref<SphereNode>> spawnedDialNodes;

private:
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;

    float mNodeSpacing = 0;
};

class StoneBar : public Piece<ConsolePuzzleManager> {
public:
    Ref<Object> REQUIRED(nodePrefab);

    void InitStoneBar();
    void BackToStart();
    Routine Shift(int direction);                           // shakes it if it or a sphere can't go on
    float SamePlace() const { return Step().Length() / 2; } // what lies nearer than this on the board is in the same socket

private:
    Routine MoveBar(int direction);
    Routine ShakeBar();
    Vec2 Step() const;                                 // the distance from socket to socket, on the board
    Ref<Object> NodeUnder(const Sphere& sphere) const; // the socket that the sphere lies in, or none

    std::vector<Ref<Object>> mNodes;
    int mMiddleNode = 0; // its node that lies in the middle of the console
};

class MoveBarButton : public Piece<ConsolePuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(buttonRender);
    Ref<Sprite> FIELD(defaultSprite);
    Ref<Sprite> FIELD(pressedSprite);
    int FIELD(moveDir, 1); // -1 moves the bar to the left

    void SetButtonState(bool pressed);

private:
    void OnPointerClick(PointerEvent& event) override;
    Routine Press();
};

class ConsolePuzzleManager : public Puzzle {
public:
    Ref<SphereDialData> REQUIRED(dialDict);
    std::vector<Ref<SphereDial>> REQUIRED(sphereDials); // the first one is to be filled
    Ref<SphereData> REQUIRED(sphereDict);
    Ref<Sphere> REQUIRED(spherePrefab);
    Ref<SoundClip> FIELD(arrowButtonPress);
    Ref<SoundClip> FIELD(barMoving);
    Ref<SoundClip> FIELD(rotateDial);
    Ref<StoneBar> FIELD(stoneBar); // the one on the board, unless given

    ConsolePuzzleManager()
        : Puzzle({.id = "KH2_CH7_SC1_PZ1_Console_Puzzle", .completion = cButtonsBackLast, .restAfterReset = 0.5f}) {}

    const std::vector<Ref<Sphere>>& Spheres() const { return mSpheres; }
    Ref<SphereNode> NodeAt(Vec2 board) const; // looks at all dials. Null if there is no node
    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    std::vector<Ref<Sphere>> mSpheres;
    std::vector<Ref<SphereNode>> mStartNodes; // by sphere
};

} // namespace com::quarrow::kh2::ConsolePuzzle
