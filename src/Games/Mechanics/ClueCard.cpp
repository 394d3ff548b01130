#include "Games/Mechanics/ClueCard.h"

#include "Chapter/Scene/GameScene.h"
#include "Chapter/Scene/TransformUtils.h"

namespace Games {

void ClueCard::Toggle(Puzzle* puzzle, Parts parts) {
    if (!puzzle->IsRunning() || mMoving.IsRunning())
        return;
    bool opens = !IsOut();
    if (opens) {
        mParts = parts;
        mHidden = puzzle->Hide(parts.hidesWhileOpen);
        Show(true);
        GameScene::Instance()->CloseMinigameCluePopup = [this, puzzle = Ref<Puzzle>(puzzle)] {
            if (puzzle && IsOut())
                Toggle(puzzle, *mParts);
        };
    }
    Puzzle::PlaySound(mParts->sound);
    mMoving = puzzle->Schedule(Move(puzzle, opens));
}

Routine ClueCard::Move(Ref<Puzzle> puzzle, bool opens) {
    Puzzle::Lock hidden = puzzle->Hide(Buttons::Both);
    auto [from, to] = opens ? std::pair(mParts->start, mParts->target) : std::pair(mParts->target, mParts->start);
    co_await TransformUtils::ScaleAroundParent(puzzle, to, from, mParts->popup, opens ? 0 : 1, opens ? 1 : 0, 1);
    if (!opens)
        PutAway();
}

void ClueCard::PutAway() {
    if (!IsOut())
        return;
    mMoving.Stop();
    Show(false);
    mParts.reset();
    mHidden = {};
}

void ClueCard::Show(bool open) {
    mParts->card->SetActive(!open);
    mParts->popup->SetActive(open);
    if (mParts->catcher)
        mParts->catcher->SetActive(open);
    GameScene::Instance()->UpdateMinigameClupPopupBool(open);
}

} // namespace Games
