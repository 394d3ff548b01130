/*
 * Gathers the pans that lie in the compartments, lets the player drag them from holder to holder,
 * and compares the compartments with a fixed row of colours after a drop. A pan belongs to the
 * holder that is its parent, so a move is a change of parent and no second record has to be kept
 * in step. A win by hand and the finish that content calls both end in UpdateUI.
 */
#include "TalinnMakeupBox.h"

#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace com::quarrow::ozc::talinnmakeupboxpuzzle {

COMPONENT(BoxHolder)
COMPONENT(CenterHolder)
COMPONENT(MakeUpPiece)
COMPONENT(TalinnMakeupBoxManager, FinishPuzzle, ResetPuzzle)

static constexpr std::string_view cFinalColors = "23415678"; // by compartment
static constexpr size_t cSides = 4;

// ---- The compartments ----

bool BoxHolder::Accepts(const MakeUpPiece& piece) const {
    // A pan stays a child of its holder while it is dragged. Dropped over its own compartment it
    // therefore meets itself here, is refused, and goes back by way of CurrentHolder.
    return std::ranges::none_of(Pieces(), [&](const auto& other) { return other->Orientation() == piece.Orientation(); });
}

// All compartments share one layout.
Vec2 BoxHolder::SpotOf(const MakeUpPiece& piece) const { return piece.StartPlace(); }

bool BoxHolder::IsFilledWith(char color) const {
    // Only number and colour are compared. That two pans don't share a side is the work of
    // Accepts.
    std::vector<Ref<MakeUpPiece>> pieces = Pieces();
    return pieces.size() == cSides &&
           std::ranges::all_of(pieces, [&](const auto& piece) { return piece->ColorIndex() == color; });
}

// ---- A piece ----

void MakeUpPiece::PutInto(const Ref<PieceHolder>& holder) {
    // The parent changes first, because SpotOf gives a place within the new holder.
    Owner()->SetParent(holder->Owner());
    PutOn(holder->SpotOf(*this));
}

// If it touches several, this is the one whose middle is nearest.
Ref<PieceHolder> MakeUpPiece::HolderBelow() const {
    std::vector<Ref<PieceHolder>> holders = Touching<PieceHolder>(*Area());
    auto nearest = std::ranges::min_element(
        holders, {}, [&](const auto& holder) { return Distance(Owner()->BoardPosition(), holder->Owner()->BoardPosition()); });
    // With no holder touched, min_element returns the end, which must not be dereferenced.
    return nearest != holders.end() ? *nearest : nullptr;
}

bool MakeUpPiece::Grip() {
    if (!Game()->TakesInput())
        return false;
    RaiseOrder(_renderer, 10);
    return true;
}

void MakeUpPiece::LetGo(bool forced) {
    RestoreOrder();
    // The parent hasn't changed yet, so leaving here keeps the pan with its old holder, without a
    // sound or a check.
    if (forced || !Game()->IsRunning())
        return;
    Ref<PieceHolder> target = HolderBelow();
    bool fits = target && target->Accepts(*this);
    PutInto(fits ? target : CurrentHolder());
    Puzzle::PlaySound(fits ? Game()->_PlaceSound : Game()->_PieceReturn);
    Game()->CheckForWinCondition();
}

// ---- The box ----

bool TalinnMakeupBoxManager::SetUp() {
    if (BoxHolders.size() < cFinalColors.size())
        return WrongData("it needs {} BoxHolders", cFinalColors.size());
    BoxHolders.resize(cFinalColors.size());
    for (const Ref<BoxHolder>& holder : BoxHolders)
        std::ranges::copy(holder->Pieces(), std::back_inserter(mPieces));
    std::set<std::string> kinds;
    for (const Ref<MakeUpPiece>& piece : mPieces)
        if (const std::string& name = piece->Owner()->Name();
            name.size() >= 2 && name[0] >= '1' && name[0] <= '8' && name[1] >= '1' && name[1] <= '4')
            kinds.insert(name.substr(0, 2));
    // Eight colours on four sides make 32 kinds. The set drops duplicates, so 33 pans of 32 kinds
    // pass and a 34th is refused.
    if (kinds.size() < cFinalColors.size() * cSides || mPieces.size() > kinds.size() + 1) // one can stay in the middle
        return WrongData("BoxHolders need a piece of each colour for each side, and one more at most");
    return true;
}

void TalinnMakeupBoxManager::LayOut() {
    for (const Ref<MakeUpPiece>& piece : mPieces)
        piece->BackToStart(); // the first time, this remembers its side's spot
}

void TalinnMakeupBoxManager::ShowSolved() {
    ShowAll(mPieces, false);
    ShowSolvedPicture(_PuzzleBase, _OnSkipPuzzleBase, true);
}

void TalinnMakeupBoxManager::CheckForWinCondition() {
    for (size_t index = 0; index < BoxHolders.size(); index++)
        if (!BoxHolders[index]->IsFilledWith(cFinalColors[index]))
            return;
    UpdateUI();
}

void TalinnMakeupBoxManager::UpdateUI() {
    if (InteractionText) {
        InteractionText->_Text = LocaleString{-1, "Puzzle Complete |de| Rätsel gelöst |ru| Решено!"}.GetLocalized();
        // An earlier win has faded the text to 0, so it has to become opaque again before the next
        // fade.
        InteractionText->_Color.a = 1;
    }
    Play(FadeTo(InteractionText, 0, 3));
    Completed();
}

void TalinnMakeupBoxManager::FinishPuzzle() {
    if (!IsRunning())
        return;
    for (const Ref<MakeUpPiece>& piece : mPieces)
        if (size_t place = cFinalColors.find(piece->ColorIndex()); place < BoxHolders.size())
            piece->PutInto(BoxHolders[place]);
    UpdateUI();
}

} // namespace com::quarrow::ozc::talinnmakeupboxpuzzle
