#pragma once
// Three potions are brewed one after the other in one bowl. The player drags bottles and leaves to it in the recipe's order,
// and then the spoon. A bottle holds three doses for all three potions. A wrong brew begins everything anew.
// It is solved with the third potion. The board gives the id.
#include "Brewing.h"

namespace Quarrow::KH2::Puzzles::CH4::SC3::PZ7::PotionBrewingPuzzle {

class PotionBowlManager;

struct PotionSolution {
    std::vector<int> FIELD(m_solList); // ingredient types, in the order in which they go in
    Ref<SpriteRenderer> FIELD(m_solColor);
};

// A bottle or a leaf.
class IngredientDraggable : public BrewingPiece {
public:
    int FIELD(IngredientType);
    bool FIELD(ifLeave);
    std::optional<Vec2> FIELD(initialPos); // its place on the shelf, if content has put it elsewhere
    Ref<Object> REQUIRED(m_targetPos);
    Ref<PotionBowlManager> REQUIRED(m_bowlManager);
    Ref<SpriteRenderer> FIELD(FinalIngrdientPos); // a bottle's layer in the bowl
    Ref<Object> FIELD(m_bowlPouring);
    Ref<Object> FIELD(m_pourColor);
    std::array<Ref<Object>, 3> FIELD(m_quantity); // a mark for each dose that is left; the first one disappears first
    Ref<Object> FIELD(M_Shadow);
    Ref<SoundClip> FIELD(m_soundFeedback);
    Ref<SoundClip> FIELD(m_LeafPlaceSound);
    int FIELD(leafSortOrder, 50);

    void LayOut();
    void ResetBowl(); // puts it back on the shelf, with all its doses
    void ResetPos();  // puts it back on the shelf, with one dose more
    void OnlyLeaf();
    void ShowUsedUp();

private:
    static constexpr int cDoses = 3;

    void Lift() override;
    void Lower() override;
    Vec2 Limit(Vec2 place) const override;
    void Drop() override;
    void PlaceLeaf();
    Routine Pour();
    void ShowOnShelf();
    void ShowDoses(int left);
    void SetBottleOrder(int order);

    int mUsedDoses = 0;
};

// The spoon. It also manages the bowl.
class PotionBowlManager : public BrewingPiece {
public:
    Ref<Object> REQUIRED(m_spoonEdge);
    Ref<Flow::Block> FIELD(Blockref);       // after a wrong brew
    Ref<Flow::Block> FIELD(EmptyDialogRef); // said when the spoon is used in an empty bowl
    Ref<Flow::Block> FIELD(leafDialogRef);  // said when a leaf is put into an empty bowl
    std::vector<PotionSolution> FIELD(m_potionSolutions);
    Ref<Object> REQUIRED(m_targetObject);
    Ref<Object> FIELD(m_spoonMixing);
    Ref<SpriteRenderer> FIELD(m_FoulColor);
    std::vector<Ref<Object>> FIELD(m_mixColors);
    std::vector<Ref<Object>> FIELD(m_pouringBowl);
    std::array<Vec2, 3> FIELD(m_SpoonMixPos);
    Ref<Particles> FIELD(m_failedEffect);
    Ref<Particles> FIELD(m_PourEffect);
    Ref<Particles> FIELD(m_rightEffect);
    Ref<Object> FIELD(m_max);
    Ref<Object> FIELD(m_min);
    std::vector<Vec2> FIELD(m_LeavesLocation); // places in the bowl, which are used in turn
    Ref<SpriteRenderer> FIELD(finalSolution);
    std::vector<Ref<IngredientDraggable>> FIELD(AllMixtures);
    int FIELD(spoonSortOrder, 50);
    Ref<SoundClip> FIELD(m_pourSound);
    Ref<SoundClip> FIELD(m_SteerSound);
    Ref<SoundClip> FIELD(M_failStateSound);
    Ref<SoundClip> FIELD(m_CorrectStateSound);
    Ref<SoundClip> FIELD(m_spoonPickUpSound);

    bool SetUp();
    void LayOut();
    void ResetBowl() { Schedule(StartOver()); }
    void SkipBowl();

    Routine CheckForPour();
    Vec2 NextLeafPlace(Vec2 dropped) {
        return m_LeavesLocation.empty() ? dropped : m_LeavesLocation[mUsedLeaves++ % m_LeavesLocation.size()];
    }

    std::vector<Ref<IngredientDraggable>> ingredients; // the ingredients in the bowl, in the order in which they went in
    Ref<IngredientDraggable> CurrentPouredIngredient;
    int sortOrder = 0; // the order of the next layer

private:
    void Lift() override { PickUp(m_spoonPickUpSound, spoonSortOrder); }
    Vec2 Limit(Vec2 place) const override { return Between(m_min, m_max, place); }
    void Drop() override;
    Routine MixIngredient();
    bool CheckMixture() const;
    Routine CorrectSolution();
    Routine Spoil();
    Routine StartOver();
    void StopShows();

    size_t mUsedLeaves = 0, mCurrentPotion = 0;
};

class PotionPuzzleManager : public BrewingPuzzle {
public:
    Ref<PotionBowlManager> REQUIRED(m_bowlManager);

    PotionPuzzleManager() : BrewingPuzzle(true) {}
    void ResetGame() override;

private:
    bool SetUp() override { return m_bowlManager && m_bowlManager->SetUp(); }
    void LayOut() override { m_bowlManager->LayOut(); }
    void ShowSolved() override { m_bowlManager->SkipBowl(); }
};

} // namespace Quarrow::KH2::Puzzles::CH4::SC3::PZ7::PotionBrewingPuzzle
