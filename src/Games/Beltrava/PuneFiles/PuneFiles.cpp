#include "PuneFiles.h"

namespace com::Quarrow::bx::PuneFilePuzzle {

COMPONENT(FileEntity)
COMPONENT(PuneFilePuzzleManager)

static constexpr std::array cTargetColors = {0, 0, 1, 2, 2, 3, 3, 3, 4}; // the last holds for all further files

static int TargetColor(size_t position) { return cTargetColors[std::min(position, cTargetColors.size() - 1)]; }

void FileEntity::InitFile(bool flipped, int order) {
    fileRender->_FlipX |= flipped;
    fileRender->_Order = order;
}

void FileEntity::ShowChosen(Choice choice) {
    fileRender->_Sprite =
        EntryOf(choice == Choice::None ? Game()->fileDefaultStates : Game()->fileSelectedStates, fileColorIndex);
}

void FileEntity::ShowColor(int index) {
    fileColorIndex = index;
    ShowChosen(Choice::None);
}

bool PuneFilePuzzleManager::SetUp() {
    if (fileCount < 1 || std::ssize(fileColorIndexes) < fileCount)
        return WrongData("fileCount is {}, and fileColorIndexes has {} entries", fileCount, fileColorIndexes.size());
    _MinigameView = minigameView;
    mPicker.SetUp(this, &PuneFilePuzzleManager::SwapFiles, this, {.firstSound = _Pick, .secondSound = _Pick});
    for (int i = 0; i < fileCount; i++) {
        mFiles.push_back(Spawn(fileTemplate, puzzleTransform, {0, startYPos - fileSpacing * i}));
        mFiles[i]->InitFile(i % 2 == 1, i + 1);
        mPicker.Add(mFiles[i]);
    }
    return true;
}

void PuneFilePuzzleManager::LayOut() {
    mPicker.Clear();
    for (int i = 0; i < fileCount; i++)
        mFiles[i]->ShowColor(fileColorIndexes[i]);
}

void PuneFilePuzzleManager::ShowSolved() {
    mPicker.Clear();
    for (int i = 0; i < fileCount; i++)
        mFiles[i]->ShowColor(TargetColor(i));
}

void PuneFilePuzzleManager::Solved() {
    SetScaleTimes(minigameView, {.in = 0, .out = 0});
    if (minigameView)
        minigameView->Root()->SetActive(false);
}

Routine PuneFilePuzzleManager::SwapFiles(Ref<FileEntity> first, Ref<FileEntity> second) {
    co_await Seconds(0.5);
    PlaySound(_Swap);
    std::swap(first->fileColorIndex, second->fileColorIndex);
    mPicker.Clear();
    PlaySound(_Place);
    ValidateSolution();
}

void PuneFilePuzzleManager::ValidateSolution() {
    for (int i = 0; i < fileCount; i++)
        if (mFiles[i]->fileColorIndex != TargetColor(i))
            return;
    Completed();
}

} // namespace com::Quarrow::bx::PuneFilePuzzle
