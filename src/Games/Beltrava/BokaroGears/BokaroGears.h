#pragma once
// Some gears turn from the start. The player drags a chain from a gear to another one of its kind, past all others, and both turn
// together, along with all on their axles; a tap takes a chain off. A level is won when all its gears turn, and the last one
// solves the puzzle.
// "Bokaro-GearPuzzle"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/LevelRun.h"

namespace com::Quarrow::bx::BokaroGearPuzzle {

enum class PuzzleState { INIT, RESET, LEVEL_COMPLETED, CHAIN_REMOVED, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.id = "Bokaro-GearPuzzle", .resetsToStart = false}) {}
};

class Gear : public Component {
public:
    bool FIELD(m_Small, false);
    int FIELD(m_GearId);           // its kind: only gears of one kind can be chained
    bool FIELD(m_Rotating, false); // a driver
    float FIELD(m_Width, 2.8f);    // the distance from strand to strand of its chain
    Ref<SpriteRenderer> REQUIRED(m_Renderer);
    Ref<Sprite> FIELD(m_HighLightedSprite);
    Ref<Sprite> FIELD(m_WrongFeedbackSprite);
    float FIELD(m_RotationDuration, 2);         // seconds a half turn
    std::vector<Ref<Gear>> FIELD(m_JointGears); // the gears on the same axle
    std::vector<int> FIELD(m_SupportedChains);  // indexes into the board's m_Chains

    void ResetGear();
    void Rotate(); // also turns all that it drives
    void StopRotation();
    void Joined(Ref<Gear> pairedGear, Ref<Object> chainObj, bool flip);
    void Disconnect() { mPairedGear = nullptr; }
    void Spin();

    enum class Look { Default, HighLighted, Wrong };
    void Show(Look look) const;

    bool IsConnected() const { return mPairedGear; }
    bool IsRotating() const { return mIsRotating; }
    float DefaultEulerAngle() const { return mDefault.value().angle; }

private:
    struct Defaults {
        Ref<Sprite> sprite;
        float angle;
    };
    std::optional<Defaults> mDefault; // what it was like at the first reset
    Ref<Gear> mPairedGear;
    bool mIsRotating = false;
};

// The chain that follows the finger.
class ChainDrag : public Component {
public:
    Ref<Object> REQUIRED(m_Root);           // turns towards the finger, with both strands
    Ref<SpriteRenderer> REQUIRED(m_Chain1); // drawn from its left edge
    Ref<SpriteRenderer> REQUIRED(m_Chain2);
    LayerMask FIELD(m_GearMask);          // gears and obstacles
    Ref<Object> FIELD(m_WrongIndicator1); // where a strand meets an obstacle
    Ref<Object> FIELD(m_WrongIndicator2);
    float FIELD(m_InvalidDistance, 4); // gears that are nearer than this can always be joined

    void SetWidth(float width, float eulerAngle);
    void Rotate(float angle);
    void UpdateChain(Vec2 world);
    bool IsValid(Vec2 startPos, Vec2 endPos) const;
    void Hide();

private:
    std::optional<Vec2> Crossing(const SpriteRenderer& strand, Vec2 startPos, Vec2 endPos) const;
};

// A chain round two gears.
class RotatingChain : public Piece<StateController<PuzzleState>>, public PointerClickHandler {
public:
    void Connect(Ref<Gear> gear1, Ref<Gear> gear2) { mConnectedGears = {gear1, gear2}; }

private:
    void OnPointerClick(PointerEvent&) override;
    void Disconnect();

    std::array<Ref<Gear>, 2> mConnectedGears;
};

// The surface over all levels, on which chains are dragged.
class Board : public Piece<StateController<PuzzleState>>, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    Ref<ChainDrag> REQUIRED(m_ChainPrefab);
    LayerMask FIELD(m_LayerMask);             // the layer of the gears
    std::vector<Ref<Object>> FIELD(m_Chains); // templates, each as long as its gears are apart
    Event<> FIELD(onGearJoined);
    Ref<SoundClip> FIELD(geartapclick);
    Ref<SoundClip> FIELD(chaincorrect);
    Ref<SoundClip> FIELD(chaninwrong);

private:
    void Created() override { Area()->SetEnabled(true); }
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override { UpdateChain(event.world); }
    void OnEndDrag(PointerEvent& event) override;

    Ref<Gear> GetGear(Vec2 world, std::optional<int> kind) const;
    void UpdateChain(Vec2 finger);
    void TakeStartGear(Ref<Gear> gear);
    void TakeEndGear(Ref<Gear> gear);
    void DropEndGear();
    void CheckConnection(Vec2 finger);
    bool CanBeJoined(Vec2 finger) const;
    void Join();
    void DestroyChain();
    static int GetSupportedChainId(const std::vector<int>& chains1, const std::vector<int>& chains2);

    Ref<ChainDrag> mActiveChain;
    Ref<Gear> mStart, mEnd; // the first and the last gear of that chain
};

struct RotatingGears {
    std::vector<Ref<Gear>> FIELD(Gears);
};

class LevelController : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Object>> REQUIRED(m_Levels);
    std::vector<Ref<Object>> FIELD(m_Solutions);       // by level: the solved picture
    std::vector<RotatingGears> FIELD(m_RotatingGears); // by level: its drivers

    void OnGearJoined();

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetLevels();
    void StartDrivers() const;
    void ChainRemoved() const;
    void ShowSolution() const;
    void RemoveChains() const;
    Ref<Object> AllLevels() const { return m_Levels[0]->Parent(); }
    // Also finds gears beside the levels.
    std::vector<Ref<Gear>> ActiveGears() const { return AllLevels()->GetAllBelow<Gear>(); }

    LevelRun mLevels;
};

// Parts that follow each other round a loop.
class CompleteChain : public Component {
public:
    std::vector<Ref<Object>> FIELD(m_ChainParts); // the loop leads through their places
    float FIELD(m_RotateDuration, 0.15f);         // seconds a round
    float FIELD(delay, 0.2f);                     // seconds from one part to the next

    void Startt();
};

} // namespace com::Quarrow::bx::BokaroGearPuzzle
