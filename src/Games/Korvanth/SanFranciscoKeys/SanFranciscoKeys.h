#pragma once
// Patterned circles and keys. A tap turns a circle by 45 degrees, clockwise. A key is dragged to one of its places, and stays
// there only when the circles that it touches show it the right angles; it locks them, and shows itself when one is tapped.
// Solved when every key has its place.
// "Sanfrancisco-patternkeypuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::kh::SanFranciscoPatternKeyPuzzle {

class PatternKeyManager;

struct KeyConnCircle {
    int FIELD(circleIndex);
    float FIELD(solnAngle); // whole degrees
};

// A place of a key.
struct KeyCircleInfo {
    Vec2 FIELD(targetPosn);
    std::array<float, 3> FIELD(targetRotation); // degrees by which the key there is turned. The third number counts
    std::vector<KeyConnCircle> FIELD(connCircles);
};

struct KeyInfo {
    Ref<Sprite> FIELD(keySprite);
    Vec2 FIELD(startPosn);
    std::vector<KeyCircleInfo> FIELD(possibleKeySolns);
    float FIELD(solvedRotation); // after a skip, of the circle with the same index
};

class KeyData : public DataAsset {
public:
    std::vector<KeyInfo> FIELD(keys);
};

class CirclePiece : public Piece<PatternKeyManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(spriteRender);
    Ref<SoundClip> FIELD(circleRotateSound);
    Ref<SoundClip> FIELD(circleSettleSound);
    float FIELD(rotateDuration, 0.5f);

    void InitializeCirclePiece(Ref<Sprite> img, float angle, int index);
    void ResetCircle() { Solved(mInitialRotation); }
    void Solved(float angle);
    bool Shows(float angle) const;
    void OnRotationDone();

private:
    void OnPointerClick(PointerEvent&) override;

    int mCircleIndex = 0;
    float mInitialRotation = 0;
    bool mIsMoving = false;
};

class CircleKey : public Piece<PatternKeyManager, Draggable>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(keySelectSound);
    Ref<SoundClip> FIELD(keySettleSound);

    void InitializeKey(const KeyInfo& keyData, int index);
    void Resetkey();
    void GlideHome();
    void PutInto(const KeyCircleInfo& place);
    void ShowHold();
    bool Holds(int circle) const { return std::ranges::count(connectingCircles, circle) > 0; }

    int KeyIndex = 0;
    std::vector<int> connectingCircles; // which it holds

private:
    void OnPointerDown(PointerEvent&) override;
    bool Grip() override;
    void LetGo(bool forced) override;

    TweenTicket mWayHome;
};

class PatternKeyManager : public Puzzle {
public:
    Ref<Object> REQUIRED(circleGrid);
    Ref<Object> REQUIRED(keyParent);
    Ref<CirclePiece> REQUIRED(circlePiecePrefab);
    Ref<CircleKey> REQUIRED(keyPrefab);
    std::vector<Ref<Sprite>> FIELD(circlePieces); // one for each circle, two to a row
    Ref<KeyData> REQUIRED(keyDict);
    std::vector<float> FIELD(defaultPieceAngles); // degrees by which the pieces of each circle are turned
    float FIELD(skipDelay, 0.5f);
    float FIELD(pieceSize, 4.91f); // the distance from circle to circle
    Vec2 FIELD(circleGridPos, {-4.9f, 4.83f});

    PatternKeyManager() : Puzzle({.id = "Sanfrancisco-patternkeypuzzle", .skipCompletes = false}) {}

    void ValidateMove(CircleKey& key);
    std::vector<Ref<CircleKey>> LockingKeys(int circle) const;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { Schedule(SkipGame()); }

    void InitializePuzzle();
    void InitializeKeys();
    bool ValidateConnectingCircles(const KeyCircleInfo& keyInfo) const;
    void ValidateSolution();
    Routine SkipGame();

    std::vector<Ref<CirclePiece>> mCircles;
    std::vector<Ref<CircleKey>> mKeys;
};

} // namespace com::quarrow::kh::SanFranciscoPatternKeyPuzzle
