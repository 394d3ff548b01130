#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Games {

struct JewelRecord {
    struct Entity {
        bool FIELD(_IsLeftPart, false); // it belongs in the left loop
    };
    Entity FIELD(_entityInfo);
};

class Jewel : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(_spr);

    bool isLeftPart = false;
};

// The base of a puzzle with two loops of jewels. Two buttons turn a loop by one place, and a third one exchanges the two jewels
// that lie side by side. Solved when an exchange leaves the left loop with only the jewels that belong there.
class JewelLoops : public Puzzle {
public:
    std::vector<Ref<Object>> REQUIRED(_leftPartParent); // the jewels' holders, once round the loop. They are what moves
    std::vector<Ref<Object>> REQUIRED(_rightPartParent);
    Ref<Object> REQUIRED(_LeftAreaParent); // the parents of the holders
    Ref<Object> REQUIRED(_RightAreaParent);
    Ref<Object> REQUIRED(_LeftSwapTransform); // the place of the exchange in each loop
    Ref<Object> REQUIRED(_RightSwapTransform);
    Ref<Jewel> REQUIRED(_entityPrefab);
    std::vector<Ref<SpriteRenderer>> FIELD(_ButtonSprites); // left turn, right turn, exchange
    Ref<Object> FIELD(activePzlArea);
    Ref<Object> FIELD(solvedState); // takes its place after a skip
    Ref<SoundClip> FIELD(buttonPress);
    Ref<SoundClip> FIELD(iconsMovement);
    Ref<SoundClip> FIELD(iconsSwapping);
    float FIELD(tapDuration, 0.1f); // seconds in which a button shows that it is pressed

    void RotateParticularPart(int partIndex); // 0 is the left loop
    void SwapEntities();

protected:
    explicit JewelLoops(PuzzleRules rules);

private:
    struct Loop {
        Ref<Object> area, exchange;
        std::vector<Vec2> places = {};         // places in the area
        std::vector<Ref<Object>> holders = {}; // by place
        int exchangeAt = 0;
    };

    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { ShowSolvedPicture(activePzlArea, solvedState, true); }

    // The jewels that start in each loop, by place, and their pictures: the left loop's first.
    virtual const std::vector<JewelRecord>& LeftPartInfo() const = 0;
    virtual const std::vector<JewelRecord>& RightPartInfo() const = 0;
    virtual Ref<Sprite> JewelSprite(int number) const = 0;
    virtual Ref<Sprite> PressedSprite(int button) const = 0;

    Loop MakeLoop(const std::vector<Ref<Object>>& holders, Ref<Object> area, Ref<Object> exchange) const;
    void MakeJewels(const Loop& loop, const std::vector<JewelRecord>& records, int firstPicture);
    Routine ShowPressedStateOfButton(int id);
    Routine Turn(int partIndex);
    Routine Exchange();
    void CheckForPuzzleComplete();

    Loop mLeft, mRight;
};

} // namespace Games
