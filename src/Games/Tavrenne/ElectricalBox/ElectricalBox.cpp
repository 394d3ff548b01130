/*
 * Plays a jumping game on a grid where empty and locked cells hold a button object too, so that a
 * move is a swap of two buttons. mGrid leads from cell to button and gridpos back again, and Put
 * writes both. A tap goes to OnCellTapped, which changes the chosen button or starts SwapPosition;
 * TargetsOf supplies the legal jumps for the highlight, the tap and the search for remaining
 * moves. After a swap the box is completed, left as it is, or blinked and restarted.
 */
#include "ElectricalBox.h"

namespace Quarrow::KH2::Chapter3::Electricboxpuzzle {

DATA_ASSET(ElectricBoxPuzzleLevelData)
COMPONENT(ElectricBoxButton)
COMPONENT(ElectricBoxpuzzlemanager)

ElectricBoxPuzzleLevelData::Looks ElectricBoxPuzzleLevelData::SpriteAccordingtoNumber(GridType kind) const {
    // The order is normal, glow, red. What a kind leaves out stays null, and for a null normal or
    // glow Initvalues keeps the sprite already there.
    switch (kind) {
    case GridType::EMPTY: return {emptysprite, lightsprite};
    case GridType::ONE: return {onenormalsprite, oneglowprite, oneredprite};
    case GridType::TWO: return {twonormalsprite, twoglowsprite, tworedsprite};
    case GridType::THREE: return {threenormalsprite, threeglowsprite, threeredprite};
    case GridType::LOCKED: break;
    }
    return {lockedsprite};
}

// No value means that the data leaves the cell out, which differs from an entry of kind EMPTY. Of
// two entries for a cell the first counts.
std::optional<GridType> ElectricBoxPuzzleLevelData::KindAt(Cell cell) const {
    auto entry = std::ranges::find(gridDatas, cell, &Buttondata::gridPos);
    return entry == gridDatas.end() ? std::nullopt : std::optional(entry->typeButton);
}

// ---- A button ----

void ElectricBoxButton::Initvalues(GridType kind, const ElectricBoxPuzzleLevelData& data) {
    auto [normal, glow, red] = data.SpriteAccordingtoNumber(kind);
    gridType = kind;
    mRedSprite = red;
    if (normal)
        spriteRenderer->_Sprite = normal;
    spriteRenderer->SetEnabled(kind != GridType::EMPTY);
    if (glow)
        glowrenderer->_Sprite = glow;
    glowrenderer->_Color = {};
    glowrenderer->SetEnabled(false);
    SetSortingOrder(startingsortingorder);
}

void ElectricBoxButton::SetSortingOrder(int order) {
    spriteRenderer->_Order = order;
    glowrenderer->_Order = order + 1;
}

void ElectricBoxButton::BlinkLight() {
    if (mRedSprite) {
        glowrenderer->_Sprite = mRedSprite;
        glowrenderer->_Color = {1, 0, 0, 1};
        glowrenderer->SetEnabled(true);
    }
    Play(FadeTo(glowrenderer, 0.5f, Game()->blinktime,
                {.delay = Game()->blinkstartdelay, .loops = Game()->blinkloopcount, .loop = Loop::BackAndForth}));
}

void ElectricBoxButton::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->OnCellTapped(this);
}

// ---- The box ----

ElectricBoxpuzzlemanager::ElectricBoxpuzzlemanager()
    : Puzzle({.id = "KH2_CH3_SC1_PZ4_Electrical_Box_Puzzle", .completion = cButtonsBackFirst}) {}

bool ElectricBoxpuzzlemanager::SetUp() {
    if (width < 1 || height < 1)
        return WrongData("width and height have to be at least 1");
    mGrid = GridOf<Ref<ElectricBoxButton>>({width, height});
    for (int i = 0; i < mGrid.Count(); i++) {
        mButtons.push_back(Spawn(gridObjectprefab, parent));
        mButtons[i]->Owner()->SetName(fmt::format("Button{}", i));
    }
    return true;
}

void ElectricBoxpuzzlemanager::LayOut() {
    mSelectedButton = {};
    for (int i = 0; const Ref<ElectricBoxButton>& button : mButtons) {
        // Width counts the rows and height the columns, hence the division by height: with height
        // 4, button 6 starts at row 1, column 2. As mButtons keeps its order, a reset undoes
        // earlier swaps.
        Put(button, {i / height, i % height});
        if (std::optional<GridType> kind = electricBoxPuzzleLevelData->KindAt(button->gridpos))
            button->Initvalues(*kind, *electricBoxPuzzleLevelData);
        else
            button->gridType = gridObjectprefab->gridType;
        i++;
    }
}

