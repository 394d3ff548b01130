/*
 * Opens a clue card into a large popup and shrinks it back. Toggle schedules Grow or Shrink, which
 * both animate through Move, and PutAway clears up after either. The parts given on opening are
 * kept in mParts and serve until the card is away, so those passed to a closing Toggle go unused.
 */
#include "Games/Mechanics/ClueCard.h"

#include "Chapter/Scene/TransformUtils.h"

namespace Games {

static constexpr float cFadedInAlpha = 0.7f;

static void ShowPopup(const ClueCard::Parts& parts, bool shown) {
    SetShown(parts.popup, shown);
    if (parts.popup && !shown)
        parts.popup->SetScale(0);
    // Card and popup take turns on the screen. A card that stays only stops taking touches while
    // the popup is out.
    if (!parts.cardStays)
        SetShown(parts.card, !shown);
    else if (parts.card)
        SetTouchable(parts.card->Get<Collider>(), !shown);
}

void ClueCard::Toggle(Puzzle* puzzle, Parts parts) {
    // A tap or back key during the motion is ignored, so Grow and Shrink never overlap.
    if (parts.popup && puzzle->IsRunning() && !mMoving.IsRunning())
        mMoving = puzzle->Schedule(IsOut() ? Shrink(puzzle) : Grow(puzzle, parts));
}

Routine ClueCard::Grow(Ref<Puzzle> puzzle, Parts parts) {
    mParts = parts;
    mHidden = puzzle->Hide(parts.hidesWhileOpen);
    ShowPopup(parts, true);
    Puzzle::PlaySound(parts.sound);
    puzzle->CatchBackKey([this, puzzle, parts] { Toggle(puzzle, parts); });
    StageChanged.Raise(Stage::Growing);
    if (parts.layerComes != Layer::WhenOpen)
        ShowLayer(puzzle);
    {
        // These two locks end with the block, once the popup has grown, while mHidden lasts until
        // PutAway.
        Puzzle::Lock hidden = puzzle->Hide(parts.hidesWhileGrowing);
        Puzzle::Lock noInput = parts.stopsSceneInput ? puzzle->SceneInputOff() : Puzzle::Lock();
        co_await Move(puzzle, true);
    }
    if (parts.layerComes == Layer::WhenOpen)
        ShowLayer(puzzle);
    StageChanged.Raise(Stage::Open);
}

Routine ClueCard::Shrink(Ref<Puzzle> puzzle) {
    StageChanged.Raise(Stage::Shrinking);
    SetShown(mParts->layer, false);
    co_await Move(puzzle, false);
    PutAway();
}

TweenTicket ClueCard::Move(Ref<Puzzle> puzzle, bool opens) {
    const Parts& parts = *mParts;
    Placement small = parts.start ? parts.start : parts.card ? parts.card : parts.popup;
    Placement large = parts.target ? parts.target : parts.popup;
    if (!parts.target) {
        large.position = parts.popup->Parent()->ToWorld(parts.place);
        // Without a target, the popup keeps one angle all the way.
        small.angle = large.angle;
    }
    if (opens)
        mMove = TransformUtils::ScaleAroundParent(puzzle, large, small, parts.popup, 0, parts.scale, parts.seconds);
    else
        mMove = TransformUtils::ScaleAroundParent(puzzle, small, large, parts.popup, parts.scale, 0, parts.seconds);
    // Kept so that PutAway can kill a move that is half done.
    return mMove;
}

void ClueCard::ShowLayer(Ref<Puzzle> puzzle) {
    if (!mParts->layer)
        return;
    mParts->layer->SetActive(true);
    if (Ref<Drawable> picture = mParts->layer->Get<Drawable>(); picture && mParts->layerComes == Layer::FadesIn) {
        picture->_Color.a = 0;
        mFade = puzzle->Play(FadeTo(picture, cFadedInAlpha, mParts->seconds));
    }
}

void ClueCard::PutAway() {
    // Without this, a card that isn't out would release the back key and raise Away.
    if (!IsOut())
        return;
    mMoving.Stop();
    mMove.Kill();
    mFade.Kill();
    ShowPopup(*mParts, false);
    SetShown(mParts->layer, false);
    Puzzle::ReleaseBackKey();
    // Comes after the last use of mParts above.
    mParts.reset();
    mHidden = {};
    StageChanged.Raise(Stage::Away);
}

void ClueCard::Reset(const Parts& parts) {
    PutAway();
    // PutAway does nothing for a card that isn't out, so the parts are put in their closed state
    // here in any case.
    ShowPopup(parts, false);
    SetShown(parts.layer, false);
    if (parts.start && parts.card) {
        parts.card->SetScale(parts.start->Scale());
        parts.card->SetLocalAngle(parts.start->LocalAngle());
    }
}

} // namespace Games
