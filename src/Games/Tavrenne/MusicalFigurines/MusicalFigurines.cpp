/*
 * Plays a game of pairs by ear. A tapped figurine goes through OnFigureTapped to Listen, which
 * beats its drum and then either keeps it in mFirst or hands both to checkForMatch. A pair with
 * equal MusicalNumber runs changetoFinalState, and the puzzle is completed once every figurine has
 * isSolved. The figurines reach the game through m_musicianManger, so SetUp has to find it before
 * anything else runs.
 */
#include "MusicalFigurines.h"

namespace Quarrow::DQ::Puzzles::CH8::PZ3::MusicalFigurinesPuzzle {

COMPONENT(MusicFigurinePuzzleManager)
COMPONENT(MusicianFigure)
COMPONENT(MusicianManager)

// ---- A figurine ----

void MusicianFigure::OnPointerDown(PointerEvent&) { Game()->m_musicianManger->OnFigureTapped(this); }

// Shows at once, with durations of 0, what changetoFinalState reaches step by step.
void MusicianFigure::PutAside() {
    SlideAside(0);
    ShowHand(nullptr);
    SetShown(m_musicalTune, false);
    ShowGolden(0);
}

void MusicianFigure::ShowGolden(float seconds) {
    Play(FadeTo(m_activestate, 0, seconds));
    Play(FadeTo(m_completeState, 1, seconds));
}

Routine MusicianFigure::playDrum() {
    if (m_musicalTune) {
        // Moved and shrunk to nothing before it is shown, or it would flash up where the last beat
        // left it.
        m_musicalTune->SetLocalPosition(m_initialPlace);
        m_musicalTune->SetScale(0);
        m_musicalTune->SetActive(true);
    }
    co_await Seconds(0.2);
    ShowHand(m_handMiddleState);
    co_await Seconds(0.2);
    ShowHand(m_handclose);
    Game()->m_musicianManger->PlayDrumSound(MusicalNumber);
    // Nothing waits for these two, but their 0.4 seconds are just what the hand needs to open
    // again.
    Play(ScaleTo(m_musicalTune, 1.3f, 0.4f));
    Play(LocalMoveTo(m_musicalTune, m_TargetPlace, 0.4f));
    co_await Seconds(0.2);
    ShowHand(m_handMiddleState);
    co_await Seconds(0.2);
    ShowHand(m_handOpen);
}

Routine MusicianFigure::changetoFinalState() {
    SetShown(m_musicalTune, false);
    // playDrum ends with the open hand, so it is the only one left to fade.
    if (m_handOpen)
        Play(FadeTo(m_handOpen->GetBelow<SpriteRenderer>(), 0, 0.5f));
    ShowGolden(0.5f);
    // The gold takes half a second to come and stands for another half before the slide.
    co_await Seconds(1);
    co_await SlideAside(1.25f);
    isSolved = true;
    SetTouchable(Area(), false);
}

// ---- The game ----

void MusicianManager::StartOver() {
    mFirst = nullptr;
    for (const Ref<MusicianFigure>& figure : AllMusicfigures)
        figure->isSolved = false;
}

void MusicianManager::SkipFunction() { std::ranges::for_each(AllMusicfigures, &MusicianFigure::PutAside); }

void MusicianManager::PlayDrumSound(int number) { Puzzle::PlaySound(EntryOf(DrumSounds, number)); }

void MusicianManager::OnFigureTapped(Ref<MusicianFigure> figure) {
    // A second tap on the waiting figurine is ignored, as it would match itself.
    if (Game()->TakesInput() && figure != mFirst)
        Schedule(Listen(figure));
}

Routine MusicianManager::Listen(Ref<MusicianFigure> figure) {
    Puzzle::Lock busy = Game()->Busy(), input = Game()->SceneInputOff();
    PlayDrumSound(0);
    co_await figure->playDrum();
    // Scene input returns after the beat, while busy is held until the pair is judged.
    input = {};
    if (mFirst)
        co_await checkForMatch(std::exchange(mFirst, nullptr), figure);
    else
        mFirst = figure;
}

Routine MusicianManager::checkForMatch(Ref<MusicianFigure> first, Ref<MusicianFigure> second) {
    co_await Seconds(0.5);
    if (first->MusicalNumber != second->MusicalNumber) {
        SetShown(first->m_musicalTune, false);
        SetShown(second->m_musicalTune, false);
        co_return;
    }
    // Started alongside, so that both slide together in 2.25 seconds instead of one after the
    // other.
    Schedule(first->changetoFinalState());
    co_await second->changetoFinalState();
    if (std::ranges::all_of(AllMusicfigures, &MusicianFigure::isSolved))
        Game()->Completed();
}

bool MusicFigurinePuzzleManager::SetUp() {
    if (!m_musicianManger)
        m_musicianManger = FindOnBoard<MusicianManager>(*Owner());
    if (!m_musicianManger)
        return WrongData("needs a MusicianManager");
    std::vector<Ref<MusicianFigure>>& figures = m_musicianManger->AllMusicfigures;
    // Must come before the count: a hidden figurine can't be tapped, and its isSolved would stay
    // false for ever.
    std::erase_if(figures, [](const Ref<MusicianFigure>& figure) { return !figure->Owner()->IsActiveSelf(); });
    for (const Ref<MusicianFigure>& figure : figures)
        if (std::ranges::count(figures, figure->MusicalNumber, &MusicianFigure::MusicalNumber) % 2)
            return WrongData("an odd number of AllMusicfigures has the MusicalNumber {}", figure->MusicalNumber);
    return true;
}

void MusicFigurinePuzzleManager::LayOut() { m_musicianManger->StartOver(); }
void MusicFigurinePuzzleManager::ShowSolved() { m_musicianManger->SkipFunction(); }

} // namespace Quarrow::DQ::Puzzles::CH8::PZ3::MusicalFigurinesPuzzle
