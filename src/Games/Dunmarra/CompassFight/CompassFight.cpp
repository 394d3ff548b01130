/*
 * Plays the rounds of a fight in which a compass names a symbol and the player has to tap it.
 * ShowSymbols deals the symbols, and PlayRound then runs FindPair for a Difficult round or FindAll
 * for the others; both leave their result in mIsWon. mCurrentSymbol ties the compass to the taps,
 * since IsWanted compares with it, so it and the compass picture have to change together.
 * mWrongTaps counts the misses in a row and starts again with a new round, a right tap or a
 * penalty.
 */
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
    // Types without an entry keep the angle they have.
    if (auto angle = cAngles.find(static_cast<SymbolType>(symbol->symbolType)); angle != cAngles.end())
        symbol->Owner()->SetLocalAngle(angle->second);
}

void DozManager::ShowState(FighterState state) {
    Player::ShowState(state);
    if (state == IDLE)
        for (const Ref<Object>& power : powersPivot | std::views::take(2))
            SetShown(power, false);
}

void HeadlessWomanManager::ShowState(FighterState state) {
    Woman::ShowState(state);
    SetShown(fireParent, state == IDLE);
    SetShown(attack, state == ATTACK);
    // The damage and die objects are just hidden here when their state is over; this method
    // doesn't show them.
    if (state != HITTED)
        SetShown(damage, false);
    if (state != DIE)
        SetShown(die, false);
    if (state == IDLE || state == DIE)
        SetShown(powerpivot, false);
    if (state != IDLE)
        return SetShown(idle, false); // this stays: from now on she is her skeleton alone
    // Only IDLE gets this far.
    Bob(y, idlesmoothtime);
    for (const Ref<Skeleton>& flame : fire)
        if (flame)
            flame->Set(fireaniamtion, {.loop = true});
}

FightingMinigameManager::FightingMinigameManager()
    : Fight("DQ_CH3_SC1_PZ4_Fighting_MiniGame",
            {{100, {Normal, 1, 15}}, {75, {Normal, 2, 12}}, {50, {Medium, 0, 10, true}}, {25, {Difficult, 1, 10, true}}}) {}

bool FightingMinigameManager::SetUp() {
    // A type is an index into both lists, so a symbol without a compass picture would make
    // AskForAnother read past the end.
    if (compassSymbolsprites.size() < symbolsprites.size())
        return WrongData("compassSymbolsprites needs a picture for each of symbolsprites");
    return Fight::SetUp();
}

// ---- A round ----

Routine FightingMinigameManager::ShowSymbols() {
    mWrongTaps = 0;
    // No symbol has type -1, so the first AskForAnother can choose among all of them.
    mCurrentSymbol = -1;
    SetShown(symboldisappear, false);
    if (mRound.levelType == Difficult) {
        // The pair is made before the deal, and mCurrentSymbol then tells which symbols have to
        // pulse.
        Deal(SetSameSymbols(DrawTypes()));
        for (const Ref<FightSymbol>& symbol : mSymbols)
            if (IsWanted(symbol))
                Pulse(symbol);
        // As long as a pulse: a pause, the growth and the return take half a second each. The fire
        // comes after it, or it would hide the hint.
        co_await Seconds(1.5);
        co_await CoverWithFire(0.5f, 1, 1.1f);
        co_await Seconds(0.1);
    } else {
        Deal(DrawTypes());
        if (mRound.levelType == Normal)
            std::ranges::for_each(mSymbols, SetFlip);
        AskForAnother();
    }
}

Routine FightingMinigameManager::PlayRound() { return mRound.levelType == Difficult ? FindPair() : FindAll(); }

// The compass asks for one symbol after another.
Routine FightingMinigameManager::FindAll() {
    while (!std::ranges::all_of(mSymbols, &FightSymbol::isclicked)) {
        co_await NextTap();
        if (IsWanted(mTapped)) {
            RightSymbol(mTapped, symbolfadein);
            FadeAway(mTapped);
            AskForAnother();
        } else {
            WrongSymbol(mTapped);
            // A miss also changes the question, unless the type asked for is the last one left.
            AskForAnother();
            co_await CountWrongTap();
        }
    }
    mIsWon = true;
}