void ElectricBoxpuzzlemanager::ShowSolved() {
    ShowPossiblePaths(nullptr);
    // gridpos changes only after a slide has ended, so this sets a button stopped on its way back
    // on the cell it still holds.
    for (const Ref<ElectricBoxButton>& button : mButtons)
        Put(button, button->gridpos);
    const ElectricBoxPuzzleLevelData& solved = *electricBoxPuzzleLevelsolveData;
    for (const Ref<ElectricBoxButton>& button : mButtons) {
        std::optional<GridType> kind = solved.KindAt(button->gridpos);
        // Only the look changes here; gridType stays, and an entry of another kind leaves the
        // cell's picture alone.
        if (!kind) {
            button->spriteRenderer->_Sprite = solved.lockedsprite;
            button->spriteRenderer->SetEnabled(true);
        } else if (kind == GridType::EMPTY) {
            button->spriteRenderer->_Sprite = solved.emptysprite;
        }
    }
}

void ElectricBoxpuzzlemanager::OnCellTapped(Ref<ElectricBoxButton> button) {
    // With nothing chosen TargetsOf gives an empty list, so a tap on an empty cell does nothing. A
    // tap on a cell out of reach keeps the choice.
    if (button->IsNumbered()) {
        PlaySound(tapsound);
        ShowPossiblePaths(button == mSelectedButton ? nullptr : button);
        PlaySound(movehighlight);
    } else if (std::ranges::count(TargetsOf(mSelectedButton), button)) {
        Schedule(SwapPosition(mSelectedButton, button));
    }
}

// Chooses this button, or none.
void ElectricBoxpuzzlemanager::ShowPossiblePaths(Ref<ElectricBoxButton> button) {
    mSelectedButton = button;
    const std::vector<Ref<ElectricBoxButton>> targets = TargetsOf(button);
    for (const Ref<ElectricBoxButton>& other : mButtons)
        other->glowrenderer->SetEnabled(other == button || std::ranges::count(targets, other));
}

Routine ElectricBoxpuzzlemanager::SwapPosition(Ref<ElectricBoxButton> start, Ref<ElectricBoxButton> target) {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(movesound);
    start->SetSortingOrder(start->targetsortingorder);
    co_await Play(LocalMoveTo(start->Owner(), target->Owner()->LocalPosition(), 0.5f));

    ShowPossiblePaths(nullptr);
    // Saved before the first Put overwrites it; the second Put then fills the vacated cell with
    // the empty button.
    Cell left = start->gridpos;
    Put(start, target->gridpos);
    Put(target, left);
    start->Initvalues(GridType::LOCKED, *electricBoxPuzzleLevelData);
    noInput = {};
    // Completion has to be asked first: with no numbered button left, Check_for_no_moves is true
    // as well.
    if (CheckAllButtonLocked())
        Completed();
    else if (Check_for_no_moves())
        Schedule(BlinkAndStartOver());
    PlaySound(settlesound);
}

Routine ElectricBoxpuzzlemanager::BlinkAndStartOver() {
    Lock busy = Busy(), noInput = SceneInputOff();
    for (const Ref<ElectricBoxButton>& button : mButtons)
        if (button->IsNumbered())
            button->BlinkLight();
    PlaySound(possibelmoveleftsound);
    // With a blinktime of 0.5 and 4 loops this waits 3 seconds; the extra second also has to cover
    // blinkstartdelay.
    co_await Seconds(blinktime * blinkloopcount + 1);
    Restart();
}

void ElectricBoxpuzzlemanager::Put(Ref<ElectricBoxButton> button, Cell cell) {
    mGrid[cell] = button;
    button->gridpos = cell;
    // The row moves a button up and the column moves it right, so cell.y goes with the horizontal
    // size.
    button->Owner()->SetBoardPosition(origin_pos->BoardPosition() + Vec2(cellGap, cellGap) / 2 +
                                      Vec2(cellsizeX * cell.y, cellSizeY * cell.x));
}

// The empty cells that a numbered button can jump to, whatever lies between.
std::vector<Ref<ElectricBoxButton>> ElectricBoxpuzzlemanager::TargetsOf(Ref<ElectricBoxButton> button) const {
    std::vector<Ref<ElectricBoxButton>> targets;
    // The value of gridType is the length of the jump, so ONE to THREE have to stay 1 to 3 in the
    // enum.
    if (button && button->IsNumbered())
        for (Cell cell : mGrid.Neighbours(button->gridpos, cAllSteps, static_cast<int>(button->gridType)))
            if (mGrid[cell]->gridType == GridType::EMPTY)
                targets.push_back(mGrid[cell]);
    return targets;
}

bool ElectricBoxpuzzlemanager::CheckAllButtonLocked() const {
    return std::ranges::none_of(mButtons, &ElectricBoxButton::IsNumbered);
}

bool ElectricBoxpuzzlemanager::Check_for_no_moves() const {
    return std::ranges::all_of(mButtons, [this](const Ref<ElectricBoxButton>& button) { return TargetsOf(button).empty(); });
}

} // namespace Quarrow::KH2::Chapter3::Electricboxpuzzle
