#pragma once
// Light discs lie on a ring of nodes and in its middle, and reflector discs between them. A tap turns a reflector and carries the
// three light discs round it on by one node. A beam that strikes a reflector's lens turns into a ray: that is the clue. Solved
// when each light disc lies on its own node. "KH2_CH8_SC3_PZ10_Stone_Table_Puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::StoneTablePuzzle {

class StoneTablePuzzleManager;

enum class soundType { mirrorTap, beamCollide };

class StoneTablePuzzleData : public DataAsset {
public:
    struct DiscControlInfo {
        std::vector<int> FIELD(discNodeIndexes); // a, b and c: what lies on a goes to c, that on c to b, and that on b to a
    };
    int FIELD(nodeCount, 0);                             // includes the middle one, 0. There are as many light discs
    float FIELD(nodeDist, 0);                            // the distance of the ring's nodes from the middle
    float FIELD(nodePosnAngleOffset, 0);                 // degrees: the place of node 1
    float FIELD(nodeAngleSpacing, 0);                    // the angle from node to node, and from reflector to reflector
    std::vector<DiscControlInfo> FIELD(discControlData); // by reflector disc
};

class LightSource : public Component {
public:
    Ref<SpriteRenderer> FIELD(beamRender);
    Ref<Sprite> FIELD(spreadBeam);
    Ref<Sprite> FIELD(focusedBeam);
    Ref<BoxCollider> FIELD(beamCollider);

    void Spread() { Draw(spreadBeam, false); }
    void Focus(bool inMiddle) { Draw(focusedBeam, !inMiddle); }
    void FitCollider(bool inMiddle); // fits it to the room that its light disc has there

private:
    void Draw(Ref<Sprite> beam, bool isShort);
};

class LightDisc : public Component {
public:
    Ref<SpriteRenderer> FIELD(discRender);
    Ref<LightSource> FIELD(lightTemplate);

    void MakeLights(int count);
    void PutOn(int node, Ref<Object> place); // puts it there without a move, with its beams spread
    bool IsInMiddle() const { return currNodeIndex == 0; }

    int currNodeIndex = 0;
    std::vector<Ref<LightSource>> spawnedLights;
};

class DiscNode : public Component {
public:
    Ref<LightDisc> occupyingDisc; // the disc on the node, or on its way there
};

class ReflectorDisc : public Piece<StoneTablePuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(discRender);
    Ref<Sprite> FIELD(defaultSprite);
    Ref<Sprite> FIELD(pressedSprite);
    Ref<Object> FIELD(lensTemplate); // has a BoxCollider
    Ref<Object> REQUIRED(disc);      // what turns, with the lenses

    void MakeLenses();
    void ShowPressed(bool pressed);
    bool HasLensIn(const Ref<Collider>& beam) const;

    std::vector<int> discsToSwap;
    Ref<Object> sectorArea;

private:
    void OnPointerClick(PointerEvent&) override;

    std::vector<Ref<Collider>> mLenses;
};

class StoneTablePuzzleManager : public Puzzle {
public:
    Ref<DiscNode> REQUIRED(tableNodeTemplate);
    Ref<LightDisc> REQUIRED(lightDiscTemplate);
    Ref<ReflectorDisc> REQUIRED(reflectorDiscTemplate);
    Ref<Object> FIELD(sectorTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of all copies
    Ref<Sprite> FIELD(centralLightDisc);   // the picture of the first light disc
    Ref<Sprite> FIELD(peripharyLightDisc); // the picture of all other light discs
    std::vector<float> FIELD(lightDiscAngles);
    std::vector<int> FIELD(solnNodeIndexes); // by light disc
    Ref<StoneTablePuzzleData> REQUIRED(stoneTableDict);
    Ref<SoundClip> FIELD(mirrorTap);
    Ref<SoundClip> FIELD(beamCollide);

    StoneTablePuzzleManager() : Puzzle({.id = "KH2_CH8_SC3_PZ10_Stone_Table_Puzzle", .completion = cButtonsBackLast}) {}

    Routine Turn(Ref<ReflectorDisc> reflector);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void MakeNodesAndLights();
    void MakeReflectors();
    void FocusBeams();
    Routine LightUp();
    void PlayAudio(soundType type) { PlaySound(type == soundType::mirrorTap ? mirrorTap : beamCollide); }

    std::vector<Ref<DiscNode>> mNodes;
    std::vector<Ref<LightDisc>> mLights;
    std::vector<Ref<ReflectorDisc>> mReflectors;
};

} // namespace com::quarrow::kh2::StoneTablePuzzle
