#include "MusicalFigurines.h"

namespace Quarrow::DQ::Puzzles::CH8::PZ3::MusicalFigurinesPuzzle {

COMPONENT(MusicFigurinePuzzleManager)
COMPONENT(MusicianFigure)
COMPONENT(MusicianManager)

// ---- A figurine ----

void MusicianFigure::OnPointerDown(PointerEvent&) { Game()->m_musicianManger->OnFigureTapped(this); }

void MusicianFigure::PutAtStart() {
    Owner()->SetLocalPosition(mStart);
    ShowAsSolved(false);
    ShowHand(m_handOpen);
    m_musicalTune->SetActive(false);
}

void MusicianFigure::PutAside() {
    Owner()->SetLocalPosition(PlaceAside());
    ShowAsSolved(true);
    ShowHand(nullptr);
    m_musicalTune->SetActive(false);
}

void MusicianFigure::ShowAsSolved(bool solved) {
    isSolved = solved;
    m_completeState->_Color.a = solved ? 1 : 0;
    m_activestate->_Color.a = solved ? 0 : 1;
    m_handOpen->Get<SpriteRenderer>()->_Color.a = 1;
    Get<Collider>()->SetEnabled(!solved);
}

void MusicianFigure::ShowHand(Ref<Object> hand) { ShowOnly({m_handOpen, m_handMiddleState, m_handclose}, hand); }

Routine MusicianFigure::playDrum() {
    m_musicalTune->SetLocalPosition(m_initialPlace);
    m_musicalTune->SetScale(0);
    m_musicalTune->SetActive(true);
    co_await Seconds(0.2);
    ShowHand(m_handMiddleState);
    co_await Seconds(0.2);
    ShowHand(m_handclose);
    Game()->m_musicianManger->PlayDrumSound(MusicalNumber);
    Play(ScaleTo(m_musicalTune, 1.3f, 0.4f));
    Play(LocalMoveTo(m_musicalTune, m_TargetPlace, 0.4f));
    co_await Seconds(0.2);
    ShowHand(m_handMiddleState);
    co_await Seconds(0.2);
    ShowHand(m_handOpen);
}

Routine MusicianFigure::changetoFinalState() {
    m_musicalTune->SetActive(false);
    Play(FadeTo(m_handOpen->Get<SpriteRenderer>(), 0, 0.5f));
    Play(FadeTo(m_activestate, 0, 0.5f));
    co_await Play(FadeTo(m_completeState, 1, 0.5f));
    co_await Seconds(0.5);
    co_await Play(LocalMoveTo(Owner(), PlaceAside(), 1.25f));
    ShowAsSolved(true);
    ShowHand(nullptr);
}

// ---- The game ----

void MusicianManager::ResetFigures() {
    mFirst = nullptr;
    std::ranges::for_each(AllMusicfigures, &MusicianFigure::PutAtStart);
}

void MusicianManager::SkipFunction() { std::ranges::for_each(AllMusicfigures, &MusicianFigure::PutAside); }

void MusicianManager::PlayDrumSound(int number) {
    if (number >= 0 && number < std::ssize(DrumSounds))
        Puzzle::PlaySound(DrumSounds[number]);
}

void MusicianManager::OnFigureTapped(Ref<MusicianFigure> figure) {
    if (Game()->TakesInput() && figure != mFirst)
        Schedule(Listen(figure));
}

Routine MusicianManager::Listen(Ref<MusicianFigure> figure) {
    Puzzle::Lock busy = Game()->Busy(), input = Game()->SceneInputOff();
    PlayDrumSound(0);
    co_await figure->playDrum();
    input = {};
    if (mFirst)
        co_await checkForMatch(std::exchange(mFirst, nullptr), figure);
    else
        mFirst = figure;
}

Routine MusicianManager::checkForMatch(Ref<MusicianFigure> first, Ref<MusicianFigure> second) {
    co_await Seconds(0.5);
    if (first->MusicalNumber != second->MusicalNumber) {
        first->m_musicalTune->SetActive(false);
        second->m_musicalTune->SetActive(false);
        co_return;
    }
    Schedule(first->changetoFinalState());
    co_await second->changetoFinalState();
    if (std::ranges::all_of(AllMusicfigures, &MusicianFigure::isSolved))
        Game()->Completed();
}

bool MusicFigurinePuzzleManager::SetUp() {
    for (const Ref<MusicianFigure>& figure : m_musicianManger->AllMusicfigures)
        if (std::ranges::count(m_musicianManger->AllMusicfigures, figure->MusicalNumber, &MusicianFigure::MusicalNumber) % 2)
            return WrongData("an odd number of AllMusicfigures has the MusicalNumber {}", figure->MusicalNumber);
    return true;
}

void MusicFigurinePuzzleManager::LayOut() {
    m_musicianManger->ResetFigures();
    ShowBox(false);
}

void MusicFigurinePuzzleManager::ShowSolved() { m_musicianManger->SkipFunction(); }

void MusicFigurinePuzzleManager::ShowBox(bool open) {
    m_boxOpn->SetActive(open);
    m_boxclose->SetActive(!open);
}

} // namespace Quarrow::DQ::Puzzles::CH8::PZ3::MusicalFigurinesPuzzle
