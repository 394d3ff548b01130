/*
 * Moves a track on by one stop, and awaits the jump of the new token alone.
 */
#include "Games/Mechanics/TokenTrack.h"

namespace Games {

Routine TokenTrack::Push(Ref<Component> puzzle, Ref<Object> token, float seconds, float othersSeconds) {
    // With three tokens, the oldest goes to stop 3 and the newest to stop 1, so there must be more
    // stops than tokens before a push.
    for (size_t next = mTokens.size(); const Ref<Object>& other : mTokens) {
        const Stop& stop = mStops[next--];
        puzzle->Play(BoardJumpTo(other, stop.place->BoardPosition(), stop.arc, othersSeconds));
    }
    mTokens.push_back(token);
    co_await puzzle->Play(BoardJumpTo(token, mStops[0].place->BoardPosition(), mStops[0].arc, seconds));
}

} // namespace Games
