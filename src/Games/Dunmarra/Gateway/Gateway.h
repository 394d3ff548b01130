#pragma once
// Arrows on a gate. Light from a source meets the first one, and each sends it on where it points. A tap turns an arrow by a
// quarter, counter-clockwise. A level is won when the light reaches the gem in the middle after it has passed every arrow. If it
// comes there too early, the arrows that it has missed blink. Solved with the last of four levels.
// "DQ_CH6_SC1_PZ3_Gateway_Puzzle"
#include "Games/Mechanics/LevelRun.h"

namespace DQ_CH6_SC1_PZ3_Gateway_Puzzle {

class GatewayPuzzleManager;

// What lies in one direction of an arrow: the number of the next arrow, or one of these.
enum NodeCode { cGem = 0, cEdge = -1, cNothing = -10 };

struct AdjacenciesOfSingleArrow {
    std::vector<int> FIELD(_AdjOneArrow); // up, right, down, left
};

struct AdjacenciesForArrowsInALevel {
    std::vector<AdjacenciesOfSingleArrow> FIELD(_AdjMatrix); // by arrow
};

// Its places are in the level's units.
class GatewayPuzzleAsset : public DataAsset {
public:
    std::vector<AdjacenciesForArrowsInALevel> FIELD(_AdjLevels);
    Vec2 FIELD(_TopLeftCorner);
    Vec2 FIELD(_BottomRightCorner);
    Vec2 FIELD(_PosOfCentralGem);
    std::vector<Vec2> FIELD(_PosOfLightSources); // by level

    Vec2 EdgeFrom(Vec2 place, int direction) const;
};

class LevelArrowsReferences : public Component {
public:
    std::vector<Ref<Object>> FIELD(_Arrows); // the source lights the first
};

class Arrow : public Piece<GatewayPuzzleManager>, public PointerDownHandler {
public:
    Ref<Object> FIELD(m_Off);
    Ref<Object> FIELD(m_On);
    Ref<Object> FIELD(m_ColoredArrow);
    int FIELD(m_SolutionDirection, 0); // 0 up, 1 right, 2 down, 3 left

    void PointTo(int direction);
    int DirectionPointingIn() const { return mDirection; }
    bool WhetherOn() const { return mIsOn; }

    void TurnOn() { Show(m_On, true); }
    void TurnOff() { Show(m_Off, false); }
    void BlinkIfMissed(bool shown);

private:
    void OnPointerDown(PointerEvent&) override;
    void Show(Ref<Object> image, bool isOn);

    int mDirection = 0;
    bool mIsOn = false;
};

class GatewayPuzzleManager : public Puzzle {
public:
    Ref<GatewayPuzzleAsset> REQUIRED(m_PuzzleData);
    int FIELD(m_Level, 0); // the first that is played
    // ---- Lists with an entry for each level ----
    std::vector<Ref<LevelArrowsReferences>> REQUIRED(m_LevelsTemplates);
    std::vector<Ref<Object>> FIELD(m_CentralGemsOff);
    std::vector<Ref<Object>> FIELD(m_CentralGemsOn);
    std::vector<Ref<Object>> FIELD(m_SourceGemsOff);
    std::vector<Ref<Object>> FIELD(m_SourceGemsOn);
    std::vector<Ref<Object>> FIELD(m_GlowAroundSource);
    std::vector<Ref<SpriteRenderer>> FIELD(m_LightsTemplates); // its beam, which lies along x

    Ref<Object> REQUIRED(m_LevelsParent);
    Ref<Object> REQUIRED(m_LightsParent);
    Ref<SoundClip> FIELD(m_ConnectorRotateSound);
    Ref<SoundClip> FIELD(m_LightRayComingSound);
    Ref<SoundClip> FIELD(m_ArrowsBlinkingSound);
    Ref<SoundClip> FIELD(m_LightReachingMiddleSound);
    Ref<Object> FIELD(m_MainObject);
    Ref<SpriteRenderer> FIELD(m_MiniGameBlackOverlay); // lies behind the puzzle
    Color FIELD(m_BlackOverlayColor);

    GatewayPuzzleManager();

    void InitLevel();
    void OnArrowTurned();

private:
    bool SetUp() override;
    void LayOut() override { mLevels.LayOut(); }
    void Opened() override;
    void ShowSolved() override;
    void Solved() override { mLevels.StartOver(m_Level); }

    bool HasNeighboursOf(size_t level) const;
    void ShowGems() const;
    void DrawLight();
    Ref<SpriteRenderer> DrawBeam(Vec2 from, Vec2 to);
    void ShowBlinking(bool shown) const;
    Routine Blink(Ref<SoundClip> firstSound);

    const Ref<Arrow>& ArrowOf(int id) const { return mArrows[id - 1]; }
    Vec2 PlaceOf(int id) const { return ArrowOf(id)->Owner()->PositionIn(m_LightsParent); }
    int NodePointing(int id) const;

    LevelRun mLevels;
    Ref<LevelArrowsReferences> mCurrentLevel;
    std::vector<Ref<Arrow>> mArrows;
    std::vector<Ref<SpriteRenderer>> mBeams;
    bool mReachesGem = false;     // the light, perhaps too early
    Ref<SpriteRenderer> mLastRay; // null if the light turns back
    RoutineTicket mBlinking;
};

} // namespace DQ_CH6_SC1_PZ3_Gateway_Puzzle
