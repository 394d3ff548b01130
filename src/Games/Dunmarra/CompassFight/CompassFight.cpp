#include "CompassFight.h"

namespace quarrow::ch3::fighting_minigame {

COMPONENT(Symbol)
COMPONENT_AS(FightingMinigameLevelData, FightLayout)
COMPONENT(DozManager)
COMPONENT(HeadlessWomanManager)
COMPONENT(FightingMinigameManager, Retry, SetTargetTime, WrongTapped, WomanNotAttackonClickWrongSymbol)

using enum LevelType;
using enum FighterState;

// Still symbols are turned, so that they don't look just like the compass.
static void SetFlip(Ref<FightSymbol> symbol) {
    static const std::map<SymbolType, float> cAngles = {
        {FIVE, -150}, {THIRTEEN, -150}, {SIX, 70},      {TWELVE, 70},   {FIFTEEN, 70},    {SEVEN, -140},    {TEN, 90},
        {TWENTY, 90}, {ELEVEN, -90},    {FOUTEEN, -70}, {SIXTEEN, -70}, {SEVENTEEN, 180}, {EIGHTEEN, -130}, {NINTEEN, 140}};
    if (auto angle = cAngles.find(static_cast<SymbolType>(symbol->symbolType)); angle != cAngles.end())
        symbol->Owner()->SetLocalAngle(angle->second);
}

void DozManager::StateTrigger(PlayerState state) {
    Player::StateTrigger(state);
    if (state == IDLE)
        for (const Ref<Object>& power : powersPivot | std::views::take(2))
            SetShown(power, false);
}

void HeadlessWomanManager::StateTrigger(WomanState state) {
    Woman::StateTrigger(state);
    SetShown(fireParent, state == IDLE);
    SetShown(attack, state == ATTACK);
    if (state != HITTED)
        SetShown(damage, false);
    if (state != DIE)
        SetShown(die, false);
    if (state == IDLE || state == DIE)
        SetShown(powerpivot, false);
    if (state != IDLE)
        return SetShown(idle, false); // this stays: from now on she is her skeleton alone
    Bob(y, idlesmoothtime);
    for (const Ref<Skeleton>& flame : fire)
        if (flame)
            flame->Set(fireaniamtion, {.loop = true});
}

FightingMinigameManager::FightingMinigameManager()
    : Fight("DQ_CH3_SC1_PZ4_Fighting_MiniGame",
            {{100, {Normal, 1, 15}}, {75, {Normal, 2, 12}}, {50, {Medium, 0, 10, true}}, {25, {Difficult, 1, 10, true}}}) {}

bool FightingMinigameManager::SetUp() {
    if (compassSymbolsprites.size() < symbolsprites.size())
        return WrongData("compassSymbolsprites needs a picture for each of symbolsprites");
    return Fight::SetUp();
}

// ---- Setting up a round ----

Routine FightingMinigameManager::SetUpRound() {
    mWrongTaps = 0;
    SetShown(symboldisappear, false);
    return mRound.levelType == Normal ? SetLevels() : mRound.levelType == Medium ? SetLevel3() : SetLevels2();
}

Routine FightingMinigameManager::SetLevels() {
    Deal(DrawTypes());
    std::ranges::for_each(mSymbols, SetFlip);
    co_return SymbolinCompass();
}

Routine FightingMinigameManager::SetLevel3() {
    Deal(DrawTypes());
    SymbolinCompass();
    co_return OnLevele3StartMoving();
}

Routine FightingMinigameManager::SetLevels2() {
    Deal(SetSameSymbols(DrawTypes()));
    for (const Ref<FightSymbol>& symbol : mSymbols)
        if (CheckClickedSymbolinCompass(symbol))
            ScaleSameSymbolOndifficultLevel(symbol);
    co_await Seconds(1.5);
    co_await FireWithMaskPower(0.5f, 1, 1.1f);
    co_await Seconds(0.1);
    OnLevele3StartMoving();
}

// Two places that don't follow each other get the same type, and the compass asks for it.
std::vector<int> FightingMinigameManager::SetSameSymbols(std::vector<int> types) {
    int count = std::ssize(types);
    auto gap = [count](int pair) { return pair % count - pair / count; };
    int pair =
        Draw("pair of places", count * count, [&](int pair) { return gap(pair) > 1; }, [&](int pair) { return gap(pair) > 0; });
    mCurrentSymbol = types[pair % count] = types[pair / count];
    compassSymbol->_Sprite = compassSymbolsprites[mCurrentSymbol];
    return types;
}

void FightingMinigameManager::ScaleSameSymbolOndifficultLevel(Ref<FightSymbol> symbol) {
    Play(Sequence()
             .Interval(0.5f)
             .Append(ScaleTo(symbol->Owner(), symbol->startscale * 1.5f, 0.5f))
             .Append(ScaleTo(symbol->Owner(), symbol->startscale, 0.5f)));
}

// When none is left to ask for, the round is won.
void FightingMinigameManager::SymbolinCompass(int otherThan) {
    std::vector<int> left;
    for (const Ref<FightSymbol>& symbol : mSymbols)
        if (!symbol->isclicked && symbol->symbolType != otherThan)
            left.push_back(symbol->symbolType);
    if (left.empty())
        return Decide(true);
    mCurrentSymbol = Random::Pick(left);
    compassSymbol->_Sprite = compassSymbolsprites[mCurrentSymbol];
}

// ---- Taps ----

Routine FightingMinigameManager::Answer(Ref<FightSymbol> symbol) {
    if (mRound.levelType == Difficult) {
        co_await OnClickOnDifficultLevel(symbol);
    } else if (CheckClickedSymbolinCompass(symbol)) {
        NextSymbol(symbol);
    } else {
        WrongSymbol(symbol);
        OnClickWrongSymbol();
        co_await CountWrongTap();
    }
}

void FightingMinigameManager::NextSymbol(Ref<FightSymbol> symbol) {
    mWrongTaps = 0;
    PlaySound(symbolfadein);
    OnSymbolmatched(symbol);
    TweensOf(symbol->Owner()).Kill();
    symbol->Area()->SetEnabled(false); // as it fades, it doesn't catch the taps on symbols that pass it
    Play(FadeTo(symbol->spriteRenderer, 0, 0.8f, {.delay = 0.2f}));
    SymbolinCompass();
}

void FightingMinigameManager::WrongSymbol(Ref<FightSymbol> symbol) {
    Ref<SpriteRenderer> picture = symbol->spriteRenderer;
    PlaySound(wrongsymboltap);
    TweensOf(picture).Kill();
    symbol->Dress(redColorsprites);
    picture->_Color = red_glow_color;
    auto recover = [this, symbol] { symbol->Dress(symbolsprites); };
    Play(ColorTo(picture, {}, 0.5f, {.delay = 0.5f, .complete = recover}));
}

void FightingMinigameManager::WrongTapped() {
    if (TakesTaps())
        mAnswer = Schedule(CountWrongTap());
}

void FightingMinigameManager::WomanNotAttackonClickWrongSymbol(Ref<Symbol> symbol) {
    if (TakesTaps() && std::ranges::count(mSymbols, Ref<FightSymbol>(symbol)))
        mAnswer = Schedule(UncoverForAMoment(symbol));
}

Routine FightingMinigameManager::UncoverForAMoment(Ref<FightSymbol> symbol) {
    Lock busy = Busy();
    WrongSymbol(symbol);
    Moves().Pause();
    symbol->Raise(true);
    symbol->spriteRenderer->_MaskInteraction = MaskInteraction::None;
    co_await Play(FadeTo(symbol->mask, 0, 0.5f));
    symbol->Raise(false);
    symbol->spriteRenderer->_MaskInteraction = MaskInteraction::Outside;
    co_await Play(FadeTo(symbol->mask, 1, 0.5f));
    Moves().Resume();
    co_await CountWrongTap();
}

Routine FightingMinigameManager::CountWrongTap() {
    if (++mWrongTaps != maxwrongtappedcount)
        co_return;
    mWrongTaps = 0;
    co_await RecalculateTimeTwo();
}

// The bar loses a tenth, and what is left of it runs out sooner.
Routine FightingMinigameManager::RecalculateTimeTwo() {
    static constexpr float cTimePenalty = 0.1f, cPulseScale = 0.0278f;
    Lock busy = Busy();
    mTimer.Kill();
    float starttime = timerimg->_FillAmount / maxfillvalue * mRound.targettime;
    float fill = timerimg->_FillAmount - cTimePenalty;
    bool isUp = fill <= 0.01f;
    Play(ScaleTo(timerbg, cPulseScale, 0.25f, {.loops = 2, .loop = Loop::BackAndForth}));
    timerimg->_Color = {1, 0, 0};
    co_await Play(FillTo(timerimg, isUp ? 0 : fill, 0.5f));
    timerimg->_Color = {};
    if (isUp)
        co_return StopOnTimerFinish();
    float offset = fill >= 0.3f ? -2 : -1.5f;
    TimerCount(std::clamp(starttime + offset, 1.f, mRound.targettime));
}

// All stands still, the timer too, while the fire over the symbol dies.
Routine FightingMinigameManager::OnClickOnDifficultLevel(Ref<FightSymbol> symbol) {
    Lock busy = Busy();
    bool isRight = CheckClickedSymbolinCompass(symbol);
    bool goesOn = isRight && std::ranges::none_of(mSymbols, &FightSymbol::isclicked);
    if (goesOn)
        mTimer.Pause();
    else
        StopTimer();
    Moves().Pause();
    if (isRight) {
        PlaySound(symbolhighlight);
        OnSymbolmatched(symbol);
    } else {
        WrongSymbol(symbol);
    }
    symbol->Raise(true);
    symbol->spriteRenderer->_MaskInteraction = MaskInteraction::None;
    co_await Play(FadeTo(symbol->mask, 0, isRight ? 0.8f : 0.5f));
    symbol->Raise(false);
    if (goesOn) {
        mTimer.Resume();
        Moves().Resume();
    } else {
        StopSymbol();
        Decide(isRight);
    }
}

void FightingMinigameManager::OnSymbolmatched(Ref<FightSymbol> symbol) {
    symbol->isclicked = true;
    TweensOf(symbol->spriteRenderer).Kill();
    symbol->spriteRenderer->_Sprite = symbolsprites[symbol->symbolType];
    symbol->spriteRenderer->_Color = green_glow_color;
    SymbolDisappearParticles(symbol->Owner());
}

void FightingMinigameManager::SymbolDisappearParticles(Ref<Object> at) {
    SetShown(symboldisappear, false);
    symboldisappear->Owner()->SetBoardPosition(at->BoardPosition());
    SetShown(symboldisappear, true);
    symboldisappear->Play();
}

} // namespace quarrow::ch3::fighting_minigame
