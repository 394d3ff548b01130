/*
 * Turns tiles by quarters and compares the colours of edges that meet. A tap shifts a tile's
 * mColors at once while the picture follows slowly, and ValidateSolution looks only at the
 * colours. A skip goes another way: it sets the solved angles, leaves the colours as they are and
 * completes after a delay.
 */
#include "ChicagoPennyBox.h"

namespace com::quarrow::kh::ChicagoPennyBoxPuzzle {

DATA_ASSET(CircleData)
COMPONENT(Circle, ShiftColors)
COMPONENT(PennyBoxManager, ResetPuzzle)

// Which tiles are neighbours doesn't depend on gridColumns. That only tells where they are drawn.
static constexpr int cColumns = 3, cCircles = 6;
static constexpr float cFreeBeforeEnd = 0.1f; // how many seconds before a turn ends the next one may begin

// ---- A tile ----

void Circle::InitializeCircle(const CircleData::CircleInfo& info) {
    Picture()->_Sprite = info.circleSprite;
    // The order must be that of Side, which is the index into mColors.
    mColors = {info.northColorIndex, info.eastColorIndex, info.southColorIndex, info.westColorIndex};
    mSolvedRotation = info.solvedRotaton;
    mQuarters = 0;
    circleRect->SetLocalAngle(0);
}

void Circle::Solved() { circleRect->SetLocalAngle(mSolvedRotation); }

void Circle::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Turn());
}

Routine Circle::Turn() {
    // Held until the routine ends, which is 0.1 seconds before the picture comes to rest: with a
    // duration of 2, after 1.9.
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(rotateSound);
    ShiftColors();
    mQuarters = (mQuarters + 1) % 4;
    // The angle comes from the count, not from where the tile is now, so a turn that begins before
    // the last has ended still aims at a full quarter.
    Play(LocalTurnTo(circleRect, -90 * mQuarters, rotationDuration));
    co_await Seconds(std::max(rotationDuration - cFreeBeforeEnd, 0.0f));
    Puzzle::PlaySound(settlingSound);
    Game()->ValidateSolution();
}

bool Circle::MatchColorsWithNeighbors() const {
    for (int side : {North, East, South, West})
        if (Ref<Circle> neighbour = mNeighbours[side]; neighbour && neighbour->mColors[(side + 2) % 4] != mColors[side])
            return false;
    return true;
}

// ---- The box ----

bool PennyBoxManager::SetUp() {
    // LayOut reads an entry for each tile, and gridColumns is a divisor below.
    if (circleDict->circles.size() < cCircles || gridColumns < 1)
        return WrongData("circleDict needs {} circles, and gridColumns 1 or more", cCircles);
    Vec2 corner = Owner()->LocalPosition() + Vec2(0.5f, -0.5f) * circleSize;
    for (int i = 0; i < cCircles; i++) {
        mCircles.push_back(Spawn(circlePrefab, Owner()));
        mCircles[i]->Owner()->SetParent(circleParent); // it keeps its place in the world; circleRect is what is placed
        mCircles[i]->Owner()->SetScale(1);
        mCircles[i]->Owner()->SetName(fmt::format("Circle{}", i));
        // With 3 columns, tile 4 is in column 1 of row 1: 4.2 to the right of the corner and 4.3
        // below it.
        mCircles[i]->circleRect->SetLocalPosition(corner +
                                                  Vec2(columnSpacing * (i % gridColumns), -rowSpacing * (i / gridColumns)));
    }
    IdentifyNeighbors();
    return true;
}

void PennyBoxManager::IdentifyNeighbors() {
    for (int i = 0; i < cCircles; i++) {
        if (i % cColumns > 0)
            mCircles[i]->SetNeighbour(Circle::West, mCircles[i - 1]);
        if (i % cColumns < cColumns - 1)
            mCircles[i]->SetNeighbour(Circle::East, mCircles[i + 1]);
        bool isAbove = i < cColumns;
        // This relies on exactly two rows. Tile 4 gets 3 to the west, 5 to the east and 1 to the
        // north.
        mCircles[i]->SetNeighbour(isAbove ? Circle::South : Circle::North, mCircles[isAbove ? i + cColumns : i - cColumns]);
    }
}

void PennyBoxManager::LayOut() {
    for (int i = 0; i < cCircles; i++)
        mCircles[i]->InitializeCircle(circleDict->circles[i]);
}

void PennyBoxManager::ValidateSolution() {
    if (std::ranges::all_of(mCircles, &Circle::MatchColorsWithNeighbors))
        Completed();
}

Routine PennyBoxManager::SkipGame() {
    // Keeps the board busy until the delay is over.
    Lock busy = Busy();
    for (const Ref<Circle>& circle : mCircles)
        circle->Solved();
    co_await Seconds(skipDelay);
    Completed();
}

} // namespace com::quarrow::kh::ChicagoPennyBoxPuzzle
