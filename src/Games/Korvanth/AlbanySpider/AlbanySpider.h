#pragma once
// A web with spiders and insects on its knots. The player taps a thread to cut it; then each spider crawls one knot along the
// shortest way to its nearest insect. One that gets there puts the level back to its start. A level is won when no spider has
// a way left, and the puzzle with its last level.
// "Albany-Spiderpuzzle"; in all other games than Korvanth "Albany-Spiderpuzzle_NW"
#include "Games/Mechanics/LevelRun.h"

namespace quarrow::puzzles::Albanyspider {

class SpiderPuzzleHandler;
class Vertex;

class Edge : public Piece<SpiderPuzzleHandler>, public PointerDownHandler {
public:
    Ref<Vertex> FIELD(v1); // its ends. If content doesn't give them, they are the two vertices that list this edge
    Ref<Vertex> FIELD(v2);

    void SetVertex(Ref<Vertex> vertex);
    Ref<Vertex> OtherEnd(Ref<Vertex> vertex) const { return v1 == vertex ? v2 : v1; }

private:
    void Created() override;
    void OnReset() { Owner()->SetActive(true); }
    void OnPointerDown(PointerEvent&) override;
};

class Vertex : public Piece<SpiderPuzzleHandler> {
public:
    std::vector<Ref<Edge>> FIELD(edges);

    void SetVertexForEdges();
    int DistanceTo(const Vertex& other) const; // in thousandths of a unit, so that ways of the same length tie

    std::vector<Ref<Edge>> tempEdges; // the edges that aren't cut

private:
    void Created() override;
    void OnReset() { tempEdges = edges; }
    void DetachTheEdge(Ref<Edge> edge) { std::erase(tempEdges, edge); }
};

struct Path {
    std::vector<Ref<Vertex>> nodes; // the nodes from its start on. Empty if there is no way
    int m_Length = 0;
};

// It has the same parent as the vertices, and looks along its x axis.
class Spider : public Piece<SpiderPuzzleHandler> {
public:
    Ref<Vertex> REQUIRED(currentVertex);
    std::vector<Ref<Vertex>> REQUIRED(insectVertex); // if two are equally near, it goes to the first
    Ref<Skeleton> FIELD(skeletonAnimation);
    std::string FIELD(spiderWalk);

    Event<> OnCatchInsect, OnFinishedAllMoves;

    void MoveMe();
    void Rest(); // its legs

    bool noMoreMove = false;

private:
    void Created() override;
    void OnReset();

    Ref<Vertex> GetNearestVertex() const; // the next one on its way to the nearest insect. Null if it can't reach any
    Routine CrawlTo(Ref<Vertex> target);
    bool CheckIfCaughtInsect() const { return std::ranges::count(insectVertex, currentVertex); }

    Vec2 mStartPosition;
    float mStartAngle = 0;
    Ref<Vertex> mStartVertex;
};

class Level : public Piece<SpiderPuzzleHandler> {
public:
    std::vector<Ref<Object>> FIELD(insects); // each has two children: its still picture, and its walking figure
    std::vector<Ref<Spider>> REQUIRED(spiders);
    std::vector<Ref<Vertex>> REQUIRED(allVertices); // the order of the vertices decides between ways of the same length

    void PutInsectsBack();
    void SetInsectState(bool walking);
    Path GetShortestPath(Ref<Vertex> start, Ref<Vertex> end) const;

private:
    void Created() override;

    std::vector<Vec2> mInsectPositions;
};

class SpiderPuzzleHandler : public Puzzle {
public:
    std::vector<Ref<Level>> REQUIRED(levels);
    int FIELD(maxLevel); // how many of them are played
    Ref<SoundClip> FIELD(spidercrwlsound);
    Ref<SoundClip> FIELD(insectcrawlsound);
    std::string FIELD(insectwalk); // the animation

    Event<Ref<Edge>> onEdgeDeleted;
    Event<> onReset;

    SpiderPuzzleHandler();
    void ResetGame() override { ResetPuzzle(); }

    void PointerDownOnEdge(Ref<Edge> edge);
    Level& CurrentLevel() const { return *levels[mRun.Current()]; }

private:
    bool SetUp() override;
    bool SetUpLevel(Level& web);
    void LayOut() override { mRun.LayOut(); }
    void ShowSolved() override;
    void Solved() override { mRun.StartOver(); }
    void Showlevel();
    void ResetPuzzle();

    void MoveSpiders();

    void CheckForLevelUp();
    void OnLevelComplete();
    Routine OnLevelAnimationComplete();

    LevelRun mRun;
};

} // namespace quarrow::puzzles::Albanyspider
