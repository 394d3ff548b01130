/*
 * Runs a timed search for the parts of a shown combination on one mirror wall after another.
 * LayOut deals all walls and starts the countdown, and StartTimer opens a level to taps. Once
 * cParts symbols are pressed, DoCheckForReset stops the clock and leads to the next level, to the
 * doctor's strike or to the end; if time runs out first, the fail message and reset button appear.
 * Nearly every step reads mCurrentLevel, so it has to be changed before the stage, the combination
 * or the timer is set for a new level.
 */
#include "HallwayMirrors.h"

#include "Games/Mechanics/Countdown.h"

namespace Quarrow::DQ::Puzzles::CH3_SC1_PZ5_Hallway_Mirror_Minigame {

DATA_ASSET(HallwayMirrorMinigameAsset)
COMPONENT(SymbolTapScript)
COMPONENT(ComboSymbolsScript)
COMPONENT(HallwayMirrorMinigameManager, ResetButtonPressed, ResetLevel)

static constexpr Color cDarkness = {0, 0, 0, 0.7f};

// The parts of a combination among decoys, none of them twice.
static std::vector<int> DrawWall(int combo) {
    // Symbols are numbered by combination: with cParts at 3, say, 6, 7 and 8 would be the parts of
    // combination 2. The partition moves the wanted parts to the front, so the cut to cPlaces
    // keeps them and fills up with random decoys. The second shuffle then hides where they are.
    std::vector<int> symbols = ShuffledNumbers(cCombos * cParts);
    std::ranges::stable_partition(symbols, [combo](int symbol) { return symbol / cParts == combo; });
    symbols.resize(cPlaces);
    Random::Shuffle(symbols);
    return symbols;
}

void SymbolTapScript::Init(int symbol, int level, int place) {
    const HallwayMirrorMinigameAsset& data = *Game()->mMinigameData;
    _SymbolIndex = symbol;
    _IsPressed = false;
    // Each level is drawn 10 below the one before, 41 and then 31, so nearer walls cover farther
    // ones.
    _SpriteRenderer->_Order = 41 - 10 * level;
    MakeNormal();
    Owner()->SetLocalPosition(data._SymbolsLocalPositions[place].values[level]);
    Owner()->SetScale(data._SymbolsLocalScale[level]);
    // Symbols can't be tapped until EnableCollider is called for their wall.
    DisableCollider();
}

void SymbolTapScript::EnableCollider() {
    // Dividing by the wall's scale cancels it out: on a wall scaled to 0.5 the size becomes 4 by
    // 3.8, which the wall shrinks to 2 by 1.9. The scale is read once, so the wall must have
    // reached its place in the hallway before this is called.
    Vec2 wall = Owner()->Parent()->Scale();
    mBoxCollider2D->SetSize({Ratio(2, wall.x), Ratio(1.9f, wall.y)});
    mBoxCollider2D->SetEnabled(true);
}

void SymbolTapScript::MakeNormal() { _SpriteRenderer->_Sprite = Game()->mMinigameData->_ComponentSymbolsNormal[_SymbolIndex]; }
void SymbolTapScript::MakeWhite() { _SpriteRenderer->_Sprite = Game()->mMinigameData->_ComponentSymbolsWhite[_SymbolIndex]; }
void SymbolTapScript::MakeGreen() { _SpriteRenderer->_Sprite = Game()->mMinigameData->_ComponentSymbolsGreen[_SymbolIndex]; }
void SymbolTapScript::MakeRed() { _SpriteRenderer->_Sprite = Game()->mMinigameData->_ComponentSymbolsRed[_SymbolIndex]; }

void SymbolTapScript::OnPointerClick(PointerEvent&) { Game()->OnPointerClickManager(this); }

void ComboSymbolsScript::Init(int combo) {
    mSpriteRenderer->_Sprite = Game()->mMinigameData->_ComboSymbols[combo];
    Owner()->SetLocalPosition(Game()->mMinigameData->_ComboLocalPositionsInHand[combo]);
    Owner()->SetActive(true);
}

// ---- What the host calls ----

HallwayMirrorMinigameManager::HallwayMirrorMinigameManager()
    : Puzzle({.id = "DQ_CH3_SC1_PZ5_Hallway_Mirror_MiniGame",
              .completion = cButtonsBackLast,
              .hides = Buttons::Both,
              .pausesUnder = cAnyCover}) {}

bool HallwayMirrorMinigameManager::SetUp() {
    // The three lists are indexed by level throughout, so the shortest of them decides.
    if (std::min({mWallsLevels.size(), mSmokeScreens.size(), mBlackTransparency.size()}) < cLevels)
        return WrongData("mWallsLevels, mSmokeScreens and mBlackTransparency need {} entries each", cLevels);
    mPlagueDoctorAnim = mPlagueDoctorSprite->Get<Skeleton>();
    if (!mPlagueDoctorAnim)
        return WrongData("mPlagueDoctorSprite needs a Skeleton");
    mDoctorOrder = mPlagueDoctorSprite->Get<SortingGroup>();
    if (!mDoctorOrder)
        mDoctorOrder = mPlagueDoctorSprite->Add<SortingGroup>();
    // The symbols are made once; later deals only give them new pictures and places through Init.
    for (int level = 0; level < cLevels; level++)
        for (int place = 0; place < cPlaces; place++)
            mSymbols[level].push_back(Spawn(mComponentSymbolTemplate, mWallsLevels[level]));
    return true;
}

void HallwayMirrorMinigameManager::LayOut() {
    // Sets mCurrentLevel back to 0, which ClearStage needs to place the hallway.
    InitLevel();
    ClearStage();
    // Comes after ClearStage, which hides all the smoke screens.
    SetShown(mSmokeScreens[0], true);
    mComboSymbolScript->Owner()->SetActive(false);
    ShowDoctor();
    Schedule(Countdown());
}

void HallwayMirrorMinigameManager::ShowSolved() {
    ClearStage();
    mComboSymbolScript->Init(_CurrentComboIndex());
    for (const Ref<SymbolTapScript>& symbol : mSymbols[mCurrentLevel]) {
        if (symbol->Combo() == _CurrentComboIndex())
            symbol->MakeGreen();
        else
            symbol->MakeNormal();
    }
}

// ---- What the player does ----

void HallwayMirrorMinigameManager::OnPointerClickManager(Ref<SymbolTapScript> symbol) {
    if (!TakesInput() || !_IsTimerGoingOn())
        return;
    PlaySound(mIconsTapSound);
    symbol->_IsPressed = true;
    // A pressed symbol takes no second tap, so a choice can't be taken back one by one; only
    // ResetLevel clears it.
    symbol->DisableCollider();
    symbol->MakeWhite();
    if (std::ranges::count_if(mSymbols[mCurrentLevel], &SymbolTapScript::_IsPressed) == cParts)
        DoCheckForReset();
}

void HallwayMirrorMinigameManager::ResetButtonPressed() {
    // Does not ask for a running timer, unlike ResetLevel, because the button is shown when time
    // has run out.
    if (TakesInput())
        Restart();
}

void HallwayMirrorMinigameManager::ResetLevel() {
    if (!TakesInput() || !_IsTimerGoingOn())
        return;
    const std::vector<Ref<SymbolTapScript>>& wall = mSymbols[mCurrentLevel];
    // Deals the same symbols to other places while the timer runs on. They are gathered first,
    // since Init overwrites _SymbolIndex. Init also clears the presses and turns the colliders
    // off, hence the last step.
    std::vector<int> symbols;
    for (int place : ShuffledNumbers(cPlaces))
        symbols.push_back(wall[place]->_SymbolIndex);
    Deal(mCurrentLevel, symbols);
    std::ranges::for_each(wall, &SymbolTapScript::EnableCollider);
}

// ---- The steps of the game ----

void HallwayMirrorMinigameManager::InitLevel() {
    mCurrentLevel = 0;
    // A shuffled list holds no number twice, so each level asks for a different combination. All
    // walls are dealt now, because ClearStage shows those of later levels too.
    mCombos = ShuffledNumbers(cCombos);
    for (int level = 0; level < cLevels; level++)
        Deal(level, DrawWall(mCombos[level]));
}

void HallwayMirrorMinigameManager::Deal(int level, const std::vector<int>& symbols) {
    for (int place = 0; place < cPlaces; place++)
        mSymbols[level][place]->Init(symbols[place], level, place);
}

Routine HallwayMirrorMinigameManager::Countdown() {
    // Held until the routine ends, so it covers the countdown and the start of the timer.
    Lock busy = Busy();
    co_await Seconds(0.1);
    co_await ShowCountdown(mCountdownTextField, {.with = {mBlackOverlayCollider, mCountdownTextField->Owner()}});
    StartTimer();
}

// The bar's picture has margins: it is full at 0.875 and empty at 0.363.
void HallwayMirrorMinigameManager::StartTimer() {
    // Hides the doctor and stops the old timer, so it must precede the steps that show him and
    // start a new one.
    ClearStage();
    ShowDoctor();
    mComboSymbolScript->Init(_CurrentComboIndex());
    std::ranges::for_each(mSymbols[mCurrentLevel], &SymbolTapScript::EnableCollider);
    mTimerImage->Owner()->Parent()->SetActive(true);
    mTimerImage->_FillAmount = 0.875f;
    auto fail = [this] {
        StopTimer();
        mPlagueDoctorSprite->SetScale(1);
        LevelFailMessageShow(true);
    };
    // Each level has 4 seconds less than the one before: 30, then 26, then 22.
    mTimer = Play(FillTo(mTimerImage, 0.363f, 30 - 4 * mCurrentLevel, {.ease = Ease::Linear, .complete = fail}));
}

void HallwayMirrorMinigameManager::StopTimer() {
    // The tween's end would fail the level, so it must not run on after the choice is made.
    mTimer.Kill();
    mTimerImage->Owner()->Parent()->SetActive(false);
    std::ranges::for_each(mSymbols[mCurrentLevel], &SymbolTapScript::DisableCollider);
}

void HallwayMirrorMinigameManager::DoCheckForReset() {
    // The view looks at _IsPressed anew each time it is walked, so the flags must stay set until
    // the colours are given.
    auto chosen = mSymbols[mCurrentLevel] | std::views::filter(&SymbolTapScript::_IsPressed);
    bool isRight = std::ranges::count(chosen, _CurrentComboIndex(), &SymbolTapScript::Combo) == cParts;
    for (const Ref<SymbolTapScript>& symbol : chosen) {
        if (isRight)
            symbol->MakeGreen();
        else
            symbol->MakeRed();
    }
    StopTimer();
    // After a right choice the doctor is hidden here, and InitNextLevel shows his disappearance in
    // his place. After a wrong one he stays for Strike.
    mPlagueDoctorSprite->SetActive(!isRight);
    if (!isRight)
        Schedule(Strike());
    else if (mCurrentLevel + 1 < cLevels)
        Schedule(InitNextLevel());
    else
        Completed();
}

Routine HallwayMirrorMinigameManager::InitNextLevel() {
    Lock busy = Busy();
    PlaySound(mLevelSolvedSound);
    PlaySound(crowdisappearingsound);
    mPlagueDoctorDisappearingEffect->SetActive(true);
    co_await Seconds(1.5);
    // The index is raised once, when the loop begins: the loop still walks the wall just solved,
    // while mCurrentLevel already means the next level in what follows.
    for (const Ref<SymbolTapScript>& symbol : mSymbols[mCurrentLevel++])
        symbol->MakeNormal();
    mComboSymbolScript->Init(_CurrentComboIndex());
    co_await DoWallsTransition();
    StartTimer();
}

Routine HallwayMirrorMinigameManager::DoWallsTransition() {
    mPlagueDoctorDisappearingEffect->SetActive(false);
    mPlagueDoctorAppearingEffect->SetActive(true);
    PlaySound(crowappearingsound);
    // The layer of the old level fades from full to 0 and that of the new one from 0 to full; for
    // the darkness, full is 0.7. It needs mCurrentLevel to be raised already, since it reaches
    // back to the level before.
    auto crossFade = [this](const std::vector<Ref<SpriteRenderer>>& layers, Color full) {
        for (int level : {mCurrentLevel - 1, mCurrentLevel}) {
            SetShown(layers[level], true);
            layers[level]->_Color = level == mCurrentLevel ? full.WithAlpha(0) : full;
            Play(FadeTo(layers[level], level == mCurrentLevel ? full.a : 0, 0.9f));
        }
    };
    crossFade(mSmokeScreens, {});
    crossFade(mBlackTransparency, cDarkness);
    PlaceHallway(1);
    // Lasts as long as the hallway's move, and outlasts the fades of 0.9 seconds.
    co_await Seconds(1);
}

Routine HallwayMirrorMinigameManager::Strike() {
    Lock busy = Busy();
    PlaySound(mWrongSymbolsTappedSound);
    sounds.Play(mPlagueDoctorHittingSound);
    // ShowDoctor left him at speed 0, in the first pose of his entry. At 3 he comes in quickly,
    // and the attack waits until he has arrived.
    mPlagueDoctorAnim->_Speed = 3;
    co_await Until([this] { return !mPlagueDoctorAnim->IsOnItsWay(); });
    mPlagueDoctorAnim->_Speed = 1;
    mPlagueDoctorAnim->Set(mATTACK);
    // In front of everything that is ordered here: symbols reach 41 at most, and the waiting
    // doctor 43.
    mDoctorOrder->_Order = 46;
    Ref<SpriteRenderer> slash = mPlagueDoctorHittingSlashEffect;
    SetShown(slash, true);
    slash->_FillAmount = 0.37f;
    // The slash is complete after 0.325 seconds and stays until the wait of 1.033 is over.
    Play(FillTo(slash, 0.885f, 0.25f, {.ease = Ease::Linear, .delay = 0.075f}));
    co_await Seconds(1.033);
    SetShown(slash, false);
    mRedOverlay->SetActive(true);
    co_await Seconds(1);
    Restart();
}

// ---- The stage ----

void HallwayMirrorMinigameManager::PlaceHallway(float seconds) {
    const HallwayMirrorMinigameAsset& data = *mMinigameData;
    // Each wall has a position and a scale for every level from which it is seen. ClearStage
    // passes 0 seconds to set them at once, and the transition passes 1 to glide there.
    for (int wall = 0; wall < cLevels; wall++) {
        Play(LocalMoveTo(mWallsLevels[wall], data._WallsPosition[wall].values[mCurrentLevel], seconds));
        Play(ScaleTo(mWallsLevels[wall], data._WallsScale[wall].values[mCurrentLevel], seconds));
    }
    if (mCurrentLevel == 0)
        return; // background and door are still as they were laid out
    Play(ScaleTo(mBG, data._BGScale[mCurrentLevel], seconds));
    Play(LocalMoveTo(mRedDoor, data._RedDoorPosition[mCurrentLevel], seconds));
    Play(ScaleTo(mRedDoor, data._RedDoorScale[mCurrentLevel], seconds));
}

// He waits in the first pose of his entry.
void HallwayMirrorMinigameManager::ShowDoctor() {
    mPlagueDoctorSprite->SetActive(true);
    // Two above the symbols of the present wall: 43 over 41 on the first level, 33 over 31 on the
    // second.
    mDoctorOrder->_Order = 43 - 10 * mCurrentLevel;
    mPlagueDoctorAnim->_Speed = 0;
    mPlagueDoctorAnim->Set(mENTRY);
}

void HallwayMirrorMinigameManager::LevelFailMessageShow(bool shown) {
    ShowAll({mBlackTransparencyForLevelFailMessage, mLevelFailText, mResetButton}, shown);
}

// Leaves nothing but the hallway, as it is seen from the present level.
void HallwayMirrorMinigameManager::ClearStage() {
    StopTimer();
    LevelFailMessageShow(false);
    ShowAll({mPlagueDoctorSprite, mPlagueDoctorAppearingEffect, mPlagueDoctorDisappearingEffect,
             mPlagueDoctorHittingSlashEffect->Owner(), mRedOverlay, mBlackOverlayCollider, mCountdownTextField->Owner()},
            false);
    PlaceHallway(0);
    for (int level = 0; level < cLevels; level++) {
        // Walls already passed are hidden, and those ahead stay in view: on the second level, wall
        // 0 is gone and wall 1 and later ones are shown.
        mWallsLevels[level]->SetActive(level >= mCurrentLevel);
        SetShown(mSmokeScreens[level], false);
        SetShown(mBlackTransparency[level], level == mCurrentLevel);
    }
    if (mCurrentLevel > 0)
        mBlackTransparency[mCurrentLevel]->_Color = cDarkness; // its fading may have been cut off
}

} // namespace Quarrow::DQ::Puzzles::CH3_SC1_PZ5_Hallway_Mirror_Minigame
