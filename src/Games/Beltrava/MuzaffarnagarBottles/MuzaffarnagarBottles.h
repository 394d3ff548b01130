#pragma once
// Small bottles of water above a large one. A tap on a small bottle pours it into the large one, and what doesn't fit stays
// behind. A tap on the large bottle empties it, and refills the small ones that are empty. Solved when the large bottle holds
// the amount that is asked for.
// "Muzaffarnagar-PassageLockPuzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::Chapter8::Muzaffarnagar_Passage_Puzzle {

enum class BottleType { Small, Large };

class MuzaffarnagarPuzzleHandler;

class BottleButton : public Piece<MuzaffarnagarPuzzleHandler>, public PointerDownHandler {
public:
    BottleType FIELD(bottleType);
    Ref<SpriteRenderer> REQUIRED(buttonrender);
    float FIELD(initialwaterlevel, 0);
    int FIELD(maxwatertankamount, 0); // what the large bottle can hold
    Ref<SoundClip> FIELD(buttonTap);
    Ref<SoundClip> FIELD(waterLevel);
    float FIELD(largebottlewaterleveloffset, 0.105f); // the column's height for each unit of water
    Ref<Object> REQUIRED(waterlevelpivot);            // the column, which is scaled to its height
    Ref<Label> REQUIRED(waterlvltxt);

    void OnInit();
    void OnresetValues() { OnInit(); }
    void OnSkipValues();
    void SetWaterlevel(float amount);
    float Waterlevel() const { return mWaterlevel; }

private:
    void OnPointerDown(PointerEvent&) override;
    void FillAtOnce(float amount);
    void Flash();

    float mWaterlevel = 0;
    SHOWN(mWaterlevel);
};

class MuzaffarnagarPuzzleHandler : public Puzzle {
public:
    std::vector<Ref<BottleButton>> REQUIRED(smallbottles);
    Ref<BottleButton> REQUIRED(largetbottle);
    Ref<SpriteRenderer> REQUIRED(lightsr);
    Ref<Sprite> FIELD(green);
    Ref<Sprite> FIELD(red);
    int FIELD(waterlevelwinvalue);

    MuzaffarnagarPuzzleHandler() : Puzzle({.id = "Muzaffarnagar-PassageLockPuzzle"}) {}

    void SetWaterLevelinLargeBottle(BottleButton& from);
    void SetWaterLevelInsmallbottle();
    void GameCheck();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override { lightsr->_Sprite = green; }
};

} // namespace Quarrow::Chapter8::Muzaffarnagar_Passage_Puzzle
