#pragma once
// Stones that lie face down. The player turns two at a time: a pair vanishes, two different ones turn back. The key stone has
// no partner; once it lies alone a tap breaks it, and that solves the puzzle. A skip leaves that tap to the player too.
// The Ostrevel tutorial guides it.
// "Argentina-StonePuzzle"
#include "Games/Mechanics/GuidedPuzzle.h"

namespace com::quarrow::ozc::argentinastonepuzzle {

class ArgentinaStonePuzzleManager;

class Stone : public Piece<ArgentinaStonePuzzleManager>, public PointerClickHandler {
public:
    static constexpr int cKeyIndex = 10;

    int FIELD(_StoneIndex);        // what it shows
    Ref<Object> REQUIRED(stoneUp); // its closed face
    Ref<Object> REQUIRED(stoneDown);
    Ref<Object> FIELD(stoneEdge); // disappears for good when the stone is first turned
    Ref<SpriteRenderer> FIELD(stoneShadow);
    Ref<Object> FIELD(stoneBroken);
    Ref<Collider> REQUIRED(collider2D);

    void Initialize();
    TweenTicket ShowStoneContent();
    TweenTicket HideStoneContent();
    TweenTicket StonesMatching();
    TweenTicket StonesMismatching();
    void OnKeyStoneFound();
    void SetFinalState();

    bool IsKey() const { return _StoneIndex == cKeyIndex; }
    bool IsInPlay() const { return collider2D->IsEnabled(); }

private:
    void OnPointerClick(PointerEvent&) override;
    TweenTicket Flip(Ref<Object> from, Ref<Object> to);
    void Lift(float seconds);
    void Remove(float seconds);
};

class ArgentinaStonePuzzleManager : public GuidedPuzzle {
public:
    Ref<Object> FIELD(_PuzzleArea);
    Ref<Object> FIELD(_SkipPuzzle);
    std::vector<Ref<Stone>> FIELD(_Stones); // the key stone too
    Ref<Stone> REQUIRED(keyStone);
    Ref<SoundClip> FIELD(_TapSound);
    Ref<SoundClip> FIELD(_StoneBreakSound);
    Ref<SoundClip> FIELD(_CorrectFeedbackSound);
    Ref<SoundClip> FIELD(_WrongFeedbackSound);

    ArgentinaStonePuzzleManager();

    void CheckMatchingStone(Ref<Stone> stone);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Routine TurnOpen(Ref<Stone> stone);
    Routine StonesMatched(Ref<Stone> first, Ref<Stone> second);
    Routine StonesMisMatched(Ref<Stone> first, Ref<Stone> second);
    void ShowInPuzzleTutorial();
    Routine KeyClicked();

    bool IsKeyAlone() const { return std::ranges::count_if(_Stones, &Stone::IsInPlay) <= 1; }

    Ref<Stone> mFirstStone;
};

} // namespace com::quarrow::ozc::argentinastonepuzzle
