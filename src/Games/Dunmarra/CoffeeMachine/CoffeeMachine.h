#pragma once
// A coffee machine with three buttons, each of which pours one layer into a glass. After the third, the glass slides onto a plate
// and is dusted with chocolate. Solved when the layers are those of the recipe on the clue card; if not, only a reset helps.
// "DQ_CH1_SC3_PZ7_Coffee_Machine_Puzzle"
#include "Games/Mechanics/ClueCard.h"

namespace com::quarrow::ch1::coffeemachinepuzzle {

class CoffeeMachineManager;

enum class MachineButtonType { ESPRESSO, MILKFOAM, STEAMEDMILK };

class CoffeeMachineButton : public Piece<CoffeeMachineManager>, public PointerClickHandler {
public:
    MachineButtonType FIELD(machineButtonType);
    Ref<SpriteRenderer> FIELD(spriteRenderer); // fades at a press; its own, unless given
    Color FIELD(ingridientColor);

    Ref<SpriteRenderer> Picture() const override { return spriteRenderer ? spriteRenderer : Piece::Picture(); }

private:
    void OnPointerClick(PointerEvent&) override;
};

class CoffeeMachineManager : public Puzzle {
public:
    Ref<Object> REQUIRED(coffeepouring);           // the stream. Its first child takes the colour, as does that of a layer
    std::vector<Ref<Object>> REQUIRED(layerOrder); // the order of the layers, from the bottom up
    Ref<Object> REQUIRED(milkTank), REQUIRED(Coffeepowder);
    float FIELD(ingridientmilKDecreaseoffset, 0.2f); // what one press takes off their y scales
    float FIELD(ingridientCoffeePowderDecreaseoffset, 0.2f);
    float FIELD(offset, 1); // the stream grows to the y scale: its y / the layer's y - offset
    std::vector<MachineButtonType> FIELD(machineButtonAnswerTypes);
    Ref<Object> REQUIRED(cuptoMove), REQUIRED(plate);
    Ref<Object> REQUIRED(cupback);                // stays in the machine, and is hidden once the cup leaves
    std::vector<Ref<Object>> FIELD(coffeepowder); // the shaker pouring, the chocolate falling, lying, the shaker at rest
    Ref<Object> FIELD(retryScreen);
    std::vector<Ref<SpriteRenderer>> FIELD(solutionRender); // the first two show the finished drink
    Ref<Object> FIELD(start), FIELD(target), FIELD(cluePopup), FIELD(clueTriggerObject);
    Ref<SoundClip> FIELD(_PopupTapSound), FIELD(ButtonClickSound), FIELD(pouringSound), FIELD(failSound);
    Ref<SoundClip> FIELD(chocolatePowderpouringSound), FIELD(coffeepreparedsound);

    CoffeeMachineManager();

    void OpenCluePopup();
    void OnResetPuzzle() { ResetGame(); }
    bool TakesAPress() const;
    Routine CoffeePouringAnimation(MachineButtonType type, Color color);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Paused(bool) override { ResetCluePopup(); }
    void ShowSolved() override;
    void Solved() override { ShowDrink(); }
    void Closed() override { ResetCluePopup(); }

    ClueCard::Parts Clue() const;
    void ResetCluePopup();
    float LengthOfStream(const Object& layer) const;
    void UseUp(MachineButtonType type);
    Routine Serve();

    void StopTheMachine();
    void GiveLayersToTheCup();
    void ShowChocolate(bool pours, bool falls, bool lies);
    void ShowDrink();

    std::vector<MachineButtonType> mLayers;
    bool mIsAnimating = false; // the cup is on its way to the plate, or there
    ClueCard mClue;
};

} // namespace com::quarrow::ch1::coffeemachinepuzzle
