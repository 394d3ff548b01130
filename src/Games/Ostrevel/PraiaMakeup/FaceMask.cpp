/*
 * Runs a puzzle of up to five levels in which an item is chosen from a plate, then spent on a tap
 * on the face. The face keeps its state in the scene itself: a cover lies there while its object
 * is active, and the paint of an area is whatever sprite its renderer has. After a tap or a
 * removal, CheckForOutput turns those sprites back into digits and compares them with the level's
 * text. A match leads through LevelRun to the next level, or through EndLastLevel to the end of
 * the puzzle.
 */
#include "FaceMask.h"

#include "Games/Mechanics/SpriteTable.h"

namespace Games {

constexpr int cCucumber = 1, cLeaf = 2, cOrange = 3, cBottomMask = 4, cHalfMask = 5, cFirstClay = 6, cLastClay = 9;
constexpr int cBare = 4;
constexpr size_t cLevels = 5;
constexpr float cScaleUp = 1.2f; // the scale of the chosen item

static bool IsOn(const Ref<SpriteRenderer>& cover) { return cover->Owner()->IsActiveSelf(); }

// A reset keeps the levels that are won. During the pause after a level it does nothing.
FaceMask::FaceMask(PuzzleRules rules) : Puzzle(std::move(rules)) { mRules.resetsToStart = mRules.resetsWhileBusy = false; }

// ---- Levels ----

bool FaceMask::SetUp() {
    using enum PraiaSpriteType;
    // The order here is that of the digits in outputString and of the two tables in AddPaste, so
    // the three have to change together.
    mAreas = {{TopLeftFace, topLeftFaceSpriteRenderer},
              {TopRightFace, topRightFaceSpriteRenderer},
              {BottomLeftFace, bottomLeftFaceSpriteRenderer},
              {BottomRightFace, bottomRightFaceSpriteRenderer},
              {LeftEye, leftEyeRenderer},
              {RightEye, rightEyeRenderer},
              {LeftSideNose, leftSideNoseRenderer},
              {RightSideNose, rightSideNoseRenderer},
              {MouthLeft, leftSideMouthRenderer},
              {MouthRight, rightSideMouthRenderer}};
    mCovers = {cucumberEyesLeftRenderer, cucumberEyesRightRenderer, nosePadRenderer,
               orangeLipsRenderer,       bottomFaceGuardRenderer,   leftFaceGuardRenderer};
    // The place in the list is the item number that OnItemClicked gets. Both slices share number
    // 1: place 1 holds the second, and the first is picked directly while it is on the plate.
    mPlate = {cucumber_01, cucumber_02,  leaf,          orange,        bottomMask,
              halfmask,    blueFacePack, greenFacePack, brownFacePack, yellowFacePack};
    // Texts beyond the fifth are ignored, and fewer texts make fewer levels.
    return mLevels.SetUp(this, std::min(outputString.size(), cLevels), [this] { BeginLevel(); });
}

void FaceMask::LayOut() {
    mRules.completion = {Announce::HudOff, Announce::CompletedAfterDelay};
    // mWasSolved is cleared as it is read, so ShowAfresh runs once for a solved round.
    if (std::exchange(mWasSolved, false))
        ShowAfresh();
    mLevels.LayOut();
}

void FaceMask::ShowSolved() {
    mRules.completion = {Announce::HudOff, Announce::Completed};
    Unchoose();
}

void FaceMask::Solved() {
    mLevels.StartOver();
    mWasSolved = true;
}

void FaceMask::BeginLevel() {
    SetLevelIndicators(mLevels.Current());
    SetPicture(outputFace, GetSpriteFromList(PraiaSpriteType::OutputFace, mLevels.Current()));
    // While the puzzle opens, the face and the plate stay as the scene has them.
    if (IsOpening())
        return;
    ResetFaceValues();
    ShowAll(mPlate, true);
    Unchoose();
    // Levels count from 0, so this is the fifth, reached by winning the fourth.
    if (mLevels.Current() > 3)
        SetShown(level04Emotions, true);
}

void FaceMask::SetLevelIndicators(int done) {
    SetPicture(EntryOf(levelIndicator, done - 1), GetSpriteFromList(PraiaSpriteType::LevelIcon, done - 1));
}

void FaceMask::ResetFaceValues() {
    for (const Area& area : mAreas)
        area.renderer->_Sprite = nullptr;
    ShowAll(mCovers, false);
}

// ---- The plate ----

void FaceMask::Unchoose() {
    mSelectedItemIndex = 0;
    for (const Ref<Object>& item : mPlate)
        item->SetScale(1);
    SetShown(chosenMark, false);
}

void FaceMask::ShowChosen(const Ref<Object>& item) {
    item->SetScale(cScaleUp);
    SetShown(chosenMark, true);
    if (chosenMark)
        chosenMark->SetLocalPosition(item->LocalPosition());
}

void FaceMask::OnItemClicked(int index) {
    if (!TakesInput())
        return;
    Unchoose();
    mSelectedItemIndex = index;
    if (index == cCucumber && cucumber_01->IsActiveSelf())
        ShowChosen(cucumber_01);
    else if (index >= cCucumber && index <= cLastClay)
        ShowChosen(mPlate[index]);
}

void FaceMask::EnableObjectOnPlate(Ref<Object> item) {
    if (!TakesInput())
        return;
    item->SetScale(1);
    item->SetActive(true);
}

void FaceMask::EnableCucumberObject() {
    if (!TakesInput())
        return;
    cucumber_01->SetScale(1);
    cucumber_02->SetScale(1);
    (cucumber_01->IsActiveSelf() ? cucumber_02 : cucumber_01)->SetActive(true);
}

// ---- The face ----

void FaceMask::OnFaceClicked(int index) {
    if (!TakesInput())
        return;
    // The choice is read before Unchoose sets it to 0. The tap spends it even if nothing can be
    // put down, as with an orange when the bottom mask is on.
    int item = mSelectedItemIndex;
    Unchoose();
    if (item == cCucumber)
        AddEye(index);
    else if (item == cLeaf)
        Put(leaf, nosePadRenderer, placeLeaf);
    else if (item == cOrange && !IsOn(bottomFaceGuardRenderer))
        Put(orange, orangeLipsRenderer, placeLemon);
    else if (item == cBottomMask)
        Put(bottomMask, bottomFaceGuardRenderer, placeMask);
    else if (item == cHalfMask)
        Put(halfmask, leftFaceGuardRenderer, placeMask);
    else if (item >= cFirstClay && item <= cLastClay)
        AddPaste(item - cFirstClay);
    CheckForOutput();
}

// If the player taps no eye, or one that has a slice already, the slice stays on the plate.
void FaceMask::AddEye(int eye) {
    Ref<SpriteRenderer> slice = eye == 0 ? cucumberEyesLeftRenderer : cucumberEyesRightRenderer;
    if ((eye == 0 || eye == 1) && !IsOn(slice))
        Put(cucumber_01->IsActiveSelf() ? cucumber_01 : cucumber_02, slice, placeCucumber);
}

void FaceMask::Put(Ref<Object> item, Ref<SpriteRenderer> onFace, Ref<SoundClip> sound) {
    item->SetActive(false);
    onFace->Owner()->SetActive(true);
    PlaySound(sound);
}

// Clay leaves out what a mask hides. An area below a slice, the leaf or the orange becomes bare skin, unless it is painted
// already. It can be painted later.
void FaceMask::AddPaste(int color) {
    PlaySound(applyClaySound);
    bool half = IsOn(leftFaceGuardRenderer), bottom = IsOn(bottomFaceGuardRenderer);
    bool leftEye = IsOn(cucumberEyesLeftRenderer), rightEye = IsOn(cucumberEyesRightRenderer);
    bool nose = IsOn(nosePadRenderer), lips = IsOn(orangeLipsRenderer);
    // Both tables follow mAreas: top left, top right, bottom left, bottom right, then eyes, nose
    // halves and mouth halves. For example, paint an empty face blue, put on the half mask and
    // paint green: the left areas keep 0, the right ones get 1, and the code is 0101010101.
    const bool cIsCovered[] = {false, false, false, false, leftEye, rightEye, nose, nose, lips, lips};
    const bool cIsMasked[] = {half, false, half || bottom, bottom, half, false, half, false, half || bottom, bottom};
    for (size_t i = 0; i < mAreas.size(); i++) {
        const auto& [type, renderer] = mAreas[i];
        // A covered area is skipped if it has a sprite already, and the masks don't matter to it.
        // An uncovered one is skipped if masked, or else painted over whatever it had.
        if (cIsCovered[i] ? renderer->_Sprite != nullptr : cIsMasked[i])
            continue;
        renderer->_Sprite = GetSpriteFromList(type, cIsCovered[i] ? cBare : color);
    }
}

void FaceMask::OnItemClicledOnFace(Ref<Object> item) {
    if (!TakesInput())
        return;
    item->SetActive(false);
    Unchoose();
    // The sound depends on the object's name in the scene; a slice falls to the last branch.
    if (item->Name() == "NosePad")
        PlaySound(removeLeaf);
    else if (item->Name() == "OrangeLips")
        PlaySound(removeLemon);
    else if (item->Name() == "BottomFaceGuard" || item->Name() == "LeftFaceGuard")
        PlaySound(removeMask);
    else
        PlaySound(itemRemoveSound);
    CheckForOutput();
}

// ---- The end of a level ----

// The digit of its picture. An area without one has none.
std::string FaceMask::CodeOf(const Area& area) const {
    // Looks the sprite up backwards by trying the paints 0 to 4, since no number is stored for an
    // area.
    for (int paint = 0; area.renderer->_Sprite && paint <= cBare; paint++)
        if (area.renderer->_Sprite == GetSpriteFromList(area.type, paint))
            return std::to_string(paint);
    return "";
}

void FaceMask::CheckForOutput() {
    if (std::ranges::any_of(mCovers, IsOn))
        return;
    std::string inputString;
    for (const Area& area : mAreas)
        inputString += CodeOf(area);
    if (inputString != outputString[mLevels.Current()])
        return;
    Schedule(ShowFor(levelCompletePanel, 1.5));
    if (mLevels.IsLast())
        Schedule(EndLastLevel());
    else
        mLevels.Win(1, [this] { TellLevelEnd(); });
}

void FaceMask::TellLevelEnd() const {
    PlaySound(levelComplete);
    if (mLevels.Current() == 0)
        TellStory("on_level_01_complete");
    if (mLevels.Current() == 3)
        TellStory("on_level_04_complete");
}

Routine FaceMask::EndLastLevel() {
    Lock busy = Busy();
    co_await Seconds(1);
    SetShown(level05Emotions, true);
    // BeginLevel marks the level before the one it starts, so the last level needs its own mark: 4
    // + 1 gives entry 4.
    SetLevelIndicators(mLevels.Current() + 1);
    Completed();
}

} // namespace Games
