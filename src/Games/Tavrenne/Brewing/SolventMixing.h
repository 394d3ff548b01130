#pragma once
// Three mortars stand in a row. The player drags herbs into the front one, in any order, and then the pestle onto it.
// Herbs that make a recipe of the book colour the bowl, and the row turns. Any others spoil it, and go back to the tray.
// It is solved when all three recipes are made, in any order. A reset empties only the front bowl. The board gives the id.
#include "Brewing.h"

namespace Quarrow::KH2::Puzzles::CH4::PZ6::SolventMixingPuzzle {

class BowlManager;

struct BowlType {
    std::vector<int> FIELD(Mixture); // ingredient types, ascending
    bool isPrepared = false;
};

struct MainBowls {
    Ref<Object> FIELD(m_mainBowl);
    float FIELD(m_Scalevalue, 1);                     // the scale of the bowl that stands where this one stood at the start
    std::vector<Ref<Object>> FIELD(m_mainBowlColors); // one for each recipe, then the spoiled colour
};

struct Bowls {
    Ref<SpriteRenderer> FIELD(bowl);
    std::vector<Ref<SpriteRenderer>> FIELD(BowlColors);
    int FIELD(currentColor, 3);
};

class Ingredients : public BrewingPiece {
public:
    int FIELD(IngredientType);
    Ref<Object> FIELD(FinalIngrdientPos); // its picture in the bowl
    Ref<BowlManager> REQUIRED(m_bowlManager);
    Ref<SoundClip> FIELD(m_PickUpSound);
    Ref<SoundClip> FIELD(m_placeSound);
    int FIELD(ingSortOrder, 50);

private:
    void Lift() override { PickUp(m_PickUpSound, ingSortOrder); }
    Vec2 Limit(Vec2 place) const override;
    void Drop() override;
};

// The pestle. It also manages the bowls.
class BowlManager : public BrewingPiece {
public:
    Ref<Flow::Block> FIELD(Blockref);       // after a wrong mixture
    Ref<Flow::Block> FIELD(EmptyDialogRef); // said when the pestle is used in an empty bowl
    std::vector<BowlType> FIELD(BowlMixtures);
    Ref<Object> FIELD(allIngredients);
    std::vector<Ref<Object>> FIELD(m_herbs);
    Ref<Object> FIELD(m_pestelMixing);
    Vec2 FIELD(AnimationPos1);
    Vec2 FIELD(AnimationPos2);
    Ref<Object> REQUIRED(m_pestelChild); // the tip
    std::vector<MainBowls> FIELD(m_allBowls);
    std::vector<Ref<Object>> REQUIRED(m_transitionPositions);
    Ref<Object> FIELD(m_max);
    Ref<Object> FIELD(m_min);
    Ref<SoundClip> FIELD(m_BowlMovingSound);
    Ref<SoundClip> FIELD(m_PestelPickupSound);
    Ref<SoundClip> FIELD(m_MixingSound);
    int FIELD(pestolSortOrder, 50);
    // Only for the fading show, which a story may call. Ours doesn't.
    std::vector<Ref<Object>> FIELD(BowlColors);
    std::array<Bowls, 2> FIELD(m_filledBowls);
    std::vector<Ref<SpriteRenderer>> FIELD(m_availableBowls);
    Ref<SpriteRenderer> FIELD(m_CurrentBowl);

    bool SetUp();
    void LayOut();
    void ResetPestor() { BackToStart(); }
    void resetBowl(int val); // empties the front bowl, and hides that colour of it
    void resetFail() { resetBowl(cBowls); }
    void SkipGameBowl();
    Ref<Object> FrontBowl() const { return m_allBowls[mFilledBowls].m_mainBowl; }

    // ---- The fading show ----
    void CompleteBowl(int num) { Schedule(FadeToNextBowl(num)); }
    void changebowl();
    void fadeinProcess(int num, int val) { Schedule(FadeInBowl(num, val)); }
    void finalColorBowls(int i);
    void SkipBowl();

    std::vector<Ref<Ingredients>> CurrentMixture;

private:
    static constexpr int cBowls = 3;

    void Lift() override { PickUp(m_PestelPickupSound, pestolSortOrder); }
    Vec2 Limit(Vec2 place) const override { return Between(m_min, m_max, place); }
    void Drop() override;
    Routine MixIngredient();
    Routine Grind();
    std::optional<int> CheckIngredient() const;
    Routine ChangeToNewBowl();
    Routine EmptyBowl(int color);
    void PlaceBowls();
    int SlotOf(int bowl) const { return (bowl + cBowls - mFilledBowls) % cBowls; }
    Routine FadeToNextBowl(int color);
    Routine FadeInBowl(int color, int availableBowl);
    TweenTicket Fade(Ref<SpriteRenderer> picture, float alpha) { return Play(FadeTo(picture, alpha, 0.5f)); }
    TweenTicket Fade(const Bowls& filled, float alpha);

    int mFilledBowls = 0; // the number of filled bowls, and so of the front bowl
    std::vector<Vec2> mBowlPositions;
    RoutineTicket mAction;
};

class RecipePopup : public RecipeBook {
    void OnPointerDown(PointerEvent& event) override;
    ClueCard::Layer LayerComes() const override { return ClueCard::Layer::FadesIn; }
};

class SolventMixingPuzzleManager : public BrewingPuzzle {
public:
    Ref<BowlManager> REQUIRED(m_bowlManager);

    SolventMixingPuzzleManager() : BrewingPuzzle(false) {}
    void ResetGame() override {
        if (BeginReset())
            m_bowlManager->resetFail();
    }

private:
    bool SetUp() override { return m_bowlManager && m_bowlManager->SetUp(); }
    void LayOut() override { m_bowlManager->LayOut(); }
    void Opened() override { m_bowlManager->ResetPestor(); }
    void ShowSolved() override { m_bowlManager->SkipGameBowl(); }
};

} // namespace Quarrow::KH2::Puzzles::CH4::PZ6::SolventMixingPuzzle
