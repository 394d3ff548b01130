#pragma once
// Figurines of drummers. Each beats its drum when it is tapped, and its note appears. Two with the same sound turn golden
// and slide aside; two others fall silent again. Solved when all have slid aside, and then the box behind them opens.
// The board gives the id.
#include "Games/Base/Puzzle.h"

namespace Quarrow::DQ::Puzzles::CH8::PZ3::MusicalFigurinesPuzzle {

class MusicianManager;

class MusicFigurinePuzzleManager : public Puzzle {
public:
    Ref<MusicianManager> REQUIRED(m_musicianManger);
    Ref<Object> REQUIRED(m_boxOpn), REQUIRED(m_boxclose);

    MusicFigurinePuzzleManager() : Puzzle({.hides = Buttons::Reset, .resets = false, .pausesUnder = cAnyCover}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override { ShowBox(true); }
    void ShowBox(bool open);
};

class MusicianFigure : public Piece<MusicFigurinePuzzleManager>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> REQUIRED(m_completeState), REQUIRED(m_activestate); // solved, and before
    Ref<Object> REQUIRED(m_handOpen), REQUIRED(m_handMiddleState), REQUIRED(m_handclose);
    Ref<Object> REQUIRED(m_musicalTune);              // its note
    Vec2 FIELD(m_initialPlace), FIELD(m_TargetPlace); // of the note: where it appears, and where it goes
    int FIELD(MusicalNumber);                         // the same for two that sound alike
    bool FIELD(isUp);                                 // it slides up, not down

    void PutAtStart();
    void PutAside();
    Routine playDrum();
    Routine changetoFinalState();

    bool isSolved = false;

private:
    void Created() override { mStart = Owner()->LocalPosition(); }
    void OnPointerDown(PointerEvent&) override;
    void ShowHand(Ref<Object> hand); // none hides all
    void ShowAsSolved(bool solved);
    Vec2 PlaceAside() const { return {mStart.x, isUp ? 5.44f : -3.27f}; }

    Vec2 mStart;
};

class MusicianManager : public Piece<MusicFigurinePuzzleManager> {
public:
    std::vector<Ref<MusicianFigure>> REQUIRED(AllMusicfigures);
    std::vector<Ref<SoundClip>> FIELD(DrumSounds); // that of a tap, then by MusicalNumber

    void OnFigureTapped(Ref<MusicianFigure> figure);
    void PlayDrumSound(int number);
    void ResetFigures();
    void SkipFunction();

private:
    Routine Listen(Ref<MusicianFigure> figure);
    Routine checkForMatch(Ref<MusicianFigure> first, Ref<MusicianFigure> second);

    Ref<MusicianFigure> mFirst; // while it waits for a second
};

} // namespace Quarrow::DQ::Puzzles::CH8::PZ3::MusicalFigurinesPuzzle
