#pragma once
// A generator with four boxes of sockets. The player taps the cable that lies ready, then the box into which it goes; a tap on a
// box without a cable in hand pulls its last one out. Each box counts its cables in its own way, and a display shows the voltage.
// Solved at 240 volts.
// "Muswellbrook-Generatorvoltagepuzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::Puzzles::MuswellbrookGeneratorVoltagePuzzle {

class MuswellbrookGeneratorVoltagePuzzleManager;

class VoltagePin : public Piece<MuswellbrookGeneratorVoltagePuzzleManager>, public PointerClickHandler {
public:
    enum class Look { Ready, Selected, Connected };

    Ref<Sprite> FIELD(defaultPin);
    Ref<Sprite> FIELD(selectedPin);
    Ref<Sprite> FIELD(connectedPin);
    Ref<SpriteRenderer> REQUIRED(spriteRender);
    float FIELD(defaultPinHeight, 2.38f); // the height of its collider
    float FIELD(defaultPinWidth, 0.84f);
    float FIELD(selectedHeightScale, 0.75f); // once it is picked up
    float FIELD(selectedWidthScale, 0.25f);

    void Show(Look look);
    void PutInto(Ref<Object> parent, Vec2 place = {}) const;
    float HangingHeight() const { return defaultPinHeight * selectedHeightScale; }

private:
    void OnPointerClick(PointerEvent&) override;

    bool mIsConnected = false;
};

class WireNode : public Component {
public:
    Ref<VoltagePin> pin; // none while it is free
};

class NodeBox : public Piece<MuswellbrookGeneratorVoltagePuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(nodeHolder);

    std::vector<Ref<WireNode>> nodes; // which fill in this order

    int Count() const; // the number of its pins

private:
    void OnPointerClick(PointerEvent&) override;
};

class DisplayManager : public Component {
public:
    std::vector<Ref<Sprite>> FIELD(voltageDigits);
    Ref<Object> FIELD(negativeSign);
    Ref<SpriteRenderer> FIELD(voltageThousandDigit);
    Ref<SpriteRenderer> FIELD(voltageHundredDigit);
    Ref<SpriteRenderer> FIELD(voltageTenDigit);
    Ref<SpriteRenderer> FIELD(voltageUnitDigit);

    void DisplayVoltage(int value) const;
    void ResetDisplay() const { DisplayVoltage(0); }
};

class MuswellbrookGeneratorVoltagePuzzleManager : public Puzzle {
public:
    Ref<WireNode> REQUIRED(wireNodePrefab);
    Ref<VoltagePin> REQUIRED(pinPrefab);
    Ref<Object> FIELD(powerLight);
    std::vector<Ref<NodeBox>> REQUIRED(nodeGroups); // the first four count, each in its own way
    Ref<Object> REQUIRED(pinHolder);
    Ref<DisplayManager> REQUIRED(displayMgr);
    Ref<SoundClip> FIELD(cableSelect);
    Ref<SoundClip> FIELD(cableAttachOrRemove);
    int FIELD(nodeGroupNodeLimit, 5); // nodes a box
    int FIELD(pinVoltage, 5);
    int FIELD(pinCount, 20);
    int FIELD(solnVoltage, 240);
    float FIELD(nodeSize, 0.2f);
    float FIELD(nodeSpacing, 0.35f); // the distance from middle to middle

    MuswellbrookGeneratorVoltagePuzzleManager()
        : Puzzle({.id = "Muswellbrook-Generatorvoltagepuzzle", .afreshEachOpening = true}) {}

    void OnPinClick(Ref<VoltagePin> pin);
    void OnBoxClick(NodeBox& box);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void ConnectPinToNode(Ref<VoltagePin> pin, WireNode& node);
    void RemovePinFromNode(WireNode& node);
    void ReturnToPool(Ref<VoltagePin> pin);
    void ShowFirstPin() const;
    int CountIn(size_t box) const { return box < nodeGroups.size() ? nodeGroups[box]->Count() : 0; }
    int CalculateVoltage() const;
    void ShowVoltage();

    std::vector<Ref<VoltagePin>> mPool; // the first one is seen
    Ref<VoltagePin> mSelectedPin;
};

} // namespace Quarrow::Puzzles::MuswellbrookGeneratorVoltagePuzzle
