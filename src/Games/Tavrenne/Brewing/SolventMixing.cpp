/*
 * Herbs dropped into the front bowl collect in CurrentMixture, and the pestle's drop grinds them
 * and looks for a recipe. A recipe that is found colours the bowl and turns the row; otherwise, or
 * at a reset, EmptyBowl gives the herbs back. The number of filled bowls tells which bowl is in
 * front and, through SlotOf, where each one stands. The fading show at the end has pictures of its
 * own, but shares that number and CurrentMixture.
 */
#include "SolventMixing.h"

namespace Quarrow::KH2::Puzzles::CH4::PZ6::SolventMixingPuzzle {

COMPONENT(SolventMixingPuzzleManager)
COMPONENT(Ingredients)
COMPONENT(BowlManager, ResetPestor, resetBowl, resetFail, CompleteBowl, changebowl, fadeinProcess, finalColorBowls, SkipBowl)
COMPONENT(RecipePopup, HidePopup, ExitPopup)

static constexpr float cHerbReach = 1.5f, cPestleReach = 2, cTurnTime = 0.75f;

// ---- A herb ----

Vec2 Ingredients::Limit(Vec2 place) const { return Between(m_bowlManager->m_min, m_bowlManager->m_max, place); }

void Ingredients::Drop() {
    if (!Reaches(Owner(), m_bowlManager->FrontBowl(), cHerbReach))
        return BackToStart();
    Puzzle::PlaySound(m_placeSound);
    // The herb stays hidden as long as it is in this list. EmptyBowl shows the listed herbs again,
    // while a right mixture just clears the list, so used herbs don't return.
    m_bowlManager->CurrentMixture.push_back(this);
    SetShown(FinalIngrdientPos, true);
    Owner()->SetActive(false);
}

// ---- The bowls ----

bool BowlManager::SetUp() {
    if (m_allBowls.size() < cBowls || BowlMixtures.size() < cBowls || m_transitionPositions.size() < cBowls)
        return Game()->WrongData("needs three each of m_allBowls, BowlMixtures and m_transitionPositions");
    for (const MainBowls& bowl : m_allBowls | std::views::take(cBowls)) {
        if (!bowl.m_mainBowl)
            return Game()->WrongData("each of m_allBowls needs its m_mainBowl");
        // These places are read before the row has turned, so that SkipGameBowl can still find
        // them later.
        mBowlPositions.push_back(bowl.m_mainBowl->LocalPosition());
    }
    return true;
}

void BowlManager::LayOut() {
    mFilledBowls = 0;
    CurrentMixture.clear();
    for (BowlType& recipe : BowlMixtures)
        recipe.isPrepared = false;
    ResetPestor(); // the first time, it and the herbs remember their places
    for (const Ref<Ingredients>& herb : Game()->Owner()->GetAllBelow<Ingredients>(true))
        herb->BackToStart();
}

void BowlManager::PlaceBowls() {
    if (mFilledBowls == 0) // the row hasn't turned yet
        return;
    // Puts the row where its last turn should end, even if that turn was stopped halfway. With one
    // bowl filled, bowl 0 goes to slot 2, bowl 1 to slot 0, which is the front, and bowl 2 to slot
    // 1.
    for (int i = 0; i < cBowls; i++) {
        m_allBowls[i].m_mainBowl->SetLocalPosition(m_transitionPositions[SlotOf(i)]->LocalPosition());
        m_allBowls[i].m_mainBowl->SetScale(m_allBowls[SlotOf(i)].m_Scalevalue);
    }
}

void BowlManager::resetBowl(int val) {
    // A mixing or a turn that is still running must end first, or it would go on changing the
    // bowls while they are emptied.
    mAction.Stop();
    mAction = Schedule(EmptyBowl(val));
}

Routine BowlManager::EmptyBowl(int color) {
    Puzzle::Lock busy = Game()->Busy();
    Game()->CloseRecipes();
    ShowAtWork(m_pestelMixing, false);
    // A tween left running would move the picture away from the pose set below. Grind takes its
    // first angle from the picture, so a leftover tilt would carry over into the next grinding.
    TweensOf(m_pestelMixing).Kill();
    if (m_pestelMixing) {
        m_pestelMixing->SetLocalAngle(0);
        m_pestelMixing->SetLocalPosition(AnimationPos1);
    }
    PlaceBowls();
    co_await Seconds(1);
    SetShown(EntryOf(m_allBowls[mFilledBowls].m_mainBowlColors, color), false);
    ShowAll(m_herbs, false);
    for (const Ref<Ingredients>& herb : std::exchange(CurrentMixture, {})) {
        herb->BackToStart();
        herb->Owner()->SetActive(true);
    }
}

void BowlManager::SkipGameBowl() {
    SetShown(allIngredients, false);
    ShowAll(m_herbs, false);
    ShowAtWork(m_pestelMixing, false);
    // This is needed for the scales; the positions are then replaced by those from the start.
    PlaceBowls();
    for (int i = 0; i < cBowls; i++) {
        m_allBowls[i].m_mainBowl->SetLocalPosition(mBowlPositions[SlotOf(i)]);
        ShowAll(m_allBowls[i].m_mainBowlColors, false);
        // Each bowl shows the colour with its own number, whichever recipes were really made in
        // it.
        SetShown(EntryOf(m_allBowls[i].m_mainBowlColors, i), true);
    }
}

// ---- The pestle ----

void BowlManager::Drop() {
    // Measured before ResetPestor, which takes the tip away from the bowl.
    bool isInBowl = Reaches(m_pestelChild, FrontBowl(), cPestleReach);
    ResetPestor();
    if (isInBowl && CurrentMixture.empty())
        RunBlock(EmptyDialogRef);
    else if (isInBowl)
        mAction = Schedule(MixIngredient());
}

Routine BowlManager::MixIngredient() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    co_await Grind();
    std::optional<int> recipe = CheckIngredient();
    // Without a recipe the index is 3, the spoiled colour, which follows the recipe colours 0 to
    // 2.
    SetShown(EntryOf(m_allBowls[mFilledBowls].m_mainBowlColors, recipe.value_or(cBowls)), true);
    if (!recipe) {
        // Input is given back for the time the block runs, while the busy lock stays. Without a
        // block the wait below ends at once.
        noInput = {};
        RunBlock(Blockref);
        co_await Until([this] { return !Blockref || !Blockref->IsExecuting(); });
        co_await EmptyBowl(cBowls);
        co_return;
    }
    BowlMixtures[*recipe].isPrepared = true;
    // The third bowl doesn't turn the row, so mFilledBowls stays at 2 and remains a valid index
    // for FrontBowl.
    if (mFilledBowls + 1 == cBowls)
        Game()->Completed();
    else
        co_await ChangeToNewBowl();
}

