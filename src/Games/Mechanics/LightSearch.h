#pragma once
#include "Games/Base/Puzzle.h"

// Pieces of a way lie on tiles, and two that are tapped change places. Again and again a light runs from the first of some fixed
// pieces, as far as the way leads. Solved when it reaches all the others, one after another.
namespace Games::LightSearch {

enum class Direction { LEFT, RIGHT, UP, DOWN, UP_RIGHT, UP_LEFT, DOWN_RIGHT, DOWN_LEFT };

class ControlPoint;
class LightPuzzle;

// A piece of the way, between two ends.
class Connection : public Component {
public:
    Ref<SpriteRenderer> FIELD(spriteRenderer); // its highlight
    Ref<ControlPoint> REQUIRED(point1);
    Ref<ControlPoint> REQUIRED(point2);
    std::vector<Ref<Object>> FIELD(lights); // two lamps; any other number stays dark

    Ref<ControlPoint> NextPonit(const Ref<ControlPoint>& point) const { return point == point1 ? point2 : point1; }
    void On(float blinkTime, bool completed); // the highlight goes out after that time, unless the puzzle is solved
    void LightOn(bool enable) const;
    void Off() const { SetShown(spriteRenderer, false); }

private:
    RoutineTicket mGoesOut;
};

// An end. Ends on one layer find each other where they meet.
class ControlPoint : public Component {
public:
    Direction FIELD(direction); // outwards

    Ref<Connection> Piece() const { return Owner()->GetAbove<Connection>(); }
    Ref<ControlPoint> NextPoint() { return Piece()->NextPonit(this); }
    // Finds Point1 and Point2: the far ends of the pieces that meet this end, the one to try first ahead.
    void GetConnectedPoints(Direction priority);
    bool IsEndPoint() const { return !Point1 && !Point2; }
    void Reset();

    Ref<ControlPoint> Point1, Point2;
    bool InPath = false; // whether it is on the way to a fixed piece that has been reached
};

// Searches the way, and shows it.
class ConnectionController : public Piece<LightPuzzle> {
public:
    std::vector<Ref<Connection>> REQUIRED(LightConnectins); // the fixed pieces: the source, and what is to be reached
    std::vector<Direction> FIELD(priorityDirections);       // which way to try first at a fork, on the way to each of them
    float FIELD(searchDelay, 0.5f);                         // seconds before each search
    float FIELD(blinkTime, 0.15f);                          // seconds from piece to piece

    std::string WhatIsWrong() const; // tells what is wrong with its data. Empty if nothing is
    void StartSearch();
    void StopSearch();
    void ShowWay(); // the way stays visible

private:
    using Way = std::vector<Ref<ControlPoint>>;

    Routine SearchAgainAndAgain();
    bool Search();
    bool SearchNode(const Ref<ControlPoint>& source, const Ref<ControlPoint>& destination, Direction priority, Way& way);
    void SearchEndPoint(const Ref<ControlPoint>& source, Direction priority);
    void Append(const Way& way);
    void Reset();
    bool IsTerminal(const Ref<Connection>& piece) const { return std::ranges::count(LightConnectins, piece); }

    Way mEndPoints; // where a search came to an end
    std::vector<Ref<Connection>> mConnections;
    int mSearchSteps = 0;
    RoutineTicket mSearching;
};

class ConnectionNode : public Piece<LightPuzzle>, public PointerClickHandler {
public:
    Vec2 FIELD(winPosition); // where it belongs, in its parent's units
    Ref<SoundClip> FIELD(sndSelect);
    Ref<Object> FIELD(chosenMark);

    void Skip() { Owner()->SetLocalPosition(winPosition); }
    void ShowChosen(bool chosen);

private:
    void OnPointerClick(PointerEvent&) override;
};

class ConnectionNodeController : public Piece<LightPuzzle> {
public:
    std::vector<Ref<ConnectionNode>> FIELD(connectionNodes); // the nodes that a skip connects
    float FIELD(moveDuration, 0.2f);                         // seconds
    float FIELD(selectScale, 1.1f);
    Ref<SoundClip> FIELD(sndSwap);

    void OnNodeClick(Ref<ConnectionNode> node);
    void Reset();

protected:
    virtual void OnSwapDone();

private:
    Routine SwapNodes(Ref<Object> node1, Ref<Object> node2);

    std::vector<Ref<ConnectionNode>> mSelectedNodes;
};

class LightPuzzle : public Puzzle {
public:
    Ref<ConnectionController> Lights() const { return FindOnBoard<ConnectionController>(*Owner()); }
    Ref<ConnectionNodeController> Tiles() const { return FindOnBoard<ConnectionNodeController>(*Owner()); }

protected:
    using Puzzle::Puzzle;
    void Solved() override;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
};

} // namespace Games::LightSearch
