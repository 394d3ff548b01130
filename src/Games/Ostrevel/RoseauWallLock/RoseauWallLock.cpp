/*
 * Sends tapped faces onto a track one at a time and judges their order when the ninth has arrived.
 * The track holds the progress; a wrong order clears it and puts the faces back where SetUp found
 * them.
 */
#include "RoseauWallLock.h"

COMPONENT(FaceItem)
COMPONENT(WallLockPuzzleHandler)

constexpr size_t cFaces = 9;

void FaceItem::OnPointerClick(PointerEvent&) { Game()->Take(this); }

bool WallLockPuzzleHandler::SetUp() {
    // A set counts a repeated m_Index once, so nine entries mean that 0 to 8 are all there.
    std::set<int> order;
    for (const Ref<FaceItem>& face : mFaces = Owner()->GetAllBelow<FaceItem>(true)) {
        if (AreIndexes({face->m_Index}, cFaces))
            order.insert(face->m_Index);
        face->initialPosition = face->Owner()->LocalPosition();
    }
    if (m_PathList.size() < cFaces || order.size() < cFaces)
        return WrongData("it needs a face for each m_Index below {0}, and {0} places in m_PathList", cFaces);
    mTrack = TokenTrack({m_PathList.begin(), m_PathList.end()});
    return true;
}

void WallLockPuzzleHandler::LayOut() {
    mTrack.Clear();
    for (const Ref<FaceItem>& face : mFaces)
        face->Owner()->SetLocalPosition(face->initialPosition);
    ShowSolvedPicture(_NormalState, _OnSkipState, false);
}

void WallLockPuzzleHandler::Take(Ref<FaceItem> face) {
    if (TakesInput() && !mTrack.Holds(face->Owner()))
        Schedule(Move(face));
}

Routine WallLockPuzzleHandler::Move(Ref<FaceItem> face) {
    Lock busy = Busy();
    PlaySound(_MovementSound);
    OnTop inFront(face->Owner());
    co_await Play(BoardMoveTo(face->Owner(), m_StartPosition->BoardPosition(), 1));
    co_await mTrack.Push(this, face->Owner(), 2.2f, 2);
    // Nothing is judged earlier, so a wrong start shows no sign until the track is full.
    if (mTrack.Tokens().size() < cFaces)
        co_return;
    if (IsInOrder()) {
        Completed();
        co_return;
    }
    // The lock is still held here, so the wrong order stays in view before the track is emptied.
    co_await Seconds(2);
    LayOut();
}

bool WallLockPuzzleHandler::IsInOrder() const {
    return std::ranges::all_of(mTrack.Tokens(),
                               [i = 0](const Ref<Object>& face) mutable { return face->Get<FaceItem>()->m_Index == i++; });
}
