#pragma once
// Three constellations in a row. The player drags from star to star and draws the figure that a stone shows, in one stroke. If
// the finger is lifted, the stroke goes on from its last star, which blinks. A wrong line stays until a reset. Solved with the
// third.
#include "Games/Mechanics/DrawnPath.h"
#include "Games/Mechanics/LevelRun.h"
#include "Games/Mechanics/Stroke.h"

namespace com::quarrow::KH2::CH7::S3::PZ9::Constellation_Puzzle {

enum class Sounds { StoneBreak, StarSelect, LevelChange };

class StarManager;

class ConstellationPuzzleManager : public Puzzle {
public:
    Ref<SoundClip> FIELD(m_DraggingSound);
    Ref<SoundClip> FIELD(m_ConstellationCompletionSound);

    ConstellationPuzzleManager();

    void PlayDraggingSound() { sounds.Play(m_DraggingSound, 0.35f); }
    void StopDraggingSound() { sounds.Stop(m_DraggingSound); }
    void PlayConstellationCompletionSound() { PlaySound(m_ConstellationCompletionSound); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ResetGame() override;
    void ShowSolved() override;
    void Solved() override;

    Ref<StarManager> mStars;
};

// Its collider is what the finger touches.
class StarLight : public Piece<ConstellationPuzzleManager>,
                  public PointerDownHandler,
                  public DragHandler,
                  public PointerUpHandler {
public:
    Ref<SpriteRenderer> FIELD(_SprRen);
    Ref<Object> FIELD(starGlow);                              // shown while it belongs to the stroke
    Ref<SpriteRenderer> FIELD(starGlow_UponBeingLastTouched); // blinks where the stroke waits

    void Reset();
    void StartBlinking();
    void StopBlinking();

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    Ref<StarManager> Stars() const;

    TweenTicket mBlink;
};

// Draws a line through points.
class LineController : public Component {
public:
    void SetUpLine(const std::vector<Ref<StarLight>>& stars);
    void UpdateLine(Vec2 from, Vec2 to); // takes places on the board
    void ResetLine() { Line()->_Points.clear(); }

private:
    Ref<LineRenderer> Line() const { return Owner()->GetBelow<LineRenderer>(true); }
};

struct StoneLevel {
    std::vector<Ref<Object>> FIELD(stonePack);
    std::vector<Ref<Object>> FIELD(stonePack_Pos); // where each of them goes, in its parent
};

// Between two levels, stones come together to carry the next figure.
class RockManager : public Piece<ConstellationPuzzleManager> {
public:
    std::vector<StoneLevel> FIELD(StoneLevel);
    std::vector<Ref<Object>> FIELD(constellationList); // the figure of each level
    Ref<Object> FIELD(rock);                           // shown from the first stone animation on
    float FIELD(pieceDuration, 1);                     // seconds

    Routine StoneAnimation(int level); // shows the level that is solved, counted from 0
    void StarsOnSkip();
    void ResetStones() { ShowOnly(constellationList, 0); }
};

class StarManager : public Piece<ConstellationPuzzleManager> {
public:
    // The solution of each level: its lines join each star with the next.
    std::vector<Ref<StarLight>> REQUIRED(contStarList_1);
    std::vector<Ref<StarLight>> REQUIRED(contStarList_2);
    std::vector<Ref<StarLight>> REQUIRED(contStarList_3);
    std::vector<Ref<SpriteRenderer>> FIELD(conAllStar_1); // all of its stars
    std::vector<Ref<SpriteRenderer>> FIELD(conAllStar_2);
    std::vector<Ref<SpriteRenderer>> FIELD(conAllStar_3);
    Ref<Object> FIELD(conStar_1); // shown during the level
    Ref<Object> FIELD(conStar_2);
    Ref<Object> FIELD(conStar_3);
    Ref<LineController> REQUIRED(line);
    Ref<LineController> REQUIRED(tempLine); // the line from the last star to the finger
    Ref<RockManager> FIELD(rockManager);
    Ref<Object> REQUIRED(_CenterOfCIrcle); // a drag ends outside of this circle
    float FIELD(RadiusOfCircle, 4.75f);    // the radius in the units of this object
    float FIELD(fadeOutTime, 0.5f);        // seconds
    float FIELD(fadeInTime, 0.5f);
    Ref<SoundClip> FIELD(m_stoneSound); // played by PlaySound
    Ref<SoundClip> FIELD(m_starSound);
    Ref<SoundClip> FIELD(m_LevelChangeSound);

    void PlaySound(Sounds sound); // called by the events of clips
    int CurrentLevel() const { return mLevels.Current(); }
    SHOWN(CurrentLevel);

    bool Init();
    void LayOut() { mLevels.LayOut(); }
    void StartOver() { mLevels.StartOver(); }
    void Skip();

    // ---- The finger, told by the star that it pressed ----
    bool Press(const Ref<StarLight>& star);
    void OnDragingObject(const PointerEvent& finger);
    void Release(bool forced);

private:
    struct Level {
        Ref<Object> shown;
        std::vector<Ref<SpriteRenderer>> stars;
        std::vector<Ref<StarLight>> solution;
    };
    std::array<Level, 3> Levels() const;
    Level CurrentLevelData() const { return Levels().at(mLevels.Current()); }
    void LayOutLevel();

    void StarSelect(const Ref<StarLight>& star);
    Ref<StarLight> StarAt(Vec2 place) const;
    bool IsInCircle(Vec2 place) const;
    void CheckCondition();
    Routine GenerateNextLevel();
    Routine ClearSoon();
    void ResetSelectedStar();

    LevelRun mLevels;
    Stroke<Ref<StarLight>> mSelectedStars;
    Ref<StarLight> mLastStar; // where the stroke waits for the next press
    bool mIsDrawing = false;
    FingerWay mFinger;
};

} // namespace com::quarrow::KH2::CH7::S3::PZ9::Constellation_Puzzle
