#pragma once
// A keypad whose letters travel along a track: each new one takes the first place and pushes the others on. When eight are there,
// the row is read along the track. Solved when it spells the answer; otherwise it is cleared after a while.
// "Havana-LetterPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/TokenTrack.h"

namespace com::quarrow::ozc::HavanaLetterPuzzle {

class HavanaLetterPuzzleHandler;

class HavanaKeypad : public Piece<HavanaLetterPuzzleHandler>, public PointerClickHandler {
public:
    std::string FIELD(value); // its letter

private:
    void OnPointerClick(PointerEvent&) override;
};

class HavanaPath : public Component {
public:
    bool FIELD(IsJump, false); // whether tokens jump to this place
    bool FIELD(IsUp, false);   // whether they jump upwards. If not, downwards
    float FIELD(Force);        // how high they jump

    TokenTrack::Stop AsStop() const { return {Owner(), IsJump ? (IsUp ? Force : -Force) : 0}; }
};

class HavanaPathObject : public Component {
public:
    Ref<Label> REQUIRED(m_Text);
    Ref<SpriteRenderer> FIELD(circle); // takes the colour of the result; if it isn't set, the token's own picture

    void ShowResult(Color color);
};

class HavanaLetterPuzzleHandler : public Puzzle {
public:
    Ref<Object> REQUIRED(m_StartPosition); // where new tokens appear
    Ref<HavanaPathObject> REQUIRED(prefab);
    Ref<Object> REQUIRED(m_patent);                    // the tokens' parent
    std::vector<Ref<HavanaPath>> REQUIRED(m_PathList); // has at least _maxItemCount entries
    std::string FIELD(ResultString, "WKMCZDZF");       // the word as it is read along the track, in letters of either case
    int FIELD(_maxItemCount, 8);
    float FIELD(_duration, 1.5f);            // seconds in which a token moves on by one place
    float FIELD(_firstObjectDuration, 1.5f); // seconds in which the newest token moves on
    float FIELD(delay, 2);                   // seconds until a wrong row is cleared
    Ref<SoundClip> FIELD(_letterTapSound);
    Ref<SoundClip> FIELD(_failSound);

    HavanaLetterPuzzleHandler() : Puzzle({.id = "Havana-LetterPuzzle"}) {}

    void OnItemClicked(const HavanaKeypad& key);

private:
    bool SetUp() override;
    void LayOut() override;

    Routine MoveItems(Ref<HavanaPathObject> token);
    bool IsRight() const;
    void ShowResult(Color color);

    TokenTrack mTrack;
};

} // namespace com::quarrow::ozc::HavanaLetterPuzzle
