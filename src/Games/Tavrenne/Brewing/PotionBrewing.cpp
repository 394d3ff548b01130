/*
 * Bottles and leaves that reach the bowl add themselves to one shared list, and the spoon compares
 * that list with the recipe of the current potion. A match paints the potion and moves on to the
 * next one; a mismatch lays the whole board out again. Poured layers take rising sorting orders
 * from a counter in the bowl, so the latest one lies on top. The start places must be remembered
 * by the first LayOut before anything is sent back to the shelf.
 */
#include "PotionBrewing.h"

namespace Quarrow::KH2::Puzzles::CH4::SC3::PZ7::PotionBrewingPuzzle {

COMPONENT(PotionPuzzleManager)
COMPONENT(IngredientDraggable, ResetPos, OnlyLeaf)
COMPONENT(PotionBowlManager, ResetBowl)
COMPONENT_AS(PotionRecipePopup, RecipeBook, HidePopup, ExitPopup)

static constexpr float cIngredientReach = 3, cSpoonReach = 2.5f;
static constexpr size_t cPotions = 3;
static constexpr int cLeavesUsedBySkip = 4;
// Sorting orders.
static constexpr int cFirstPotion = 8, cFirstLayer = 10, cBottleAtRest = 12, cFoul = 30, cFinal = 35, cBottleHeld = 40;

static void PlayEffect(Ref<Particles> effect) {
    SetShown(effect, true);
    if (effect)
        effect->Play();
}

static void StopEffect(Ref<Particles> effect) {
    if (effect)
        effect->Stop();
}

static void Paint(Ref<SpriteRenderer> picture, float alpha, int order) {
    if (!picture)
        return;
    picture->_Color.a = alpha;
    picture->_Order = order;
}

void PotionPuzzleManager::ResetGame() {
    if (!BeginReset())
        return;
    CloseRecipes();
    m_bowlManager->ResetBowl();
}

// ---- Bottles and leaves ----

void IngredientDraggable::LayOut() {
    mUsedDoses = 0;
    // The piece ends where it stood before the call. initialPos is only visited so that
    // BackToStart takes it as the place to return to later.
    Vec2 laidOut = Place();
    if (initialPos)
        PutOn(*initialPos);
    BackToStart(); // the first time, it remembers its place on the shelf
    PutOn(laidOut);
}

void IngredientDraggable::ResetBowl() {
    mUsedDoses = 0;
    ResetPos();
}

void IngredientDraggable::ResetPos() {
    // After two pours this goes from 2 to 1, so two marks show again. A leaf or a full bottle
    // stays at 0.
    mUsedDoses = std::max(mUsedDoses - 1, 0);
    SetAlpha(FinalIngrdientPos, 0);
    ShowOnShelf();
}

void IngredientDraggable::ShowUsedUp() {
    mUsedDoses = cDoses;
    ShowOnShelf();
}

void IngredientDraggable::ShowOnShelf() {
    BackToStart();
    Owner()->SetActive(true);
    SetShown(Picture(), true);
    // With all three doses used the bottle still stands on the shelf, but can't be picked up.
    Area()->SetEnabled(mUsedDoses < cDoses);
    ShowDoses(cDoses - mUsedDoses);
    ShowAll({m_bowlPouring, m_pourColor}, false);
    Lower();
}

void IngredientDraggable::ShowDoses(int left) {
    // With two doses left, i must be at least 1, so mark 0 is hidden and marks 1 and 2 stay. With
    // none left, no i below 3 passes.
    for (int i = 0; i < cDoses; i++)
        SetShown(m_quantity[i], i >= cDoses - left);
}

void IngredientDraggable::SetBottleOrder(int order) {
    Picture()->_Order = order;
    // The marks lie above the bottle and the first one on top: at rest the bottle has 12 and the
    // marks 15, 14 and 13. They must be moved together with the bottle, or they would slip behind
    // it when it is held at 40.
    for (int i = 0; i < cDoses; i++)
        if (m_quantity[i])
            SetOrder(m_quantity[i]->GetBelow<Drawable>(true), order + cDoses - i);
}

void IngredientDraggable::Lift() {
    Puzzle::PlaySound(m_soundFeedback);
    SetShown(M_Shadow, false);
    if (ifLeave)
        RaiseOrder(Picture(), leafSortOrder);
    else
        SetBottleOrder(cBottleHeld);
}

void IngredientDraggable::Lower() {
    SetShown(M_Shadow, true);
    if (ifLeave)
        RestoreOrder();
    else
        SetBottleOrder(cBottleAtRest);
}

Vec2 IngredientDraggable::Limit(Vec2 place) const { return Between(m_bowlManager->m_min, m_bowlManager->m_max, place); }

void IngredientDraggable::Drop() {
    if (!Reaches(Owner(), m_targetPos, cIngredientReach))
        BackToStart();
    else if (ifLeave)
        PlaceLeaf();
    else
        Schedule(Pour());
}

void IngredientDraggable::OnlyLeaf() { RunBlock(m_bowlManager->leafDialogRef); }

void IngredientDraggable::PlaceLeaf() {
    // A leaf can't be the first ingredient, so it goes back before it is added to the list.
    if (m_bowlManager->ingredients.empty()) {
        BackToStart();
        return OnlyLeaf();
    }
    Puzzle::PlaySound(m_LeafPlaceSound);
    m_bowlManager->ingredients.push_back(this);
    PutOn(m_bowlManager->NextLeafPlace(Place()));
    // A placed leaf can't be dragged out again. ShowOnShelf turns its area on when the bowl is
    // reset.
    Area()->SetEnabled(false);
}

Routine IngredientDraggable::Pour() {
    Puzzle::Lock busy = Game()->Busy();
    m_bowlManager->ingredients.push_back(this);
    mUsedDoses++;
    // The upright bottle is hidden while it pours, so its marks go too. The true count comes back
    // with ShowOnShelf at the end.
    ShowDoses(0);
    Picture()->SetEnabled(false);
    SetShown(M_Shadow, false);
    ShowAll({m_bowlPouring, m_pourColor}, true);
    SetShown(FinalIngrdientPos, true);
    // A second dose from the same bottle starts opaque, as its layer is already visible and would
    // otherwise blink. Any other bottle fades in from 0. The first layer gets order 10, the next
    // 11.
    Paint(FinalIngrdientPos, m_bowlManager->CurrentPouredIngredient == this ? 1 : 0, m_bowlManager->sortOrder++);
    Play(FadeTo(FinalIngrdientPos, 1, 1));
    // This takes one second, as long as the fade, so the bottle returns when its layer is full.
    co_await m_bowlManager->CheckForPour();
    m_bowlManager->CurrentPouredIngredient = this;
    ShowOnShelf();
}

// ---- The bowl ----

bool PotionBowlManager::SetUp() {
    // The loops over AllMixtures use each entry without a check, so empty ones are removed first.
    std::erase(AllMixtures, nullptr);
    return m_potionSolutions.size() >= cPotions || Game()->WrongData("needs three m_potionSolutions");
}

void PotionBowlManager::LayOut() {
    BackToStart();
    mUsedLeaves = mCurrentPotion = 0;
    sortOrder = cFirstLayer;
    ingredients.clear();
    // The next pour must fade in from nothing, even if it comes from the bottle that was poured
    // last.
    CurrentPouredIngredient = nullptr;
    for (const Ref<IngredientDraggable>& piece : Game()->Owner()->GetAllBelow<IngredientDraggable>(true))
        piece->LayOut();
}

void PotionBowlManager::StopShows() {
    StopEffect(m_rightEffect);
    StopEffect(m_PourEffect);
    SetShown(m_failedEffect, false);
    ShowAll(m_pouringBowl, false);
    ShowAtWork(m_spoonMixing, false);
    if (m_spoonMixing) {
        // The strokes of MixIngredient also end at place 1 with angle 0, so the next stir starts
        // from the same pose.
        m_spoonMixing->SetLocalPosition(m_SpoonMixPos[1]);
        m_spoonMixing->SetLocalAngle(0);
    }
}

Routine PotionBowlManager::StartOver() {
    Puzzle::Lock busy = Game()->Busy();
    StopShows();
    co_await Seconds(1);
    // This goes back to the first potion, but leaves each piece where it stood. The ResetBowl
    // calls below bring the pieces to the shelf with full doses.
    LayOut();
    SetShown(m_FoulColor, false);
    ShowAll(m_mixColors, false);
    for (const Ref<IngredientDraggable>& piece : AllMixtures)
        piece->ResetBowl();
    for (const PotionSolution& potion : m_potionSolutions)
        Paint(potion.m_solColor, 0, cFirstPotion);
}

void PotionBowlManager::SkipBowl() {
    StopShows();
    SetShown(finalSolution, true);
    Paint(finalSolution, 1, cFinal);
    ShowAll(m_mixColors, false);
    // Only leaves are counted: the first four in the list disappear, as if used, and any further
    // ones go back to the shelf. Bottles stay, with no doses left.
    int leafCount = 0;
    for (const Ref<IngredientDraggable>& piece : AllMixtures)
        if (!piece->ifLeave)
            piece->ShowUsedUp();
        else if (leafCount++ < cLeavesUsedBySkip)
            piece->Owner()->SetActive(false);
        else
            piece->ResetBowl();
}

Routine PotionBowlManager::CheckForPour() {
    Puzzle::Lock noClose = Game()->Hide(Buttons::Close), noInput = Game()->SceneInputOff();
    Puzzle::PlaySound(m_pourSound);
    PlayEffect(m_PourEffect);
    co_await Seconds(1);
    StopEffect(m_PourEffect);
}

// ---- The spoon ----

void PotionBowlManager::Drop() {
    // The reach is measured before BackToStart, which takes the spoon away from the bowl.
    bool isInBowl = Reaches(m_spoonEdge, m_targetObject, cSpoonReach);
    BackToStart();
    if (isInBowl && ingredients.empty())
        RunBlock(EmptyDialogRef);
    else if (isInBowl)
        Schedule(MixIngredient());
}

Routine PotionBowlManager::MixIngredient() {
    static constexpr std::pair<int, float> cStrokes[] = {{0, 22}, {1, 0}, {2, -22}, {1, 0}}; // place and angle
    Puzzle::Lock busy = Game()->Busy(), noButtons = Game()->Hide(Buttons::Both), noInput = Game()->SceneInputOff();
    ShowAtWork(m_spoonMixing, true);
    Puzzle::PlaySound(m_SteerSound);
    for (auto [place, angle] : cStrokes) {
        // The turn ends just before the move, so waiting for the move alone covers both. Four
        // strokes take two seconds.
        Play(LocalTurnTo(m_spoonMixing, angle, 0.49f));
        co_await Play(LocalMoveTo(m_spoonMixing, m_SpoonMixPos[place], 0.5f));
    }
    ShowAtWork(m_spoonMixing, false);
    if (CheckMixture())
        co_await CorrectSolution();
    else
        co_await Spoil();
}

bool PotionBowlManager::CheckMixture() const {
    // Order, repeats and length all count: types 1, 2 don't match a recipe of 2, 1, nor one of 1,
    // 2, 2.
    return std::ranges::equal(ingredients, m_potionSolutions[mCurrentPotion].m_solList, {}, &IngredientDraggable::IngredientType);
}

Routine PotionBowlManager::CorrectSolution() {
    // The list is emptied for the next potion while its old content is walked through. Bottles are
    // back on the shelf already, so only the leaves have to go.
    for (const Ref<IngredientDraggable>& piece : std::exchange(ingredients, {}))
        if (piece->ifLeave)
            piece->Owner()->SetActive(false);
    Puzzle::PlaySound(m_CorrectStateSound);
    PlayEffect(m_rightEffect);
    Ref<SpriteRenderer> color = m_potionSolutions[mCurrentPotion].m_solColor;
    // The potion fades in above the poured layers. Those are hidden only once it covers them, and
    // then it drops to its own low order.
    Paint(color, 0, sortOrder);
    co_await Play(FadeTo(color, 1, 1));
    ShowAll(m_mixColors, false);
    CurrentPouredIngredient = nullptr; // its layer is gone too
    Paint(color, 1, cFirstPotion + static_cast<int>(mCurrentPotion));
    // Finished potions keep the orders 8, 9 and 10, so the layers of the next one start at 11,
    // above them all.
    sortOrder = cFirstLayer + 1;
    if (++mCurrentPotion < cPotions)
        co_return;
    Game()->Completed();
    SetShown(m_rightEffect, false);
}

Routine PotionBowlManager::Spoil() {
    Puzzle::PlaySound(M_failStateSound);
    PlayEffect(m_failedEffect);
    RunBlock(Blockref);
    SetShown(m_FoulColor, true);
    SetOrder(m_FoulColor, cFoul);
    co_await Seconds(2);
    // Waiting for StartOver here, instead of scheduling it, keeps the locks of MixIngredient until
    // the board is laid out again.
    co_await StartOver();
}

} // namespace Quarrow::KH2::Puzzles::CH4::SC3::PZ7::PotionBrewingPuzzle
