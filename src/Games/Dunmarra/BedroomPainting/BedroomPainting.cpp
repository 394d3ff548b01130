#include "BedroomPainting.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ6_Bedroom_painting_puzzle {

COMPONENT(ColorPaint)
COMPONENT(PaintingPuzzleManager)
COMPONENT(ColorManager, ResetGame, SkipGame)

void ColorPaint::Created() {
    Game()->OnReset.Listen(this, [this] { ShowObject(true); });
}

void ColorPaint::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    if (selectionType == SelectionType::ColorObj)
        return Game()->ChooseColor(*this);
    ShowObject(false);
    Game()->FillColor(Owner()->Get<SpriteRenderer>(), winIndex);
}

void ColorPaint::ShowObject(bool shown) {
    if (!m_ObjectToDisable)
        return;
    m_ObjectToDisable->SetActive(shown);
    if (Ref<SpriteRenderer> renderer = m_ObjectToDisable->Get<SpriteRenderer>())
        renderer->_Color = defaultColor;
}

bool PaintingPuzzleManager::SetUp() {
    mBoard = Owner()->GetBelow<ColorManager>(true);
    return mBoard ? mBoard->SetUp() : WrongData("the board needs a ColorManager");
}

void PaintingPuzzleManager::LayOut() { mBoard->ResetGame(); }
void PaintingPuzzleManager::ShowSolved() { mBoard->SkipGame(); }

bool ColorManager::SetUp() {
    size_t count = colorList.size();
    if (colorObjects.size() != count || colorHighlights.size() != count || paintableObjs.size() != count)
        return Game()->WrongData("colorList, colorObjects, colorHighlights and paintableObjs need one length");
    for (const Ref<ColorPaint>& paint : Owner()->GetAllBelow<ColorPaint>(true))
        if (!AreIndexes({paint->colorIndex, paint->winIndex}, count))
            return Game()->WrongData("{} has a colorIndex or winIndex that is no colour", paint->Owner()->Name());
    return true;
}

void ColorManager::ResetGame() {
    Game()->CancelPending();
    OnReset.Raise();
    Unchoose();
    winCount = 0;
    for (size_t i = 0; i < colorList.size(); i++) {
        colorObjects[i]->_Color = {1, 1, 1, 0};
        colorObjects[i]->Owner()->SetActive(false);
        colorHighlights[i]->SetActive(true);
        paintableObjs[i]->Owner()->SetActive(true);
        paintableObjs[i]->_Color = {1, 1, 1};
    }
}

void ColorManager::SkipGame() {
    Game()->CancelPending();
    Unchoose();
    for (size_t i = 0; i < colorList.size(); i++) {
        colorObjects[i]->Owner()->SetActive(true);
        colorObjects[i]->_Color = {1, 1, 1};
        colorHighlights[i]->SetActive(false);
        paintableObjs[i]->Owner()->SetActive(false);
    }
    Game()->Completed();
}

void ColorManager::ChooseColor(const ColorPaint& color) {
    selection->SetActive(true);
    selection->SetLocalPosition(color.Owner()->LocalPosition());
    Puzzle::PlaySound(m_selectionSound);
    m_selectedColorIndex = color.colorIndex;
}

void ColorManager::FillColor(Ref<SpriteRenderer> area, int winIndex) {
    if (m_selectedColorIndex != -1)
        Game()->Schedule(Paint(area, m_selectedColorIndex, winIndex));
}

Routine ColorManager::Paint(Ref<SpriteRenderer> area, int color, int winIndex) {
    Puzzle::Lock busy = Game()->Busy(), noClose = Game()->Hide(Buttons::Close);
    Puzzle::PlaySound(m_paintDropSound);
    co_await Play(ColorTo(area, colorList[color], 0.3f));
    Unchoose();
    if (color != winIndex)
        co_return;
    colorObjects[winIndex]->Owner()->SetActive(true);
    colorHighlights[winIndex]->SetActive(false);
    TweenTicket finishing = Play(FadeTo(colorObjects[winIndex], 1, 0.5f));
    winCount++;
    CheckWinCondition();
    co_await finishing;
    area->Owner()->SetActive(false);
}

void ColorManager::Unchoose() {
    m_selectedColorIndex = -1;
    selection->SetActive(false);
}

void ColorManager::CheckWinCondition() {
    if (winCount == std::ssize(colorObjects))
        Game()->Completed(); // the last fade is seen while the board waits to close
}

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ6_Bedroom_painting_puzzle
