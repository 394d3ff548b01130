/*
 * Runs through the pages of colorLevelData, where pieces are dropped into place one by one. LayOut
 * starts before the first page, and TurnPage raises mCurrentLevel and loads the next one. Each
 * piece that is let go passes through Drop, which snaps it, pushes it aside or leaves it lying;
 * the last one to snap starts FinishPage, which waits for Next and then turns the page or
 * completes the puzzle. Page() is valid only once mCurrentLevel is 0 or more.
 */
#include "TornPicture.h"

#include "App/Screens/AspectRatio.h"

namespace com::quarrow::dq::ColorPuzzle {

DATA_ASSET(ColorPuzzleLevelData)
COMPONENT(PicPiece)
COMPONENT(NextButton)
COMPONENT(ColorPuzzleManager)

static constexpr float cReach = 0.2f, cRoom = 1; // how near to its place a piece snaps, and how near it is in the way
static constexpr float cTypingSeconds = 4;
static constexpr int cNoFrame = -1;

// ---- A piece ----

void PicPiece::Init(const ColorPuzzleLevelData::PieceInfo& pieceInfo) {
    info = pieceInfo;
    picPieceRender->_Sprite = info.pieceSprite;
    picPieceRender->_Order = initPieceLayer;
    Owner()->SetLocalAngle(0);
    picPieceRender->Owner()->Add<PolygonCollider>();
}

bool PicPiece::Grip() {
    if (isDropped || !Game()->TakesInput())
        return false;
    Puzzle::PlaySound(pickpiece);
    // Lifts the piece above those left lying: with a drag layer of 5 and a highest order of 4 it
    // asks for 5, with a highest order of 6 for 7.
    RaiseOrder(picPieceRender, std::max(pieceDragLayer, Game()->picPieceMaxLayer + 1));
    // The piece takes its final angle here, so Drop has to test only the position.
    Owner()->SetLocalAngle(info.solnAngle);
    return true;
}

// A quarter of it may stick out.
Vec2 PicPiece::Limit(Vec2 place) const {
    Box limits = Game()->Limits();
    // With a width of 4 and xMax at 6.8, the centre stops at 5.8 and the right edge at 7.8, so 1
    // of the 4 sticks out.
    Vec2 quarter = Vec2(info.pieceWidth, info.pieceHeight) / 4;
    return Clamped(place, {limits.min + quarter, limits.max - quarter});
}

void PicPiece::LetGo(bool forced) {
    if (forced)
        return;
    // Set before Drop, which gives another order only to a piece that doesn't snap.
    picPieceRender->_Order = initPieceLayer;
    Puzzle::PlaySound(droppiece);
    Game()->Drop(*this);
}

void NextButton::SetOn(bool on) {
    buttonSprite->SetEnabled(on);
    buttonClickArea->SetEnabled(on);
}

// ---- The book ----

ColorPuzzleManager::ColorPuzzleManager()
    : Puzzle({.id = "DQ_CH3_SC2_PZ9_Color_Puzzle",
              .completion = cButtonsBackLast,
              .hides = Buttons::Reset,
              .resetsToStart = false}) {}

bool ColorPuzzleManager::SetUp() {
    // ShowFrame goes up to index 3, and DressFrames fills up to four frames.
    if (levelFlipStates.size() < 4)
        return WrongData("levelFlipStates needs four frames");
    // A page without pieces could never be finished, since only a drop leads to FinishPage.
    std::erase_if(colorLevelData, [](const Ref<ColorPuzzleLevelData>& page) { return !page || page->levelPieces.empty(); });
    return !colorLevelData.empty() || WrongData("colorLevelData needs a page with levelPieces");
}

void ColorPuzzleManager::LayOut() {
    mCurrentLevel = -1;
    RemovePieces();
    SetShown(levelCompleteText, false);
    DressFrames(blankPageFlip, levelFlipStates.size());
    Schedule(TurnPage());
}

void ColorPuzzleManager::ResetGame() {
    // Until the first turn is done there is no open page that could be loaded again.
    if (mCurrentLevel >= 0 && BeginReset())
        LoadPage();
}

void ColorPuzzleManager::ShowSolved() {
    // A skip before the first turn has no page yet, so it shows the picture of page 0.
    mCurrentLevel = std::max(mCurrentLevel, 0);
    flippedPage->SetActive(true);
    ShowPicture();
}

Box ColorPuzzleManager::Limits() const {
    bool isNarrow = AspectRatioChecker::IsAspectRatioFourByThree();
    return {{isNarrow ? xMinFourByThree : xMin, yMin}, {isNarrow ? xMaxFourByThree : xMax, yMax}};
}

void ColorPuzzleManager::Drop(PicPiece& piece) {
    Vec2 home = piece.info.targetPosn;
    if (!piece.IsNear(home, cReach))
        return LeaveLying(piece);
    std::vector<Ref<PicPiece>> inTheWay = mPieces;
    // Pieces already in place count too, not just the loose ones.
    std::erase_if(inTheWay, [&](const Ref<PicPiece>& other) { return &*other == &piece || !other->IsNear(home, cRoom); });
    if (!inTheWay.empty()) {
        // The place is taken, so the piece moves 1 to the right, from x = 2.1 to 3.1. If two
        // pieces are in the way and the first has order 5, it gets 7.
        piece.PutOn(piece.Place() + Vec2(cRoom, 0));
        piece.picPieceRender->_Order = inTheWay[0]->picPieceRender->_Order + static_cast<int>(inTheWay.size());
        picPieceMaxLayer = std::max(picPieceMaxLayer, piece.picPieceRender->_Order);
        return;
    }
    piece.PutOn(home);
    piece.isDropped = true;
    if (std::ranges::all_of(mPieces, &PicPiece::isDropped))
        Schedule(FinishPage());
}

void ColorPuzzleManager::LeaveLying(PicPiece& piece) {
    for (const Ref<PicPiece>& other : mPieces) {
        // Half the larger of the summed widths and summed heights: sizes 2 x 1 and 3 x 2 give
        // max(5, 3) / 2 = 2.5.
        float reach =
            std::max(piece.info.pieceWidth + other->info.pieceWidth, piece.info.pieceHeight + other->info.pieceHeight) / 2;
        // Adds 1 for each other piece within reach: from 4, two neighbours make it 6, and the
        // piece is laid on top with that order.
        picPieceMaxLayer += &*other != &piece && piece.IsNear(other, reach);
    }
    piece.picPieceRender->_Order = picPieceMaxLayer;
}

Routine ColorPuzzleManager::FinishPage() {
    Lock noClose = Hide(Buttons::Close);
    ShowPicture();
    co_await TypeCaption();
    nextButton->SetOn(true);
    // The click on Next switches the button off, and that is the signal awaited here.
    co_await Until([this] { return !nextButton->IsOn(); });
    if (mCurrentLevel + 1 == std::ssize(colorLevelData))
        Completed();
    else
        co_await TurnPage();
}

Routine ColorPuzzleManager::TypeCaption() {
    Lock busy = Busy(), noInput = SceneInputOff();
    auto type = [label = levelCompleteText](float part) {
        // Of 40 characters, part 0 shows 1 and part 0.5 shows 21; at the end -1 shows them all.
        // The count is read anew at each step.
        label->_VisibleCharacters = part < 1 ? static_cast<int>(part * label->Layout().characterCount) + 1 : -1;
    };
    type(0);
    sounds.Play(texttype);
    co_await Play(NumberTo(0, 1, cTypingSeconds, type, {.ease = Ease::Linear}));
    sounds.Stop(texttype);
}

Routine ColorPuzzleManager::TurnPage() {
    Lock busy = Busy(), noClose = Hide(Buttons::Close);
    nextButton->SetOn(false);
    co_await Seconds(0.5);
    SetShown(solvedPage, false);
    PlaySound(pageturn);
    for (int step = 0; step < 3; step++) {
        // mCurrentLevel is still that of the page being left: the first turn shows frames 0, 1, 2,
        // and later ones 0, 1, 3.
        ShowFrame(step == 2 && mCurrentLevel >= 0 ? 3 : step);
        co_await Seconds(0.2);
    }
    ClearPage();
    flippedPage->SetActive(true);
    co_await Seconds(0.5);
    // Raised only after the frames have run. LoadPage then dresses the first two frames for the
    // turn that will leave the new page.
    mCurrentLevel++;
    LoadPage();
}

void ColorPuzzleManager::LoadPage() {
    ClearPage();
    for (const ColorPuzzleLevelData::PieceInfo& info : Page().levelPieces)
        mPieces.emplace_back(Spawn(picPieceTemplate, puzzleTransform, info.initPosn))->Init(info);
    tornPiece->_Sprite = Page().tornPiece.tornPieceSprite;
    tornPiece->Owner()->SetLocalPosition(Page().tornPiece.posn);
    SetShown(tornPiece, true);
    DressFrames(Page().pageFlipSprites, 2);
}

void ColorPuzzleManager::ClearPage() {
    RemovePieces();
    ShowAll({tornPiece->Owner(), solvedPage->Owner(), levelCompleteText->Owner()}, false);
    nextButton->SetOn(false);
    ShowFrame(cNoFrame);
}

void ColorPuzzleManager::RemovePieces() {
    for (const Ref<PicPiece>& piece : std::exchange(mPieces, {}))
        piece->Owner()->Destroy();
}

void ColorPuzzleManager::ShowPicture() {
    // Must come first, because it hides the same picture and caption that are shown below.
    ClearPage();
    solvedPage->_Sprite = Page().solvedSprite;
    SetShown(solvedPage, true);
    SetShown(levelCompleteText, true);
    UpdateCaption();
}

void ColorPuzzleManager::DressFrames(const std::vector<Ref<Sprite>>& sprites, size_t atMost) {
    for (size_t frame = 0; frame < std::min(sprites.size(), atMost); frame++)
        levelFlipStates[frame]->_Sprite = sprites[frame];
}

void ColorPuzzleManager::ShowFrame(int shown) { ShowOnly(levelFlipStates, shown); }

void ColorPuzzleManager::UpdateCaption() {
    // The texts can be asked for before the first page is open, when Page() would have no valid
    // index.
    if (mCurrentLevel < 0)
        return;
    levelCompleteText->_Text = Page().solvedText.GetLocalized();
    levelCompleteText->_VisibleCharacters = -1;
}

} // namespace com::quarrow::dq::ColorPuzzle
