/*
 * Turns taps on four columns into steps of one code, and holds them back while the clue is out.
 * SetUp registers the columns and listens to the clue, and LayOut returns both to their start.
 * After that a tap runs through StepAndJudge, ShowFace draws a column's digit in the colour that
 * ColorsOf lists for it, and ShowStage fits the close trigger and the masks to the clue.
 */
#include "NagramDrawer.h"

namespace Quarrow::Chapter1::Nagram_Code_Puzzle {

COMPONENT(Nagram_Drawer_Code_digits)
COMPONENT(Nagram_Drawer_PuzzleHandler, ShowPuzzleCluePopup, HidePuzzleCluePopup, PlayPuzzleSound)

static constexpr std::array cCorrectSequence = {5, 4, 4, 5};

// ---- A column ----

void Nagram_Drawer_Code_digits::Created() {
    if (!spriteRenderer)
        spriteRenderer = Owner()->Child(0)->Get<SpriteRenderer>();
}

void Nagram_Drawer_Code_digits::OnPointerDown(PointerEvent&) {
    if (Game()->IsClueOut() || !Game()->StepAndJudge(*this, Game()->numberTap))
        return;
    auto end = [this] {
        SetDrawn(spriteRenderer, false);
        spriteRenderer->_Color = initialspritecolor;
    };
    // Kill comes before the flash is shown again: the end of the old flash hides the sprite and
    // resets its colour, and would otherwise undo the new one.
    mFlash.Kill();
    SetDrawn(spriteRenderer, true);
    mFlash = Play(FadeTo(spriteRenderer, 0.5f, 0.1f, {.complete = end, .kill = end}));
}

void Nagram_Drawer_Code_digits::ShowFace() {
    const std::vector<Color>& colors = Game()->ColorsOf(whichcoloumn);
    // The lists start at digit 1, so digit 5 takes entry 4. A list that is too short leaves the
    // colour as it is.
    if (size_t entry = Face() - 1; entry < colors.size())
        digittxt->_Color = colors[entry];
    digittxt->_Text = std::to_string(Face());
}

// ---- The drawer ----

bool Nagram_Drawer_PuzzleHandler::SetUp() {
    if (nagram_Drawer_Code_Digits.size() < cCorrectSequence.size())
        return WrongData("needs four nagram_Drawer_Code_Digits");
    for (size_t i = 0; i < cCorrectSequence.size(); i++) {
        const Ref<Nagram_Drawer_Code_digits>& column = nagram_Drawer_Code_Digits[i];
        // Faces run from 1 to 9, so an initialnumber of 4 starts at digit 5. Columns after the
        // fourth are not registered.
        Add(column, {.first = 1, .count = 9, .start = column->initialnumber + 1, .target = cCorrectSequence[i]});
    }
    mClue.StageChanged.Listen(this, &Nagram_Drawer_PuzzleHandler::ShowStage);
    return NeedsAllRight();
}

void Nagram_Drawer_PuzzleHandler::LayOut() {
    mClue.PutAway();
    SetShown(popupRoot, false);
    SetShown(showTrigger, true);
    ShowStage(ClueCard::Stage::Away);
    PutAtStart();
}

const std::vector<Color>& Nagram_Drawer_PuzzleHandler::ColorsOf(int column) const {
    static const std::vector<Color> cNone;
    switch (column) {
    case 0: return firstcoloumn;
    case 1: return secondcoloumn;
    case 2: return thirdcoloumn;
    case 3: return fourthcoloumn;
    default: return cNone;
    }
}

// ---- Its clue ----

void Nagram_Drawer_PuzzleHandler::ShowPuzzleCluePopup() {
    // Toggle works both ways, so without this check a second call would close the clue again.
    if (!mClue.IsOut())
        mClue.Toggle(this, Clue());
}

void Nagram_Drawer_PuzzleHandler::HidePuzzleCluePopup() {
    if (mClue.IsOut())
        mClue.Toggle(this, Clue());
}

ClueCard::Parts Nagram_Drawer_PuzzleHandler::Clue() const {
    return {.card = showTrigger,
            .popup = popupRoot,
            .start = startTrans,
            .target = targetTrans,
            .hidesWhileOpen = Buttons::None,
            .hidesWhileGrowing = Buttons::None};
}

void Nagram_Drawer_PuzzleHandler::ShowStage(ClueCard::Stage stage) {
    SetShown(closeTrigger, stage == ClueCard::Stage::Open);
    SetShown(masksParent, stage != ClueCard::Stage::Away);
}

} // namespace Quarrow::Chapter1::Nagram_Code_Puzzle
