#pragma once
// Five tiles with an equation on a track that leads from the upper row to the lower one. They can't pass each other but at a
// siding for one. The player drags them along. A light shows for each slot whether the right tile lies there. Solved when
// all five are lit.
// "Jabalpur_Bodmasequationpuzzle", and "Jabalpur-Bodmasequationpuzzle" in Nimbrel
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/FourWays.h"
#include "Games/Mechanics/Pulled.h"
#include "Games/Mechanics/TokenPlaces.h"

namespace Quarrow::Puzzles::JabalpurBodmasEquationPuzzle {

class JabalpurBodmasEquationPuzzleManager;

class Node : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(nodeRender);
};

class SlotIndicator : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(slotLight);
    Ref<Sprite> FIELD(correctButton);
    Ref<Sprite> FIELD(incorrectButton);

    void Show(bool lit) const { slotLight->_Sprite = lit ? correctButton : incorrectButton; }
};

class SymbolButton : public Piece<JabalpurBodmasEquationPuzzleManager, Pulled> {
public:
    Ref<SpriteRenderer> REQUIRED(buttonRender);
    float FIELD(lerpSpeed, 20);

    void PutAt(Vec2 place);

private:
    void OnDrag(PointerEvent& event) override;
    std::optional<Routine> StepTowards(Vec2 finger) override;
};

class JabalpurBodmasEquationPuzzleManager : public Puzzle {
public:
    std::vector<Ref<Sprite>> FIELD(slotSprites);      // the pictures of the siding, then of the five slots
    std::vector<Ref<Sprite>> REQUIRED(buttonSprites); // one for each tile
    Ref<Node> REQUIRED(nodePrefab);
    Ref<SymbolButton> REQUIRED(buttonPrefab);
    Ref<SlotIndicator> REQUIRED(lightPrefab);
    Ref<SoundClip> FIELD(m_GreenLight_Sample);
    Ref<SoundClip> FIELD(m_TileSlide_Sample);
    Ref<Object> REQUIRED(puzzleTransform); // the places below are in its units
    float FIELD(bottomRowNodeStartXPos, 1.36f);
    float FIELD(bottomRowNodeYPos, -1.95f);
    float FIELD(bottomRowNodeSpacing, 1.49f);
    float FIELD(topRowNodeStartXPos, -4.55f);
    float FIELD(topRowNodeYPos, 1.92f);
    float FIELD(topRowNodeSpacing, 1.5f);
    float FIELD(statusIndStartXPos, 1.17f);
    float FIELD(statusIndYPos, -0.035f);
    float FIELD(statusIndSpacing, 1.38f);
    float FIELD(connectingPathXPos, 3.2f);
    float FIELD(bufferNodeXPos, 4.65f);

    JabalpurBodmasEquationPuzzleManager()
        : Puzzle({.id = "Jabalpur_Bodmasequationpuzzle", .nimbrelId = "Jabalpur-Bodmasequationpuzzle"}) {}

    void PlayGreenLightSample() { PlaySound(m_GreenLight_Sample); }
    void PlayTileSlideSample() { PlaySound(m_TileSlide_Sample); }

    std::optional<Vec2> Pull(const SymbolButton* tile, Vec2 finger); // the place where the tile goes

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Vec2 PositionOf(int node) const;
    bool IsHome(int tile) const;
    void ShowLights();
    void ValidateSolution();

    std::vector<Vec2> mNodePositions;
    std::vector<FourWays<int>> mNeighbors;
    std::vector<Ref<SymbolButton>> mSymbolButtons;
    std::vector<Ref<SlotIndicator>> mStatusLights;
    TokenPlaces mTrack;
    int mLitLights = 0;
};

} // namespace Quarrow::Puzzles::JabalpurBodmasEquationPuzzle
