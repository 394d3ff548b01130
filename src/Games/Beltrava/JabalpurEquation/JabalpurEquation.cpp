/*
 * Lets tiles slide from node to node along a track, with mTrack as the record of which tile stands
 * where. A drag leads to Pull, which books the next node, shows the lights and judges; the tile's
 * picture glides there afterwards. SetUp builds the nodes, lights, tiles and links that LayOut and
 * Pull rely on.
 */
#include "JabalpurEquation.h"

#include "Games/Mechanics/ApproachPlace.h"

namespace Quarrow::Puzzles::JabalpurBodmasEquationPuzzle {

COMPONENT(Node)
COMPONENT(SlotIndicator)
COMPONENT(SymbolButton)
COMPONENT(JabalpurBodmasEquationPuzzleManager, PlayGreenLightSample, PlayTileSlideSample)

// The track: 0 to 4 is the upper row from the left, 5 to 7 the way down on the right, 8 the siding beside it, and 9 to 13 the
// lower row from the right.
static constexpr int cNone = TokenPlaces::cNone;
static constexpr int cNodes = 14, cSiding = 8, cFirstSlot = 9, cSlots = 5;

// ---- A tile ----

void SymbolButton::PutAt(Vec2 place) {
    // Comes first, or a step still under way could draw the tile off again.
    StopFollowing();
    Owner()->SetLocalPosition(place);
}

void SymbolButton::OnDrag(PointerEvent& event) {
    if (Game()->TakesInput())
        for (Vec2 place : event.way)
            Follow(Game()->puzzleTransform->ToLocal(Owner()->BoardToWorld(place)));
}

std::optional<Routine> SymbolButton::StepTowards(Vec2 finger) {
    if (std::optional<Vec2> place = Game()->Pull(this, finger))
        return ApproachPlace(Owner(), *place, lerpSpeed, 0.01f);
    return {};
}

// ---- The board ----

bool JabalpurBodmasEquationPuzzleManager::SetUp() {
    // Tile i belongs on node 13 - i, so a sixth one would have the siding as its home.
    if (buttonSprites.size() > cSlots)
        return WrongData("buttonSprites has more than {} tiles", cSlots);
    for (int i = 0; i < cSlots; i++)
        mStatusLights.push_back(Spawn(lightPrefab, puzzleTransform, {statusIndStartXPos - statusIndSpacing * i, statusIndYPos}));
    for (int i = 0; i < cNodes; i++) {
        mNodePositions.push_back(PositionOf(i));
        // The siding gets entry 0, and the slots 9 to 13 get 1 to 5. For the nodes before them the
        // index is negative, which is no entry.
        Spawn(nodePrefab, puzzleTransform, mNodePositions[i])->nodeRender->_Sprite = EntryOf(slotSprites, i - cSiding);
    }
    for (const Ref<Sprite>& sprite : buttonSprites)
        mSymbolButtons.emplace_back(Spawn(buttonPrefab, puzzleTransform))->buttonRender->_Sprite = sprite;

    using enum SwipeDirection;
    mNeighbors.assign(cNodes, FourWays<int>(cNone));
    auto link = [this](int from, SwipeDirection way, int to, SwipeDirection back) {
        mNeighbors[from][way] = to;
        mNeighbors[to][back] = from;
    };
    // The last pass links node 4 with 5, the top of the way down.
    for (int i = 0; i < 5; i++)
        link(i, Right, i + 1, Left);
    link(5, Down, 6, Up);
    link(6, Down, 7, Up);
    // A dead end, where a tile can step aside to let others pass. Without it their order couldn't
    // change: tile 0 starts at the back of the queue, yet its home, node 13, is at the far end.
    link(6, Right, cSiding, Left);
    link(7, Left, cFirstSlot, Right);
    for (int i = cFirstSlot; i < cNodes - 1; i++)
        link(i, Left, i + 1, Right);
    return true;
}

Vec2 JabalpurBodmasEquationPuzzleManager::PositionOf(int node) const {
    if (node < 5)
        return {topRowNodeStartXPos + topRowNodeSpacing * node, topRowNodeYPos};
    if (node >= cFirstSlot)
        return {bottomRowNodeStartXPos - bottomRowNodeSpacing * (node - cFirstSlot), bottomRowNodeYPos};
    return std::array{Vec2(connectingPathXPos, topRowNodeYPos), Vec2(connectingPathXPos, 0),
                      Vec2(connectingPathXPos, bottomRowNodeYPos), Vec2(bufferNodeXPos, 0)}[node - 5];
}

void JabalpurBodmasEquationPuzzleManager::LayOut() {
    mTrack = TokenPlaces(cNodes);
    for (int i = 0; i < std::ssize(mSymbolButtons); i++) {
        mTrack.Put(i, i);
        mSymbolButtons[i]->PutAt(mNodePositions[i]);
    }
    PlayTileSlideSample();
    ShowLights();
}

void JabalpurBodmasEquationPuzzleManager::ShowSolved() {
    for (int i = 0; i < std::ssize(mSymbolButtons); i++) {
        mTrack.Put(i, cNodes - 1 - i);
        mSymbolButtons[i]->PutAt(mNodePositions[cNodes - 1 - i]);
    }
    ShowLights();
}

std::optional<Vec2> JabalpurBodmasEquationPuzzleManager::Pull(const SymbolButton* tile, Vec2 finger) {
    const int index = static_cast<int>(std::ranges::find(mSymbolButtons, tile) - mSymbolButtons.begin());
    const int from = mTrack.PlaceOf(index);
    const FourWays<int>& next = mNeighbors[from];
    auto isOpen = [&](SwipeDirection way) { return next[way] != cNone && mTrack.IsFree(next[way]); };
    // Measured from the booked node, not from where the tile is drawn. A taken node isn't open, so
    // tiles can't jump over each other.
    SwipeDirection way = WayOfPull(finger - mNodePositions[from], 1.1f, isOpen);
    if (way == SwipeDirection::None || !TakesInput())
        return {};
    const int to = next[way];
    // Booked before the tile glides, so no other can take the node meanwhile.
    mTrack.Put(index, to);
    PlayTileSlideSample();
    ShowLights();
    ValidateSolution();
    return mNodePositions[to];
}

// Tile 0 is at home on node 13, tile 4 on node 9.
bool JabalpurBodmasEquationPuzzleManager::IsHome(int tile) const { return mTrack.PlaceOf(tile) == cNodes - 1 - tile; }

void JabalpurBodmasEquationPuzzleManager::ShowLights() {
    int lit = 0;
    for (int i = 0; i < cSlots; i++) {
        int tile = mTrack.TokenOn(cFirstSlot + i);
        bool isLit = tile != cNone && IsHome(tile);
        mStatusLights[i]->Show(isLit);
        lit += isLit;
    }
    // The exchange stores the new count and gives back the old one, so the sound comes just when
    // the number of lights has grown.
    if (lit > std::exchange(mLitLights, lit))
        PlayGreenLightSample();
}

void JabalpurBodmasEquationPuzzleManager::ValidateSolution() {
    // Goes by the tiles there are, since with fewer than five some slots stay empty and dark.
    for (int i = 0; i < std::ssize(mSymbolButtons); i++)
        if (!IsHome(i))
            return;
    Completed();
}

} // namespace Quarrow::Puzzles::JabalpurBodmasEquationPuzzle