Routine BowlManager::Grind() {
    ShowAtWork(m_pestelMixing, true);
    Puzzle::PlaySound(m_MixingSound);
    float angle = m_pestelMixing ? m_pestelMixing->LocalAngle() : 0;
    // Each turn is a little shorter than the move beside it, so only the moves are awaited. From
    // angle 0 the pestle goes to -5, then 5, then back to 0, in two seconds.
    Play(LocalTurnTo(m_pestelMixing, angle - 5, 0.49f));
    co_await Play(LocalMoveTo(m_pestelMixing, AnimationPos2, 0.5f));
    Play(LocalTurnTo(m_pestelMixing, angle + 5, 0.99f));
    co_await Play(LocalMoveXTo(m_pestelMixing, AnimationPos2.x + 1, 1));
    Play(LocalTurnTo(m_pestelMixing, angle, 0.48f));
    co_await Play(LocalMoveTo(m_pestelMixing, AnimationPos1, 0.5f));
    ShowAll(m_herbs, false);
    ShowAtWork(m_pestelMixing, false);
}

// The recipe that the herbs make, unless that has been made before.
std::optional<int> BowlManager::CheckIngredient() const {
    std::vector<int> types;
    for (const Ref<Ingredients>& herb : CurrentMixture)
        types.push_back(herb->IngredientType);
    // Sorting makes the order of the herbs irrelevant: 3, 1 matches a recipe of 1, 3. The recipe
    // itself must be ascending, and a herb too many or too few fails.
    std::ranges::sort(types);
    for (int i = 0; i < cBowls; i++)
        if (!BowlMixtures[i].isPrepared && BowlMixtures[i].Mixture == types)
            return i;
    return std::nullopt;
}

