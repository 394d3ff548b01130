#pragma once
// A journal whose pages are torn. The player drags the scraps, and taps one to turn it; a scrap snaps into its place when it is
// turned the right way and no loose one lies there. A whole page types out its clue, and a tap on it turns to the next.
// A tap on the last page solves it. The board gives the id.
#include "App/Localization/LocaleString.h"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Draggable.h"

namespace com::Quarrow::DQ::RecordsJournalPuzzle {

enum class PuzzleState { INIT, RESET, PAUSE, RESUME, PIECE_PLACED, ALL_PIECE_PLACED, PAGE_TURN_COMPLETED, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.hides = Buttons::Both, .pausesUnder = cAnyCover}) {}

private:
    bool SetUp() override;
};

class CheckForOverlapWhenSnappingIsToBeDone;

class PagePiece : public Piece<PuzzleStateController, TapOrDrag> {
public:
    Ref<Object> REQUIRED(m_Destination);
    int FIELD(m_StartRotationId); // quarter turns, clockwise
    int FIELD(m_FinalRotationId);
    float FIELD(m_RotationAmount, 90); // degrees
    Ref<SoundClip> FIELD(m_PickSound);
    Ref<SoundClip> FIELD(m_DropSound);
    Ref<SoundClip> FIELD(m_RotateSound);
    Vec2 FIELD(m_BottomLeft, {-13, -3.5f}); // where it can be dragged, in its parent
    Vec2 FIELD(m_TopRight, {2, 3.5f});
    Ref<CheckForOverlapWhenSnappingIsToBeDone> REQUIRED(mOverlapCheckScript);

    void ResetPagePiece();
    void SetInPlay(bool inPlay);
    void PutInPlace();

    bool IsCorrecPosition() const { return !Get<BoxCollider>()->IsEnabled(); }
    Vec2 Size() const; // the size of the piece as it is turned

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override { return OnlyInside(place, {m_BottomLeft, m_TopRight}); }
    void LetGo(bool forced) override;
    void Tapped() override;
    void PlacePiece();
    void SetRotation(int id);

    int mCurrentRotationId = 0, mDefaultOrder = 0;
};

class CheckForOverlapWhenSnappingIsToBeDone : public Component {
public:
    std::vector<Ref<PagePiece>> FIELD(mPieces); // the pieces of all pages

    bool WhetherOverlap(const PagePiece& piece) const; // whether it overlaps a loose piece
    int AssignSortingOrder(const PagePiece& piece) const;

private:
    void Created() override { std::erase(mPieces, nullptr); }
};

struct Page {
    std::vector<Ref<PagePiece>> FIELD(Pieces);
};

class JournalPage : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Object>> FIELD(m_PageObjects); // by page: shown while it is put together
    std::vector<Page> FIELD(m_Pages);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetJournalPage();
    void ShowPieces();
    void PagePiecePlaced();
    void ChangePage();
    void Skip();
    bool HasPage() const { return mCurrentPage < std::ssize(m_Pages); }

    int mCurrentPage = 0;
};

class PageTurn : public StateListener<PuzzleState>, public PointerClickHandler {
public:
    Ref<Animator> REQUIRED(m_Animator); // its trigger "turn" begins a clip that ends with OnPageTurnDone
    Ref<SpriteRenderer> REQUIRED(m_PageRenderer);
    Ref<Label> REQUIRED(m_ClueLabel);
    std::vector<Ref<Sprite>> FIELD(m_PageSprites); // the whole pages
    std::vector<LocaleString> FIELD(m_PageCluesLocaleString);
    float FIELD(m_TextShowDelay, 0.1f); // seconds for a character
    Ref<Object> FIELD(m_NextBtn);
    Ref<SoundClip> FIELD(m_TurnSound);
    Ref<SoundClip> FIELD(m_TextTypingSound);

    void OnPageTurnDone();

private:
    void Enabled() override;
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerClick(PointerEvent&) override;
    void ResetPageTurn();
    void Skip();

    void ShowPage();
    void HidePage();
    void SetPageShown(bool shown);
    void UpdateClue();
    Routine TypeClue();
    void EndTyping();
    void TellPage() const { Puzzle::TellStory(fmt::format("RecordJournal_CurrPage_{}", mCurrentPage)); }

    int mCurrentPage = 0; // the page that is shown, or else the next one
    RoutineTicket mTyping;
    Puzzle::Lock mTurning;
};

} // namespace com::Quarrow::DQ::RecordsJournalPuzzle
