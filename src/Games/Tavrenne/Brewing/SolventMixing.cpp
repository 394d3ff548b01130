#include "SolventMixing.h"

namespace Quarrow::KH2::Puzzles::CH4::PZ6::SolventMixingPuzzle {

COMPONENT(SolventMixingPuzzleManager)
COMPONENT(Ingredients)
COMPONENT(BowlManager, ResetPestor, resetBowl, resetFail, CompleteBowl, changebowl, fadeinProcess, finalColorBowls, SkipBowl)
COMPONENT(RecipePopup, HidePopup, ExitPopup)

static constexpr float cHerbReach = 1.5f, cPestleReach = 2, cTurnTime = 0.75f, cFadeTime = 0.5f;

void SolventMixingPuzzleManager::ResetGame() {
    if (!BeginReset())
        return;
    CloseRecipes();
    m_bowlManager->resetFail();
}

// ---- A herb ----

void Ingredients::Lift() {
    Puzzle::PlaySound(m_PickUpSound);
    RaiseOrder(Picture(), ingSortOrder);
}

Vec2 Ingredients::Limit(Vec2 place) const { return Between(m_bowlManager->m_min, m_bowlManager->m_max, place); }

void Ingredients::Drop() {
    if (!Reaches(Owner(), m_bowlManager->FrontBowl(), cHerbReach))
        return BackToStart();
    Puzzle::PlaySound(m_placeSound);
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
    for (int i = 0; i < cBowls; i++) {
        m_allBowls[i].m_mainBowl->SetLocalPosition(m_transitionPositions[SlotOf(i)]->LocalPosition());
        m_allBowls[i].m_mainBowl->SetScale(m_allBowls[SlotOf(i)].m_Scalevalue);
    }
}

void BowlManager::ShowGrinding(bool grinds) {
    ResetPestor();
    Picture()->SetEnabled(!grinds);
    SetShown(m_pestelMixing, grinds);
}

void BowlManager::resetBowl(int val) {
    mAction.Stop();
    mAction = Schedule(EmptyBowl(val));
}

Routine BowlManager::EmptyBowl(int color) {
    Puzzle::Lock busy = Game()->Busy();
    Game()->CloseRecipes();
    ShowGrinding(false);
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
    ShowGrinding(false);
    PlaceBowls();
    for (int i = 0; i < cBowls; i++) {
        m_allBowls[i].m_mainBowl->SetLocalPosition(mBowlPositions[SlotOf(i)]);
        ShowAll(m_allBowls[i].m_mainBowlColors, false);
        SetShown(EntryOf(m_allBowls[i].m_mainBowlColors, i), true);
    }
}

// ---- The pestle ----

void BowlManager::Lift() {
    Puzzle::PlaySound(m_PestelPickupSound);
    RaiseOrder(Picture(), pestolSortOrder);
}

void BowlManager::Drop() {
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
    SetShown(EntryOf(m_allBowls[mFilledBowls].m_mainBowlColors, recipe.value_or(cBowls)), true);
    if (!recipe) {
        noInput = {};
        RunBlock(Blockref);
        co_await Until([this] { return !Blockref || !Blockref->IsExecuting(); });
        co_await EmptyBowl(cBowls);
        co_return;
    }
    BowlMixtures[*recipe].isPrepared = true;
    if (mFilledBowls + 1 == cBowls)
        Game()->Completed();
    else
        co_await ChangeToNewBowl();
}

Routine BowlManager::Grind() {
    ShowGrinding(true);
    Puzzle::PlaySound(m_MixingSound);
    float angle = m_pestelMixing ? m_pestelMixing->LocalAngle() : 0;
    Play(LocalTurnTo(m_pestelMixing, angle - 5, 0.49f));
    co_await Play(LocalMoveTo(m_pestelMixing, AnimationPos2, 0.5f));
    Play(LocalTurnTo(m_pestelMixing, angle + 5, 0.99f));
    co_await Play(LocalMoveXTo(m_pestelMixing, AnimationPos2.x + 1, 1));
    Play(LocalTurnTo(m_pestelMixing, angle, 0.48f));
    co_await Play(LocalMoveTo(m_pestelMixing, AnimationPos1, 0.5f));
    ShowAll(m_herbs, false);
    ShowGrinding(false);
}

// The recipe that the herbs make, unless that has been made before.
std::optional<int> BowlManager::CheckIngredient() const {
    std::vector<int> types;
    for (const Ref<Ingredients>& herb : CurrentMixture)
        types.push_back(herb->IngredientType);
    std::ranges::sort(types);
    for (int i = 0; i < cBowls; i++)
        if (!BowlMixtures[i].isPrepared && BowlMixtures[i].Mixture == types)
            return i;
    return std::nullopt;
}

Routine BowlManager::ChangeToNewBowl() {
    Puzzle::PlaySound(m_BowlMovingSound);
    CurrentMixture.clear();
    mFilledBowls++;
    for (int i = 0; i < cBowls; i++) {
        Play(LocalMoveTo(m_allBowls[i].m_mainBowl, m_transitionPositions[SlotOf(i)]->LocalPosition(), cTurnTime));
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

void BowlManager::Fade(Ref<SpriteRenderer> picture, float alpha) {
    if (picture)
        Play(FadeTo(picture, alpha, cFadeTime));
}

Routine BowlManager::FadeToNextBowl(int color) {
    Puzzle::Lock busy = Game()->Busy();
    CurrentMixture.clear();
    co_await Seconds(1);
    int filled = mFilledBowls;
    if (filled > 1)
        co_return;
    SetShown(EntryOf(BowlColors, color), false);
    if (filled == 1) {
        Fade(EntryOf(m_filledBowls[0].BowlColors, m_filledBowls[0].currentColor), 0);
        Fade(m_filledBowls[0].bowl, 0);
    }
    Fade(m_CurrentBowl, 0);
    co_await Seconds(cFadeTime);
    if (filled == 1)
        changebowl();
    co_await FadeInBowl(color, filled);
}

void BowlManager::changebowl() {
    Bowls& second = m_filledBowls[1];
    second.currentColor = m_filledBowls[0].currentColor;
    Fade(EntryOf(second.BowlColors, second.currentColor), 1);
    Fade(second.bowl, 1);
}

Routine BowlManager::FadeInBowl(int color, int availableBowl) {
    Fade(m_CurrentBowl, 1);
    if (AreIndexes({availableBowl}, m_availableBowls.size()))
        Fade(m_availableBowls[availableBowl], 0);
    m_filledBowls[0].currentColor = color;
    Fade(EntryOf(m_filledBowls[0].BowlColors, color), 1);
    Fade(m_filledBowls[0].bowl, 1);
    co_await Seconds(cFadeTime);
    mFilledBowls = std::min(mFilledBowls + 1, cBowls - 1);
}

void BowlManager::finalColorBowls(int i) {
    if (AreIndexes({i}, m_filledBowls.size()))
        ShowAll(m_filledBowls[i].BowlColors, false);
}

void BowlManager::SkipBowl() {
    auto showFully = [](Ref<SpriteRenderer> picture) {
        SetShown(picture, true);
        SetAlpha(picture, 1);
    };
    SetShown(m_pestelMixing, false);
    SetShown(allIngredients, false);
    ShowAll(m_herbs, false);
    for (int i = 0; i < std::ssize(m_filledBowls); i++) {
        SetShown(m_availableBowls[i], false);
        finalColorBowls(i);
        showFully(EntryOf(m_filledBowls[i].BowlColors, i));
        showFully(m_filledBowls[i].bowl);
    }
    showFully(m_CurrentBowl);
    SetShown(EntryOf(BowlColors, 2), true);
}

} // namespace Quarrow::KH2::Puzzles::CH4::PZ6::SolventMixingPuzzle