// All stands still, the timer too, while the fire over a symbol dies.
Routine FightingMinigameManager::FindPair() {
    bool isRight = true;
    for (int found = 0; isRight && found < 2; found++) {
        co_await NextTap();
        Lock busy = Busy();
        isRight = IsWanted(mTapped);
        // After a first right tap the timer is merely paused and goes on below. A second one or a
        // miss decides the round, so the timer is stopped.
        if (isRight && found == 0)
            TweensOf(timerimg).Pause();
        else
            StopTimer();
        if (isRight)
            RightSymbol(mTapped, symbolhighlight);
        else
            WrongSymbol(mTapped);
        co_await Uncover(mTapped, isRight ? 0.8f : 0.5f);
        TweensOf(timerimg).Resume();
        // Uncover pauses the moves and leaves it to its caller to resume them.
        Moves().Resume();
    }
    HideSymbols();
    mIsWon = isRight;
}

// ---- The parts of a round ----

// Two places that don't follow each other get the same type, and the compass asks for it.
std::vector<int> FightingMinigameManager::SetSameSymbols(std::vector<int> types) {
    int count = std::ssize(types);
    // One number holds two places, the remainder and the quotient. With 6 places, 10 means places
    // 4 and 1, a gap of 3. A gap above 0 rules out a place paired with itself and the same pair
    // the other way round; the looser second condition admits neighbours.
    auto gap = [count](int pair) { return pair % count - pair / count; };
    int pair =
        Draw("pair of places", count * count, [&](int pair) { return gap(pair) > 1; }, [&](int pair) { return gap(pair) > 0; });
    // Assigned from right to left: the earlier place keeps its type, the later one takes it over,
    // and the compass gets it too.
    mCurrentSymbol = types[pair % count] = types[pair / count];
    compassSymbol->_Sprite = compassSymbolsprites[mCurrentSymbol];
    return types;
}

void FightingMinigameManager::Pulse(Ref<FightSymbol> symbol) {
    Play(Sequence()
             .Interval(0.5f)
             .Append(ScaleTo(symbol->Owner(), symbol->startscale * 1.5f, 0.5f))
             .Append(ScaleTo(symbol->Owner(), symbol->startscale, 0.5f)));
}

void FightingMinigameManager::AskForAnother() {
    std::vector<int> others;
    for (const Ref<FightSymbol>& symbol : mSymbols)
        if (!symbol->isclicked && !IsWanted(symbol))
            others.push_back(symbol->symbolType);
    // Nothing else is left to ask for, so the compass keeps its symbol, which may still have to be
    // found.
    if (others.empty())
        return;
    mCurrentSymbol = Random::Pick(others);
    compassSymbol->_Sprite = compassSymbolsprites[mCurrentSymbol];
}

void FightingMinigameManager::RightSymbol(Ref<FightSymbol> symbol, Ref<SoundClip> sound) {
    PlaySound(sound);
    mWrongTaps = 0;
    symbol->isclicked = true;
    // A wrong tap shortly before may still be fading this picture from red. Its tween would tint
    // over the glow, and since its recover step is cut off, the normal picture is put back here.
    TweensOf(symbol->spriteRenderer).Kill();
    symbol->Dress(symbolsprites);
    symbol->spriteRenderer->_Color = green_glow_color;
    SetShown(symboldisappear, false);
    symboldisappear->Owner()->SetBoardPosition(symbol->Owner()->BoardPosition());
    SetShown(symboldisappear, true);
    symboldisappear->Play();
}

void FightingMinigameManager::FadeAway(Ref<FightSymbol> symbol) {
    TweensOf(symbol->Owner()).Kill();
    symbol->Area()->SetEnabled(false); // as it fades, it doesn't catch the taps on symbols that pass it
    // Must come after RightSymbol, which kills the tweens of this picture. The delay lets the glow
    // be seen first.
    Play(FadeTo(symbol->spriteRenderer, 0, 0.8f, {.delay = 0.2f}));
}

