#pragma once
// Figurines of drummers. Each beats its drum when it is tapped, and its note appears. Two with the same sound turn golden
// and slide aside; two others fall silent again. Solved when all have slid aside, and then the box behind them opens.
// The board gives the id.
#include "Games/Base/Puzzle.h"

namespace Quarrow::DQ::Puzzles::CH8::PZ3::MusicalFigurinesPuzzle {

class MusicianManager;

class MusicFigurinePuzzleManager : public Puzzle {
public:
    Ref<MusicianManager> FIELD(m_musicianManger); // the one on the board, unless given
    Ref<Object> FIELD(m_boxOpn), FIELD(m_boxclose);

    MusicFigurinePuzzleManager() : Puzzle({.hides = Buttons::Reset, .resets = false, .pausesUnder = cAnyCover}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override { ShowOnly({m_boxOpn, m_boxclose}, m_boxOpn); }
};

class MusicianFigure : public Piece<MusicFigurinePuzzleManager>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> FIELD(m_completeState), FIELD(m_activestate); // solved, and before
    Ref<Object> FIELD(m_handOpen), FIELD(m_handMiddleState), FIELD(m_handclose);
    Ref<Object> FIELD(m_musicalTune);                 // its note
    Vec2 FIELD(m_initialPlace), FIELD(m_TargetPlace); // where its note appears, and where it goes
    int FIELD(MusicalNumber);                         // figurines that sound alike have the same number
    bool FIELD(isUp);                                 // it slides up, not down

    void PutAside();
    Routine playDrum();
    Routine changetoFinalState();

    bool isSolved = false;

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowHand(Ref<Object> hand) { ShowOnly({m_handOpen, m_handMiddleState, m_handclose}, hand); } // none hides all
    void ShowGolden(float seconds);
    TweenTicket SlideAside(float seconds) { return Play(LocalMoveYTo(Owner(), isUp ? 5.44f : -3.27f, seconds)); }
};

class MusicianManager : public Piece<MusicFigurinePuzzleManager> {
public:
    std::vector<Ref<MusicianFigure>> REQUIRED(AllMusicfigures);
    std::vector<Ref<SoundClip>> FIELD(DrumSounds); // that of a tap, then by MusicalNumber

    void OnFigureTapped(Ref<MusicianFigure> figure);
    void PlayDrumSound(int number);
    void StartOver();
    void SkipFunction();

private:
    Routine Listen(Ref<MusicianFigure> figure);
    Routine checkForMatch(Ref<MusicianFigure> first, Ref<MusicianFigure> second);

    Ref<MusicianFigure> mFirst; // set while it waits for a second one
};

} // namespace Quarrow::DQ::Puzzles::CH8::PZ3::MusicalFigurinesPuzzle
