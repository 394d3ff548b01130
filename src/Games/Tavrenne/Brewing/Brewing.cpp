#include "Brewing.h"

namespace Quarrow::KH2::Puzzles {

// The book's dark layer gets one of these.
class RecipeBookLayer : public Component, public PointerDownHandler {
public:
    Ref<RecipeBook> book;

private:
    void OnPointerDown(PointerEvent&) override { book->HidePopup(); }
};

INTERFACE(BrewingPuzzle)
COMPONENT(RecipeBookLayer)

static constexpr float cLift = 0.3f;

void RecipeBook::Created() {
    if (M_BlackLayer)
        M_BlackLayer->Add<RecipeBookLayer>()->book = this;
}

void RecipeBook::OnPointerDown(PointerEvent&) {
    if (Game()->TakesMoves())
        Toggle();
}

void RecipeBook::HidePopup() {
    if (Game()->recipes.IsOut())
        Toggle();
}

void RecipeBook::Toggle() {
    ClueCard::Parts parts{.card = Owner(),
                          .popup = PopUPGameObject,
                          .layer = M_BlackLayer,
                          .hidesWhileOpen = Buttons::Both,
                          .cardStays = true,
                          .seconds = 0.6f,
                          .place = OriginalPos,
                          .scale = normalscale};
    Style(parts);
    Game()->recipes.Toggle(Game().Get(), parts);
}

void BrewingPiece::OnPointerDown(PointerEvent&) {
    mIsHeld = Game()->TakesMoves();
    if (!mIsHeld)
        return;
    PutOn(Place() + Vec2(0, FromBoardUnits(cLift)));
    Lift();
}

void BrewingPiece::OnPointerUp(PointerEvent& event) {
    if (!std::exchange(mIsHeld, false))
        return;
    Lower();
    if (event.forced || !Game()->TakesMoves())
        BackToStart();
    else
        Drop();
}

bool BrewingPiece::Reaches(Ref<Object> tip, Ref<Object> bowl, float reach) const {
    return Distance(tip->BoardPosition(), bowl->BoardPosition()) < reach;
}

void Remark(Ref<Flow::Block> block) {
    if (block)
        block->Execute();
}

} // namespace Quarrow::KH2::Puzzles
