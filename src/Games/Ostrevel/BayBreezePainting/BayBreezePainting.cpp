/*
 * Recolours a bulb and its part of a painting together, and opens the painting once the bulbs are
 * right. A tap runs ChangeColor, which steps the value, fades both pictures to half, swaps their
 * sprites and fades them in again, then asks for a win check. Both sprites come from the manager's
 * SpriteOf, by table and id. A bulb that is activated later paints its part when enabled and asks
 * for the check when started.
 */
#include "BayBreezePainting.h"

namespace com::quarrow::ozc::paintingpuzzle {

DATA_ASSET(PaintingPuzzleColorDatabase)
COMPONENT(PaintinPuzzleLight)
COMPONENT(PaintingPuzzleManager)

constexpr int cGreyscaleTable = 6, cBulbTable = 7;

// The player may have put it in just now, as the last one that was missing.
void PaintinPuzzleLight::Started() {
    if (Game()->TakesInput())
        Game()->CheckForWinningCondition();
}

void PaintinPuzzleLight::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(ChangeColor());
}

Routine PaintinPuzzleLight::ChangeColor() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(lightTapSound);
    Step();
    Fade(0.5f, halfAnimDuration);
    co_await Seconds(halfAnimDuration);
    // The sprites are swapped while both are at half alpha: with halfAnimDuration at 0.2, that is
    // 0.2 seconds into a change of 0.4.
    ShowColor();
    Fade(1, halfAnimDuration);
    co_await Seconds(halfAnimDuration);
    Game()->CheckForWinningCondition();
}

void PaintinPuzzleLight::ShowFace() {
    ShowColor();
    if (!Game()->IsOpening())
        Fade(1, 0); // a skip may have cut a change short
}

void PaintinPuzzleLight::Fade(float alpha, float seconds) {
    Play(FadeTo(mySpriteRenderer, alpha, seconds));
    Play(FadeTo(correspondingPaintingPart, alpha, seconds));
}

void PaintinPuzzleLight::ShowColor() {
    if (!IsActive()) // until it is put in, its part of the painting stays grey
        return;
    mySpriteRenderer->_Sprite = Game()->SpriteOf(cBulbTable, Face());
    correspondingPaintingPart->_Sprite = Game()->SpriteOf(paintingPartValue, Face());
}

bool PaintingPuzzleManager::SetUp() {
    for (const Ref<PaintinPuzzleLight>& bulb : Owner()->GetAllBelow<PaintinPuzzleLight>(true))
        Add(bulb, {.count = 6, .start = bulb->initClickCount, .target = bulb->winningColorID, .collider = bulb->myCollider});
    return NeedsRight(6);
}

void PaintingPuzzleManager::LayOut() {
    // Grey goes on first: a bulb that isn't put in yet doesn't paint over it, while the others do
    // so in ShowColor.
    for (int id = 0; const Ref<SpriteRenderer>& part : paintingParts)
        SetPicture(part, SpriteOf(cGreyscaleTable, id++));
    PutAtStart();
}

void PaintingPuzzleManager::Solved() {
    LockAll();
    PlayPaintingAnimation();
}

void PaintingPuzzleManager::PlayPaintingAnimation() {
    PlaySound(doorSlideSound);
    SetShown(timeTextBg, true);
    SetShown(clockParent, true);
    SetShown(paintingPartParent, false);
    Play(LocalMoveYTo(topSlice, topPoint->LocalPosition().y, 1));
    Play(LocalMoveYTo(bottomSlice, bottomPoint->LocalPosition().y, 1));
}

Ref<Sprite> PaintingPuzzleManager::SpriteOf(int table, int id) const {
    using Data = PaintingPuzzleColorDatabase;
    // The order has to match paintingPartValue, cGreyscaleTable and cBulbTable: 3 picks water, 7
    // the bulbs. A table number outside the array gives a null sprite.
    constexpr std::array cTables = {&Data::_SkySpriteData,       &Data::_GazeboSpriteData, &Data::_GrassSpriteData,
                                    &Data::_WaterSpriteData,     &Data::_TreesSpriteData,  &Data::_LeavesSpriteData,
                                    &Data::_GreyscaleSpriteData, &Data::_BulbSpriteData};
    return AreIndexes({table}, cTables.size()) ? GetSpriteFromList(_PuzzleDatabase, cTables[table], id) : nullptr;
}

} // namespace com::quarrow::ozc::paintingpuzzle