Routine BowlManager::ChangeToNewBowl() {
    Puzzle::PlaySound(m_BowlMovingSound);
    CurrentMixture.clear();
    // This must come before the loops, since SlotOf has to give the new places.
    mFilledBowls++;
    for (int i = 0; i < cBowls; i++) {
        Play(LocalMoveTo(m_allBowls[i].m_mainBowl, m_transitionPositions[SlotOf(i)]->LocalPosition(), cTurnTime));
        // All but the bowl bound for slot 1 change to 0.9 on the way. Then each takes the scale of
        // its new slot, so the turn lasts 1.5 seconds.
        if (SlotOf(i) != 1)
            Play(ScaleTo(m_allBowls[i].m_mainBowl, 0.9f, cTurnTime));
    }
    co_await Seconds(cTurnTime);
    for (int i = 0; i < cBowls; i++)
        Play(ScaleTo(m_allBowls[i].m_mainBowl, m_allBowls[SlotOf(i)].m_Scalevalue, cTurnTime));
    co_await Seconds(cTurnTime);
}

// ---- The recipe book ----

// The layer may have been laid out so that taps go through it.
void RecipePopup::OnPointerDown(PointerEvent& event) {
    if (M_BlackLayer)
        SetTouchable(M_BlackLayer->GetBelow<Collider>(true), true);
    RecipeBook::OnPointerDown(event);
}

// ---- The fading show: the bowls stay where they are, and fade in and out ----

TweenTicket BowlManager::Fade(const Bowls& filled, float alpha) {
    Fade(EntryOf(filled.BowlColors, filled.currentColor), alpha);
    // The colour fades equally long, so waiting for the bowl's ticket covers both.
    return Fade(filled.bowl, alpha);
}

Routine BowlManager::FadeToNextBowl(int color) {
    Puzzle::Lock busy = Game()->Busy();
    CurrentMixture.clear();
    co_await Seconds(1);
    // At 0 there is no filled bowl to move on; at 1 the first one fades out and comes back as the
    // second; at 2 both are in use and nothing more happens.
    int filled = mFilledBowls;
    if (filled > 1)
        co_return;
    SetShown(EntryOf(BowlColors, color), false);
    if (filled == 1)
        Fade(m_filledBowls[0], 0);
    co_await Fade(m_CurrentBowl, 0);
    if (filled == 1)
        changebowl();
    co_await FadeInBowl(color, filled);
}

void BowlManager::changebowl() {
    // The colour must be handed on before FadeInBowl writes the new one into the first bowl.
    m_filledBowls[1].currentColor = m_filledBowls[0].currentColor;
    Fade(m_filledBowls[1], 1);
}

Routine BowlManager::FadeInBowl(int color, int availableBowl) {
    Fade(m_CurrentBowl, 1);
    Fade(EntryOf(m_availableBowls, availableBowl), 0);
    m_filledBowls[0].currentColor = color;
    co_await Fade(m_filledBowls[0], 1);
    // The number stops at 2, so it stays a valid index into the three bowls.
    mFilledBowls = std::min(mFilledBowls + 1, cBowls - 1);
}

void BowlManager::finalColorBowls(int i) {
    if (AreIndexes({i}, m_filledBowls.size()))
        ShowAll(m_filledBowls[i].BowlColors, false);
}

void BowlManager::SkipBowl() {
    auto showFully = [](Ref<SpriteRenderer> picture) {
        SetShown(picture, true);
        // A fade may have left the picture at alpha 0, so showing it isn't enough.
        SetAlpha(picture, 1);
    };
    ShowAll({m_pestelMixing, allIngredients}, false);
    ShowAll(m_herbs, false);
    ShowAll(m_availableBowls, false);
    for (int i = 0; i < std::ssize(m_filledBowls); i++) {
        finalColorBowls(i);
        showFully(EntryOf(m_filledBowls[i].BowlColors, i));
        showFully(m_filledBowls[i].bowl);
    }
    showFully(m_CurrentBowl);
    // The two filled bowls show colours 0 and 1, and the current bowl completes the set with 2.
    SetShown(EntryOf(BowlColors, 2), true);
}

} // namespace Quarrow::KH2::Puzzles::CH4::PZ6::SolventMixingPuzzle
