#pragma once
// A punching machine with a blank card. Each button drives the needle through its own group of holes, and no punch can be
// undone; a card that is all holes shakes and is blank again. Solved when exactly the required holes are punched.
// The board gives the id.
#include "Games/Base/Puzzle.h"

namespace Quarrow::KH2::Puzzles::CH2::PZ5::PunchCardPuzzle {

class PunchingCardManager;

struct HoleData {
    Vec2 FIELD(HolePos);
    bool FIELD(DontNeedHole, false); // it stays whole in the solution
    int FIELD(YPos, 0);              // its row
    Ref<Sprite> FIELD(thisSprite);
};

class PunchCardData : public DataAsset {
public:
    std::vector<HoleData> FIELD(m_Holes);
};

struct Hole {
    bool NotRequiredHole;
    Ref<Object> PunchingHole; // the spot that covers the hole until it is punched
    int Ypos;

    bool IsWhole() const { return PunchingHole->IsActiveSelf(); }
};

class PunchButtons : public Piece<PunchingCardManager>, public PointerDownHandler {
public:
    std::vector<int> FIELD(PunchcardIndex); // its holes, in the order in which they are punched

    void resetSprite() { ShowSprite(true); }

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowSprite(bool shown);
};

// The card and the machine.
class PunchingCard : public Piece<PunchingCardManager> {
public:
    Ref<Object> REQUIRED(m_HolePrefab);
    Ref<PunchCardData> REQUIRED(HoleData);
    std::vector<Vec2> FIELD(M_screwPositions); // the places of the carriage, by row. Only y counts
    Ref<Object> REQUIRED(m_screw);             // the carriage
    Ref<Object> REQUIRED(m_needle);            // the head, which moves across
    Ref<Object> REQUIRED(M_screwNeedle);       // the tip, which strikes
    Vec2 FIELD(m_InitialScrewPos);             // its place on row 0
    Ref<Object> FIELD(FinalGlow);
    float FIELD(m_timeToMove, 0.33f); // seconds

    void Initialize();
    void LayOut() { mScrewRow = cNoRow; }
    void resetingGame();
    void skippinGame();
    Routine Press(Ref<PunchButtons> button);

private:
    Routine PunchHole(Hole hole);
    Routine ReturnToRest();
    Routine PlayShake();
    void checkForCompletion();
    void checkForReset();

    static constexpr int cNoRow = -1;
    std::vector<Hole> mHoles;
    int mScrewRow = cNoRow;
    Vec2 mNeedleRest, mTipRest;
};

class PunchingCardManager : public Puzzle {
public:
    std::vector<Ref<PunchButtons>> FIELD(PunchingHoleButtons);
    Ref<PunchingCard> REQUIRED(m_card);
    Ref<SoundClip> FIELD(M_buttonPressed);
    Ref<SoundClip> FIELD(m_ButtonReleased);
    Ref<SoundClip> FIELD(m_NeedlePunch);

    PunchingCardManager() : Puzzle({.restAfterReset = 1, .pausesUnder = cAnyCover}) {}

    void ButtonPressed() { PlaySound(M_buttonPressed); }
    void ButtonReleased() { PlaySound(m_ButtonReleased); }
    void PlayNeedlePunch() { PlaySound(m_NeedlePunch); }

private:
    bool SetUp() override;
    void LayOut() override { m_card->LayOut(); }
    void ShowReset() override;
    void ShowSolved() override;

    void ReleaseButtons();
};

} // namespace Quarrow::KH2::Puzzles::CH2::PZ5::PunchCardPuzzle