void FightingMinigameManager::WrongSymbol(Ref<FightSymbol> symbol) {
    Ref<SpriteRenderer> picture = symbol->spriteRenderer;
    PlaySound(wrongsymboltap);
    // On a second miss within a second, the first tween would otherwise take the red picture away
    // too early.
    TweensOf(picture).Kill();
    symbol->Dress(redColorsprites);
    picture->_Color = red_glow_color;
    auto recover = [this, symbol] { symbol->Dress(symbolsprites); };
    Play(ColorTo(picture, {}, 0.5f, {.delay = 0.5f, .complete = recover}));
}

// Several wrong taps in a row cost time: the bar loses a tenth, and what is left of it runs out sooner.
Routine FightingMinigameManager::CountWrongTap() {
    static constexpr float cTimePenalty = 0.1f, cPulseScale = 0.0278f;
    if (++mWrongTaps != maxwrongtappedcount)
        co_return;
    Lock busy = Busy();
    mWrongTaps = 0;
    // The running timer would fight with the FillTo below; StartTimer sets it going again.
    TweensOf(timerimg).Kill();
    // The seconds that the bar stands for. With a maxfillvalue of 1 and 15 seconds, a bar at 0.6
    // means 9. It drops to 0.5 and gets 9 - 2 = 7 seconds, where half a bar would normally have
    // 7.5.
    float starttime = timerimg->_FillAmount / maxfillvalue * mRound.targettime;
    float fill = timerimg->_FillAmount - cTimePenalty;
    bool isUp = fill <= 0.01f;
    Play(ScaleTo(timerbg, cPulseScale, 0.25f, {.loops = 2, .loop = Loop::BackAndForth}));
    timerimg->_Color = {1, 0, 0};
    co_await Play(FillTo(timerimg, isUp ? 0 : fill, 0.5f));
    timerimg->_Color = {};
    float offset = fill >= 0.3f ? -2 : -1.5f;
    // A bar that isn't used up gets at least a second: at 0.15 of 15 seconds, 2.25 - 1.5 = 0.75 is
    // raised to 1.
    StartTimer(isUp ? 0 : std::clamp(starttime + offset, 1.f, mRound.targettime));
}

Routine FightingMinigameManager::Uncover(Ref<FightSymbol> symbol, float seconds) {
    Moves().Pause();
    symbol->Raise(true);
    // The symbol shows through the fire at once, while the mask is still fading.
    symbol->spriteRenderer->_MaskInteraction = MaskInteraction::None;
    co_await Play(FadeTo(symbol->mask, 0, seconds));
    symbol->Raise(false);
}

// ---- For controls that content binds ----

void FightingMinigameManager::WrongTapped() {
    if (TakesTaps())
        Schedule(CountWrongTap());
}

void FightingMinigameManager::WomanNotAttackonClickWrongSymbol(Ref<Symbol> symbol) {
    if (!TakesTaps() || !std::ranges::count(mSymbols, Ref<FightSymbol>(symbol)))
        return;
    // Comes first because it asks TakesTaps again, and the lock of UncoverForAMoment could make
    // that refuse.
    WrongTapped();
    Schedule(UncoverForAMoment(symbol));
}

Routine FightingMinigameManager::UncoverForAMoment(Ref<FightSymbol> symbol) {
    Lock busy = Busy();
    WrongSymbol(symbol);
    co_await Uncover(symbol, 0.5f);
    // Puts the symbol back under the rule of the mask before the fire returns, so that it is
    // covered again.
    symbol->spriteRenderer->_MaskInteraction = MaskInteraction::Outside;
    co_await Play(FadeTo(symbol->mask, 1, 0.5f));
    Moves().Resume();
}

} // namespace quarrow::ch3::fighting_minigame
