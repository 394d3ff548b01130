/*
 * Turns key taps into tokens on a track and judges the row once it is full. OnItemClicked spawns a
 * token with the key's letter, and MoveItems pushes it onto mTrack, which holds the row until
 * LayOut destroys the tokens. LayOut serves both for laying out the puzzle and for clearing a
 * wrong row.
 */
#include "HavanaLetters.h"

#include "Games/Mechanics/Letters.h"

namespace com::quarrow::ozc::HavanaLetterPuzzle {

COMPONENT(HavanaKeypad)
COMPONENT(HavanaPath)
COMPONENT(HavanaPathObject)
COMPONENT(HavanaLetterPuzzleHandler)

void HavanaKeypad::OnPointerClick(PointerEvent&) { Game()->OnItemClicked(*this); }

void HavanaPathObject::ShowResult(Color color) { SetColor(circle ? circle : Get<SpriteRenderer>(), color); }

bool HavanaLetterPuzzleHandler::SetUp() {
    // A word of another length could never match a full row, and each letter needs a stop on the
    // track.
    if (_maxItemCount < 1 || std::ssize(LettersOf(ResultString)) != _maxItemCount || std::ssize(m_PathList) < _maxItemCount)
        return WrongData("ResultString needs _maxItemCount letters, and m_PathList a place for each");
    std::vector<TokenTrack::Stop> stops;
    for (const Ref<HavanaPath>& path : m_PathList)
        stops.push_back(path->AsStop());
    mTrack = TokenTrack(stops);
    return true;
}

void HavanaLetterPuzzleHandler::LayOut() {
    // The tokens are destroyed before the track is cleared, since its list is what leads to them.
    for (const Ref<Object>& token : mTrack.Tokens())
        token->Destroy();
    mTrack.Clear();
}

void HavanaLetterPuzzleHandler::OnItemClicked(const HavanaKeypad& key) {
    if (!TakesInput())
        return;
    PlaySound(_letterTapSound);
    Ref<HavanaPathObject> token = Spawn(prefab, m_patent);
    token->Owner()->SetPosition(m_StartPosition->Position());
    token->m_Text->_Text = key.value;
    Schedule(MoveItems(token));
}

Routine HavanaLetterPuzzleHandler::MoveItems(Ref<HavanaPathObject> token) {
    // Held until the routine ends, so it covers the push, the verdict and the wait before a wrong
    // row is cleared.
    Lock busy = Busy();
    co_await mTrack.Push(this, token->Owner(), _firstObjectDuration, _duration);
    if (std::ssize(mTrack.Tokens()) < _maxItemCount)
        co_return;
    if (IsRight()) {
        ShowResult({0, 1, 0});
        Completed();
        co_return;
    }
    ShowResult({1, 0, 0});
    PlaySound(_failSound);
    co_await Seconds(delay);
    LayOut();
}

// The last letter that was tapped stands first.
bool HavanaLetterPuzzleHandler::IsRight() const {
    // Tapping A, B, C reads as "CBA", so the answer has to be tapped from its last letter to its
    // first.
    std::string row;
    for (const Ref<Object>& token : mTrack.Tokens() | std::views::reverse)
        row += token->Get<HavanaPathObject>()->m_Text->_Text;
    return IsSameWord(row, ResultString);
}

void HavanaLetterPuzzleHandler::ShowResult(Color color) {
    for (const Ref<Object>& token : mTrack.Tokens())
        token->Get<HavanaPathObject>()->ShowResult(color);
}

} // namespace com::quarrow::ozc::HavanaLetterPuzzle
