#pragma once
// Loose tools beside a toolbox with a hollow for each. The player drags them; a tool that is let go near any hollow snaps into
// it, and stays where it is otherwise. Some lie fixed in theirs. Solved when each tool lies in one of its two own hollows.
// "Columbus-toolboxpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

class ToolBoxManager;

class ToolData : public DataAsset {
public:
    struct ToolInfo {
        Vec2 FIELD(defaultPosn);
        Vec2 FIELD(solnPosn1);
        Vec2 FIELD(solnPosn2); // the hollow of another tool of its kind, or its own again. Tools snap to these
        bool FIELD(isFixed);   // on solnPosn1
        int FIELD(defaultLayer);
    };

    std::vector<ToolInfo> FIELD(tools); // the tools, in the order of toolObjects
};

class Tool : public Piece<ToolBoxManager, Draggable>, public PointerDownHandler {
public:
    Ref<Object> FIELD(xMin); // markers that no part of it passes. A fixed tool needs none
    Ref<Object> FIELD(xMax);
    Ref<Object> FIELD(yMin);
    Ref<Object> FIELD(yMax);
    Ref<SoundClip> FIELD(itemDragSound);
    Ref<SoundClip> FIELD(itemSettleSound);

    void LayOut();
    bool IsOnItsPlace() const;

    ToolData::ToolInfo info;

private:
    void OnPointerDown(PointerEvent&) override;
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
};

class ToolBoxManager : public Puzzle {
public:
    std::vector<Ref<Tool>> REQUIRED(toolObjects);
    Ref<ToolData> REQUIRED(toolDict);

    ToolBoxManager() : Puzzle({.id = "Columbus-toolboxpuzzle"}) {}

    Vec2 GetPositionForEntity(const Tool& tool) const;
    void ValidateSolution();

    int m_TopLayer = 0; // the layer for the next tool that is picked up

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    bool SharesAHollow(const Tool& tool) const;

    std::vector<Vec2> mHollows;
};
