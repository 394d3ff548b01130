/*
 * Keeps the typed steps beside the right code and reports each change through Show, which sets the
 * verdict signs and then calls the puzzle's own display. SetUp comes first, because judging and
 * rejecting need the puzzle. A wrong code is shown by a scheduled routine that ends in Clear, and
 * whatever replaces that display stops the routine first.
 */
#include "Games/Mechanics/TypedCode.h"

namespace Games {

COMPONENT(VerdictSigns)

bool TypedCode::SetUp(Puzzle* puzzle, std::vector<int> code, size_t length, Options options) {
    // A code of length 0 would be full and right before anything was typed.
    if (length == 0 || code.size() < length)
        return puzzle->WrongData("the code has {} steps, for {} places", code.size(), length);
    mPuzzle = puzzle;
    mSigns = puzzle->Owner()->GetBelow<VerdictSigns>(true);
    mOptions = std::move(options);
    mCode.assign(code.begin(), code.begin() + length);
    return true;
}

void TypedCode::SetCode(std::vector<int> code) {
    mCode = std::move(code);
    Clear();
}

bool TypedCode::Add(int step) {
    if (IsFull())
        return false;
    // With newestFirst, typing 1, 2, 3 gives 3, 2, 1, and the code is compared in that order.
    mTyped.insert(mOptions.newestFirst ? mTyped.begin() : mTyped.end(), step);
    Show(Look::Typing);
    return true;
}

bool TypedCode::Delete() {
    if (IsEmpty())
        return false;
    mTyped.erase(mOptions.newestFirst ? mTyped.begin() : mTyped.end() - 1);
    Show(Look::Typing);
    return true;
}

void TypedCode::Clear() {
    mWrongShow.Stop();
    mTyped.clear();
    Show(Look::Cleared);
}

bool TypedCode::Judge() {
    // It doesn't ask whether the code is full: 1, 2 typed for 1, 2, 3 is rejected like a wrong
    // code.
    Puzzle::PlaySound(IsRight() ? mOptions.rightSound : mOptions.wrongSound);
    if (!IsRight()) {
        Reject();
        return false;
    }
    Accept();
    mPuzzle->Completed();
    return true;
}

void TypedCode::Accept() {
    mWrongShow.Stop();
    // For a skip, when the right code hasn't been typed. After Judge it changes nothing.
    mTyped = mCode;
    Show(Look::Right);
}

void TypedCode::Reject() {
    // Otherwise the earlier show would clear this one before its time.
    mWrongShow.Stop();
    mWrongShow = mPuzzle->Schedule(ShowWrong());
}

Routine TypedCode::ShowWrong() {
    Puzzle::Lock busy = mPuzzle->Busy(), noInput = mOptions.wrongBlocksScene ? mPuzzle->SceneInputOff() : Puzzle::Lock();
    Show(Look::Wrong);
    co_await Seconds(mOptions.wrongSeconds);
    // Clear stops this routine's own ticket, so it has to stay the last step.
    Clear();
}

void TypedCode::Show(Look look) {
    if (mSigns) {
        SetShown(mSigns->_Wrong, look == Look::Wrong);
        SetShown(mSigns->_Right, look == Look::Right);
    }
    if (mOptions.show)
        mOptions.show(look);
}

std::string TypedCode::Text() const { return fmt::format("{}", fmt::join(mTyped, "")); }

// Needs no more typed steps than the code has, which Add ensures by refusing a step when it is
// full.
bool TypedCode::IsRightSoFar() const { return std::equal(mTyped.begin(), mTyped.end(), mCode.begin()); }

void TypedCode::Write(const std::vector<Ref<Label>>& places, const std::string& empty) const {
    for (size_t place = 0; place < places.size(); place++)
        SetText(places[place], place < mTyped.size() ? std::to_string(mTyped[place]) : empty);
}

void TypedCode::Draw(const std::vector<Ref<SpriteRenderer>>& places, const std::vector<Ref<Sprite>>& picturesByStep) const {
    for (size_t place = 0; place < places.size(); place++) {
        if (!places[place])
            continue;
        if (place >= mTyped.size())
            places[place]->_Sprite = nullptr;
        else if (Ref<Sprite> picture = EntryOf(picturesByStep, mTyped[place]))
            places[place]->_Sprite = picture;
    }
}

Routine GiveFeedback(Ref<Puzzle> puzzle, Ref<Object> light) {
    Puzzle::Lock busy = puzzle->Busy();
    co_await ShowFor(light, 0.2);
}

std::vector<int> DigitsOf(std::string_view text) {
    std::vector<int> digits;
    for (char letter : text) {
        // One other character discards the digits before it too: "12a" gives an empty list, which
        // SetUp refuses.
        if (letter < '0' || letter > '9')
            return {};
        digits.push_back(letter - '0');
    }
    return digits;
}

} // namespace Games
