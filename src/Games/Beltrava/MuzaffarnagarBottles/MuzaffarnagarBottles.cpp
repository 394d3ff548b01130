/*
 * Pours water between small bottles and a large one until the large one holds the amount asked
 * for. A tap goes to the bottle, which has the handler move the water, and GameCheck then looks at
 * the result. The amounts live in the bottles' mWaterlevel; labels and columns are set from it in
 * SetWaterlevel. As the check reads the amount and not the column, a win doesn't wait for the
 * animation.
 */
#include "MuzaffarnagarBottles.h"

namespace Quarrow::Chapter8::Muzaffarnagar_Passage_Puzzle {

COMPONENT(BottleButton, OnInit, OnresetValues, OnSkipValues)
COMPONENT(MuzaffarnagarPuzzleHandler, SetWaterLevelInsmallbottle, GameCheck)

static constexpr float cSmallBottleWaterLevelOffset = 0.17f;

// ---- A bottle ----

void BottleButton::OnInit() { FillAtOnce(initialwaterlevel); }

void BottleButton::OnSkipValues() { FillAtOnce(bottleType == BottleType::Large ? Game()->waterlevelwinvalue : 0); }

// SetWaterlevel starts the column moving, and finishing that tween at once takes it to its end.
void BottleButton::FillAtOnce(float amount) {
    SetWaterlevel(amount);
    TweensOf(waterlevelpivot).Finish();
}

// The column follows a little later, so that one sees which bottles a pour has changed.
void BottleButton::SetWaterlevel(float amount) {
    mWaterlevel = amount;
    waterlvltxt->_Text = fmt::format("{:.7g}", amount);
    // Ten units make a scale of 1.05 in a large bottle with the default offset, but 1.7 in a small
    // one.
    float each = bottleType == BottleType::Large ? largebottlewaterleveloffset : cSmallBottleWaterLevelOffset;
    // An earlier move may still be running after a quick second tap, and two would pull the column
    // to different heights.
    TweensOf(waterlevelpivot).Kill();
    Play(ScaleYTo(waterlevelpivot, amount * each, 0.3f));
}

void BottleButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Flash();
    Puzzle::PlaySound(buttonTap);
    if (bottleType == BottleType::Large) {
        Game()->SetWaterLevelInsmallbottle();
        SetWaterlevel(0);
    } else {
        Puzzle::PlaySound(waterLevel);
        Game()->SetWaterLevelinLargeBottle(*this);
    }
    Game()->GameCheck();
}

void BottleButton::Flash() {
    // Used for both endings, so that a flash which is cut short doesn't leave the button half
    // faded.
    auto whiten = [this] { buttonrender->_Color = Color(); };
    Play(FadeTo(buttonrender, 0.5f, 0.1f, {.id = "Muffazanagar_puzzle", .complete = whiten, .kill = whiten}));
}

// ---- The board ----

bool MuzaffarnagarPuzzleHandler::SetUp() {
    if (waterlevelwinvalue < 0 || waterlevelwinvalue > largetbottle->maxwatertankamount)
        return WrongData("the large bottle can't hold the waterlevelwinvalue {}", waterlevelwinvalue);
    return true;
}

void MuzaffarnagarPuzzleHandler::LayOut() {
    for (const Ref<BottleButton>& bottle : smallbottles)
        bottle->OnInit();
    largetbottle->OnInit();
    lightsr->_Sprite = red;
}

void MuzaffarnagarPuzzleHandler::ShowSolved() {
    for (const Ref<BottleButton>& bottle : smallbottles)
        bottle->OnSkipValues();
    largetbottle->OnSkipValues();
}

// What stays behind is a whole number of units.
void MuzaffarnagarPuzzleHandler::SetWaterLevelinLargeBottle(BottleButton& from) {
    // Both amounts are read before either bottle changes. With 7 of 10 in the large bottle and 5
    // in the small one, all is 12: the large one gets 10 and 2 stay behind. With 3 and 5 it gets
    // 8, and the small one is empty.
    const float most = largetbottle->maxwatertankamount, all = largetbottle->Waterlevel() + from.Waterlevel();
    if (largetbottle->Waterlevel() >= most)
        return;
    largetbottle->SetWaterlevel(std::min(all, most));
    from.SetWaterlevel(std::nearbyint(std::max(all - most, 0.0f)));
}

// Only empty ones are refilled.
void MuzaffarnagarPuzzleHandler::SetWaterLevelInsmallbottle() {
    for (const Ref<BottleButton>& bottle : smallbottles)
        if (bottle->Waterlevel() == 0)
            bottle->SetWaterlevel(bottle->initialwaterlevel);
}

void MuzaffarnagarPuzzleHandler::GameCheck() {
    // The level is a float and the goal a whole number, hence the small tolerance.
    if (std::abs(largetbottle->Waterlevel() - waterlevelwinvalue) < 0.001f)
        Completed();
}

} // namespace Quarrow::Chapter8::Muzaffarnagar_Passage_Puzzle
