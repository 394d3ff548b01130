/*
 * Lets the player choose a colour and fill areas with it, and counts the areas that got their own
 * colour. A tap on a ColorPaint goes to the ColorManager, which keeps the chosen index until a
 * paint job is done; the PaintingPuzzleManager passes the puzzle's calls on to it. SetUp has to
 * come first, since it finds the board and counts the areas to finish.
 */
#include "BedroomPainting.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ6_Bedroom_painting_puzzle {

COMPONENT(ColorPaint)
COMPONENT(PaintingPuzzleManager)
COMPONENT(ColorManager, ResetGame, SkipGame)

void ColorPaint::Started() {
    // ColorManager::ShowReset raises this event, which brings back the object that a tap took
    // away.
    Game()->OnReset.Listen(this, [this] { ShowObject(true); });
}

void ColorPaint::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    if (selectionType == SelectionType::ColorObj)
        return Game()->ChooseColor(*this);
    // The object goes even if no colour is chosen yet; FillColor then does nothing.
    ShowObject(false);
    Game()->FillColor(this);
}

void ColorPaint::ShowObject(bool shown) {
    if (!m_ObjectToDisable)
        return;
    m_ObjectToDisable->SetActive(shown);
    SetColor(m_ObjectToDisable->Get<SpriteRenderer>(), defaultColor);
}

// Sets the alpha along with the visibility: a hidden part has to start at 0 for the fade in Paint,
// and a painted area turns white again.
static void Show(Ref<SpriteRenderer> picture, bool shown) {
    SetColor(picture, {1, 1, 1, shown ? 1.0f : 0.0f});
    SetShown(picture, shown);
}

bool PaintingPuzzleManager::SetUp() {
    mBoard = FindOnBoard<ColorManager>(*Owner());
    return mBoard ? mBoard->SetUp() : WrongData("the board needs a ColorManager");
}

void PaintingPuzzleManager::LayOut() { mBoard->LayOut(); }
void PaintingPuzzleManager::ShowReset() { mBoard->ShowReset(); }
void PaintingPuzzleManager::ShowSolved() { mBoard->ShowSolved(); }

bool ColorManager::SetUp() {
    for (const Ref<ColorPaint>& paint : Game()->Owner()->GetAllBelow<ColorPaint>()) {
        bool isColor = paint->selectionType == SelectionType::ColorObj;
        // Paint uses these indexes without a check, so a bad one has to stop the board here.
        if (isColor && !AreIndexes({paint->colorIndex}, colorList.size()))
            return Game()->WrongData("the colorIndex of {} isn't in colorList", paint->Who());
        if (!isColor && !AreIndexes({paint->winIndex}, colorObjects.size()))
            return Game()->WrongData("the winIndex of {} isn't in colorObjects", paint->Who());
        mAreas += !isColor;
    }
    // Paint uses one index for both lists, so they need the same length.
    colorHighlights.resize(colorObjects.size());
    return true;
}

void ColorManager::LayOut() {
    mSelectedColorIndex = -1;
    mPaintedAreas = 0;
}

void ColorManager::ShowReset() {
    OnReset.Raise();
    Unchoose();
    for (const Ref<SpriteRenderer>& part : colorObjects)
        Show(part, false);
    ShowAll(colorHighlights, true);
    for (const Ref<SpriteRenderer>& area : paintableObjs)
        Show(area, true);
}

void ColorManager::ShowSolved() {
    Unchoose();
    for (const Ref<SpriteRenderer>& part : colorObjects)
        Show(part, true);
    ShowAll(colorHighlights, false);
    ShowAll(paintableObjs, false);
    for (const Ref<ColorPaint>& paint : Game()->Owner()->GetAllBelow<ColorPaint>(true))
        SetShown(paint->m_ObjectToDisable, false);
}

void ColorManager::ChooseColor(const ColorPaint& color) {
    SetShown(selection, true);
    if (selection)
        selection->SetLocalPosition(color.Owner()->LocalPosition());
    Puzzle::PlaySound(m_selectionSound);
    mSelectedColorIndex = color.colorIndex;
}

void ColorManager::FillColor(Ref<ColorPaint> area) {
    if (mSelectedColorIndex != -1)
        Game()->Schedule(Paint(area, mSelectedColorIndex));
}

// The colour comes as a copy because Unchoose clears mSelectedColorIndex while it is still needed
// here. Both locks last until the routine ends, by whichever way.
Routine ColorManager::Paint(Ref<ColorPaint> area, int color) {
    Puzzle::Lock busy = Game()->Busy(), noClose = Game()->Hide(Buttons::Close);
    Puzzle::PlaySound(m_paintDropSound);
    co_await Play(ColorTo(area->Picture(), colorList[color], 0.3f));
    Unchoose();
    // With a winIndex of 2, colour 0 stays on the area and nothing is counted; colour 2 goes on to
    // show part 2.
    if (color != area->winIndex)
        co_return;
    SetShown(colorObjects[color], true);
    SetShown(colorHighlights[color], false);
    TweenTicket finishing = Play(FadeTo(colorObjects[color], 1, 0.5f));
    mPaintedAreas++;
    CheckWinCondition();
    co_await finishing;
    // The painted area goes only when the finished part has faded in; sooner, a gap would show.
    area->Owner()->SetActive(false);
}

void ColorManager::Unchoose() {
    mSelectedColorIndex = -1;
    SetShown(selection, false);
}

void ColorManager::CheckWinCondition() {
    if (mPaintedAreas == mAreas)
        Game()->Completed(); // the last fade is seen while the board waits to close
}

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ6_Bedroom_painting_puzzle
