/*
 * Numbers the paintings by their order in the list and lets a picker hand over two at a time for
 * comparison. A pair is hidden and counted, and the count that reaches the target completes the
 * puzzle; other paintings only lose their tint.
 */
#include "VadodaraPaintings.h"

namespace Quarrow::Puzzles::VadodaraPaintingSwapPuzzle {

COMPONENT(Picture)
COMPONENT(VadodaraPaintingSwapPuzzleManager)

void Picture::ShowChosen(Choice choice) {
    PairPiece::ShowChosen(choice);
    SetColor(Owner()->GetBelow<SpriteRenderer>(true),
             choice == Choice::None ? Color(1, 1, 1, 1) : Color(1, 0.92156863f, 0.015686275f, 1));
}

bool VadodaraPaintingSwapPuzzleManager::SetUp() {
    // Seven pairs need at least 14 pictures; a 15th may stay without a partner.
    if (matchedTarget < 1 || std::ssize(framePictures) < 2 * matchedTarget)
        return WrongData("matchedTarget is {}, and framePictures has {}", matchedTarget, framePictures.size());
    mPicker.SetUp(this, &VadodaraPaintingSwapPuzzleManager::ValidateSolution, this, {});
    for (int number = 0; const Ref<Picture>& picture : framePictures) {
        // Integer division gives entries 0 and 1 the number 0, entries 2 and 3 the number 1. A
        // 15th gets 7, which no other has.
        picture->matchIndex = number++ / 2;
        picture->ShowChosen(Picture::Choice::None);
        mPicker.Add(picture);
    }
    return true;
}

void VadodaraPaintingSwapPuzzleManager::LayOut() {
    mMatchedPictures = 0;
    ShowAll(framePictures, true);
    mPicker.Clear();
}

void VadodaraPaintingSwapPuzzleManager::ShowSolved() {
    mPicker.Clear();
    // The last entry stays on the wall. SetUp demands at least two pictures, so the subtraction
    // can't wrap round.
    for (const Ref<Picture>& picture : framePictures | std::views::take(framePictures.size() - 1))
        SetShown(picture, false);
}

Routine VadodaraPaintingSwapPuzzleManager::ValidateSolution(Ref<Picture> first, Ref<Picture> second) {
    co_await Seconds(0.75);
    bool isPair = first->matchIndex == second->matchIndex;
    PlaySound(isPair ? correctPair : wrongPair);
    for (const Ref<Picture>& picture : {first, second}) {
        picture->Unchoose();
        picture->Owner()->SetActive(!isPair);
    }
    // The count rises only for a pair, as && skips the increment otherwise.
    if (isPair && ++mMatchedPictures == matchedTarget)
        Completed();
}

} // namespace Quarrow::Puzzles::VadodaraPaintingSwapPuzzle
