#pragma once
// Stones over an abyss. The player drags paths between them until each has as many as it has gems. A path may cross no other and
// pass over no third stone; a tap removes it. The board gives the id.
#include "Games/Base/Puzzle.h"

namespace Quarrow::KH2::Puzzles::CH8::PathwayPuzzle {

class PathPoints;
class PathwayManager;

// A path, with a LineRenderer for each of its strands. An inactive one is free to be used again.
class PathLine : public Piece<PathwayManager>, public PointerDownHandler {
public:
    Ref<BoxCollider> FIELD(ChildCollider); // a child's collider, which takes the taps on a path that is laid

    void Begin(const Ref<PathPoints>& from, const Ref<Object>& parent);
    void DrawTo(Vec2 place); // takes a place on the board
    void Lay(const Ref<PathPoints>& to);
    void PutBack();
    bool IsLaid() const { return mEnd; }
    bool Crosses(Vec2 from, Vec2 to) const;

private:
    void OnPointerDown(PointerEvent& event) override;

    Ref<PathPoints> mStart, mEnd; // the second only once it is laid
};

class PathwayManager : public Puzzle {
public:
    std::vector<Ref<PathPoints>> REQUIRED(AllCircles);
    std::vector<Ref<PathLine>> FIELD(PathLines); // the pool, which grows if there is a template
    Ref<SoundClip> FIELD(m_nodeConnect);
    Ref<SoundClip> FIELD(m_nodeLightup);
    Ref<SoundClip> FIELD(m_RedLightSound);

    PathwayManager() : Puzzle({.restAfterReset = 1.3f}) {}

    void PlayNodeConnectingSound() { PlaySound(m_nodeConnect); }
    void PlayNodeLightupSound() { PlaySound(m_nodeLightup); }
    void PlayRedLightSound() { PlaySound(m_RedLightSound); }

    Ref<PathLine> TakeLine(const Ref<PathLine>& original, const Ref<Object>& parent);
    bool IsBlocked(const PathPoints& from, Vec2 to) const; // by a path or a stone
    void CheckForCompletion();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;
};

class PathPoints : public Piece<PathwayManager>, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    std::vector<Ref<Object>> FIELD(m_GlowLights); // the lights, of which one is lit for each path, the first one first
    int FIELD(GlowLimit, 0);                      // how many paths it needs
    Ref<Object> FIELD(m_glowFeedback);            // shown while it has all its paths
    Ref<PathLine> FIELD(m_LineTemplate);          // copied when the pool is empty
    Ref<Object> FIELD(ParentTransform);           // the parent of the paths
    Ref<SpriteRenderer> FIELD(m_redGlow);
    float FIELD(m_circleRadius, 0.5f); // a distance on the board: a path that ends so near doesn't pass over it

    void Reset();
    void ShowLights() const;
    void ShowAllLit();
    bool IsFilled() const { return std::ssize(mJoinedPoints) == GlowLimit; }
    bool IsJoinedTo(const Ref<PathPoints>& other) const { return std::ranges::count(mJoinedPoints, other); }
    void Join(const Ref<PathPoints>& other);
    void Part(const Ref<PathPoints>& other);

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    Ref<PathPoints> TargetAt(Vec2 place) const;
    void Connect(const Ref<PathPoints>& target);
    void DropLine();
    void StartRedGlow();
    void StopRedGlow();
    Routine RedGlow();

    std::vector<Ref<PathPoints>> mJoinedPoints;
    Ref<PathLine> mDrawnLine;
    RoutineTicket mRed;
};

} // namespace Quarrow::KH2::Puzzles::CH8::PathwayPuzzle
