/*
 * Runs a fight as one chain of routines: a countdown, then rounds of setting up, playing and
 * striking, until a fighter has no health left. The timer and the taps both act on the round from
 * outside. An empty bar stops the routine behind mPlaying, after which Run carries on with a lost
 * round, while a tap is left in mTapped for NextTap to pick up. The woman's health chooses the
 * entry of mRounds, and with it the layout that Layout returns, so symbols have to be hidden
 * before mRound changes.
 */
#include "Games/Dunmarra/Fighting/Fight.h"

#include "Games/Mechanics/Countdown.h"

namespace Games::Fighting {

INTERFACE(FightSymbol)
INTERFACE(FightLayout)
INTERFACE(Fight)

static constexpr const char* cMoveId = "SymbolMoving";

int Draw(std::string_view what, int count, const std::function<bool(int)>& fits, const std::function<bool(int)>& willDo) {
    std::vector<int> fitting, doing;
    // A number that fits is not offered to willDo, so doing holds only second choices, and these
    // count only when fitting is empty.
    for (int number = 0; number < count; number++)
        if (fits(number))
            fitting.push_back(number);
        else if (willDo(number))
            doing.push_back(number);
    if (!fitting.empty())
        return Random::Pick(fitting);
    LogWarning("The fight has no {} left that fits its rules", what);
    return doing.empty() ? Random::Int(0, count) : Random::Pick(doing);
}

// ---- A symbol ----

void FightSymbol::OnInit() {
    spriteRenderer = spriteRenderer ? spriteRenderer : Picture();
    mStartPosition = Owner()->LocalPosition();
    startscale = Owner()->Scale();
}

// Symbols are used again in later rounds, and Hide can stop their tweens halfway. So whatever a
// round may have changed is put back here: place, angle, scale, picture, colour and order. The
// mask becomes a child of the symbol at local position zero, which is the point CoverWithFire
// later sends it back to.
void FightSymbol::OnSettingValues(int type, Ref<SpriteRenderer> fire, bool isLeft) {
    symbolType = type;
    isclicked = false;
    mIsLeftAligned = isLeft;
    SetShown(spriteRenderer, true);
    Area()->SetEnabled(true);
    Owner()->SetActive(true);
    Owner()->SetLocalPosition(mStartPosition);
    Owner()->SetLocalAngle(0);
    Owner()->SetScale(startscale);
    Dress(Game()->symbolsprites);
    spriteRenderer->_Color = {};
    spriteRenderer->_MaskInteraction = MaskInteraction::None;
    Raise(false);
    mask = fire;
    mask->_Color.a = 1;
    mask->Owner()->SetParent(Owner(), Keep::LocalPlacement);
    mask->Owner()->SetLocalPosition({});
}

// Runs to and fro without end, so it has to be killed, as Hide does. The shared id lets Moves
// select the paths of all symbols together. Nothing checks whichpath here; SetUp has done so for
// each layout whose round moves.
void FightSymbol::Move() {
    Play(MoveAlong(Owner(), Game()->pathdatas[whichpath].points, smoothtime,
                   {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth, .id = cMoveId}, {.local = true}));
}

void FightSymbol::Dress(const std::vector<Ref<Sprite>>& look) {
    if (Ref<Sprite> picture = EntryOf(look, symbolType))
        spriteRenderer->_Sprite = picture;
}

void FightSymbol::TakeMaskInHand() {
    // The mask is the symbol's child, so it is placed by board position to land on the hand.
    // Without a hand it stays on its symbol, where OnSettingValues put it.
    if (Ref<Object> hand = mIsLeftAligned ? Game()->lefthandivot : Game()->righthandivot)
        mask->Owner()->SetBoardPosition(hand->BoardPosition());
    mask->Owner()->SetScale(0.5f);
    SetShown(mask, true);
}

// Needs a mask, so a symbol must have been dealt first. The tweens are killed by hand because the
// one from Move would never end by itself.
void FightSymbol::Hide() {
    TweensOf(Owner()).Kill();
    TweensOf(spriteRenderer).Kill();
    TweensOf(mask).Kill();
    TweensOf(mask->Owner()).Kill();
    SetShown(mask, false);
    Owner()->SetActive(false);
}

void FightSymbol::OnPointerClick(PointerEvent&) { Game()->Tap(this); }

// ---- What the host calls ----

Fight::Fight(std::string id, std::map<float, Round> roundsByHealth)
    : Puzzle({.id = std::move(id),
              .completion = cButtonsBackFirst,
              .hides = Buttons::Both,
              .resets = false,
              .pausesUnder = cAnyCover}),
      mRounds(std::move(roundsByHealth)) {}

bool Fight::SetUp() {
    mWoman = FindOnBoard<Woman>(*Owner());
    mPlayer = FindOnBoard<Player>(*Owner());
    if (!mWoman || !mPlayer)
        return WrongData("the board needs both fighters");
    // A list that is too short is filled up with nulls, which the next check then rejects; a
    // longer one loses its surplus.
    fightingMinigameLevelDatas.resize(3); // no round uses more
    if (std::ranges::count(fightingMinigameLevelDatas, nullptr))
        return WrongData("it needs three fightingMinigameLevelDatas");
    for (const Ref<FightLayout>& layout : fightingMinigameLevelDatas) {
        // Deal takes a symbol and a mask by the same place, so the shorter of the two lists sets
        // the limit. With 8 elements and 6 masks, a symbolcount of 7 is refused.
        int most = std::min(std::ssize(layout->levelsElements), std::ssize(maskobject));
        if (!layout->symbolparent || layout->symbolcount < 2 || layout->symbolcount > most)
            return WrongData("{} needs a symbolparent, and a symbolcount from 2 to {}", layout->Who(), most);
        for (const LevelsElement& element : layout->levelsElements | std::views::take(layout->symbolcount)) {
            if (!element.symbol)
                return WrongData("{}: the first {} of its levelsElements need a symbol", layout->Who(), layout->symbolcount);
            element.symbol->OnInit();
        }
    }
    // Comes after the loop above, because HasPaths reads the symbols that the loop has found to be
    // there.
    for (const Round& round : mRounds | std::views::values)
        if (const FightLayout& layout = *fightingMinigameLevelDatas[round.currentlevel]; round.moves && !HasPaths(layout))
            return WrongData("{}: its symbols move, so each needs a whichpath in pathdatas", layout.Who());
    mWoman->InitValues();
    mPlayer->InitValues();
    mRetry = RetryOffer(retryScreen);
    return true;
}

bool Fight::HasPaths(const FightLayout& layout) const {
    return std::ranges::all_of(
        layout.levelsElements | std::views::take(layout.symbolcount),
        [this](const LevelsElement& element) { return AreIndexes({element.symbol->whichpath}, pathdatas.size()); });
}

// Clears away whatever the last try left, at any point it may have reached, and only then starts a
// new Run. mRound is still that of the last try, so EndRound switches off the right layout; before
// the first try it is zeroed, which means layout 0.
void Fight::LayOut() {
    StopTimer();
    timerimg->_FillAmount = maxfillvalue;
    mRetry.Withdraw();
    mWoman->Recover();
    mPlayer->Recover();
    EndRound();
    Schedule(Run());
}

void Fight::ShowReset() {
    mWoman->SetHealth(100);
    mPlayer->SetHealth(100);
}

void Fight::ShowSolved() {
    HideSymbols();
    mRetry.Withdraw();
    SetShown(compassSymbol, false);
    SetAlpha(bloodOverlay, 0);
    mPlayer->SetHealth(100);
    mWoman->SetHealth(0);
    mWoman->OnDeactivateWhenSkip();
    mPlayer->OnDeactivateWhenSkip();
}

void Fight::Solved() {
    mPlayer->ShowState(FighterState::IDLE);
    mWoman->ShowState(FighterState::DIE);
}

// ---- What the player does ----

void Fight::Tap(Ref<FightSymbol> symbol) {
    // A symbol counts only while PlayRound runs, if it hasn't been chosen yet and if it was dealt
    // in this round.
    if (!TakesTaps() || symbol->isclicked || !std::ranges::count(mSymbols, symbol))
        return;
    mTapped = symbol;
    TweensOf(timerimg).Pause(); // until it's answered: a tap in the last frame counts too
}

void Fight::Retry() {
    // The order matters: the offer is accepted only once input is known to be taken.
    if (!TakesInput() || !mRetry.Accept())
        return;
    Color blood = bloodOverlay->_Color;
    Restart();
    bloodOverlay->_Color = blood; // it fades, though all else is back at once
    Play(FadeTo(bloodOverlay, 0, 0.5f));
}

// Changes the time alone; layout and movement stay those of the current round. A health that
// begins no round changes nothing.
void Fight::SetTargetTime(float health) {
    if (auto round = mRounds.find(health); round != mRounds.end())
        mRound.targettime = round->second.targettime;
}

// ---- The fight, from its countdown to its end ----

Routine Fight::Run() {
    co_await CountDown();
    while (true) {
        co_await SetUpRound();
        // PlayRound gets its own ticket instead of being awaited directly, so that the timer can
        // stop it without ending Run. The ticket must be set before StartTimer, whose callback
        // uses it.
        mPlaying = Schedule(PlayRound());
        StartTimer(mRound.targettime);
        co_await mPlaying;
        if (mPlaying.IsCutOff()) // the time is up
            HideSymbols();
        StopTimer();
        SetShown(compassSymbol, false);
        // A round that was cut off has normally not set mIsWon, which SetUpRound cleared, so
        // running out of time counts as a loss and the woman strikes.
        if (mIsWon)
            co_await Strike(mPlayer, mWoman);
        else
            co_await Strike(mWoman, mPlayer);
        if (mWoman->Health() <= 0)
            co_return Completed();
        if (mPlayer->Health() <= 0)
            break;
        EndRound();
    }
    mRetry.Make();
    PlaySound(gameoversound);
}

Routine Fight::CountDown() {
    Lock busy = Busy();
    co_await ShowCountdown(countDown, {.before = 0.5f, .each = displayDuration, .between = 0.5f, .with = {countDownbg}});
}

Routine Fight::SetUpRound() {
    Lock busy = Busy(), noInput = HoldScene();
    // The health must match a key exactly. With the default loss of 25 she goes through 100, 75,
    // 50 and 25, and each can begin another kind of round. If she won the last round her health is
    // the same, so the same kind comes again; a health without a key also keeps the previous
    // round.
    if (auto round = mRounds.find(mWoman->Health()); round != mRounds.end())
        mRound = round->second;
    mIsWon = false;
    timerimg->_FillAmount = maxfillvalue;
    timerimg->_Color = {};
    co_await ShowSymbols();
    if (mRound.moves) {
        std::ranges::for_each(mSymbols, &FightSymbol::Move);
        sounds.Loop(symbolmoving);
    }
    SetShown(compassSymbol, true);
}

Routine Fight::Strike(Ref<Fighter> striker, Ref<Fighter> struck) {
    Lock busy = Busy(), noInput = HoldScene();
    co_await striker->Attack();
    co_await struck->ReduceHealth();
}

void Fight::EndRound() {
    HideSymbols();
    mWoman->ShowState(FighterState::IDLE);
    mPlayer->ShowState(FighterState::IDLE);
}

// ---- The parts of a round ----

std::vector<int> Fight::DrawTypes(const std::vector<int>& given) {
    int pool = std::ssize(symbolsprites);
    // Forgets the earlier types before they could run out, so that each draw below still finds a
    // fresh one. With 33 pictures and 6 symbols, 26 remembered types are kept, as 32 is below 33,
    // but 27 are cleared.
    if (std::ssize(mLastTypes) + Layout().symbolcount >= pool)
        mLastTypes.clear();
    std::vector<int> types = given;
    // The given types are remembered before the draws, so none of them is dealt twice.
    mLastTypes.insert(given.begin(), given.end());
    while (std::ssize(types) < Layout().symbolcount) {
        auto isFresh = [this](int type) { return !mLastTypes.contains(type); };
        types.push_back(Draw("symbol", pool, isFresh, [&](int type) { return !std::ranges::count(given, type); }));
        mLastTypes.insert(types.back());
    }
    // Without this the given types would stand in the first places of the layout.
    Random::Shuffle(types);
    return types;
}

// One place indexes the types, the elements and the masks alike. SetUp has checked the lists up to
// symbolcount, so types must not be longer than that.
void Fight::Deal(const std::vector<int>& types) {
    Layout().symbolparent->SetActive(true);
    for (size_t place = 0; place < types.size(); place++) {
        const LevelsElement& element = Layout().levelsElements[place];
        element.symbol->OnSettingValues(types[place], maskobject[place], element.isleft);
        mSymbols.push_back(element.symbol);
    }
}

// The masks wait in the hands, fly to their symbols and grow over them.
Routine Fight::CoverWithFire(float delay, float flight, float scale) {
    for (const Ref<FightSymbol>& symbol : mSymbols) {
        symbol->TakeMaskInHand();
        Play(LocalMoveTo(symbol->mask->Owner(), {}, flight, {.delay = delay}));
    }
    // The flights aren't awaited one by one, as they run side by side. With a delay of 0.5 and a
    // flight of 1 this waits 1.5 seconds, and the whole routine takes 1.9.
    co_await Seconds(delay + flight);
    for (const Ref<FightSymbol>& symbol : mSymbols) {
        // Until the masks have landed the symbols ignore them, as OnSettingValues set.
        symbol->spriteRenderer->_MaskInteraction = MaskInteraction::Outside;
        Play(ScaleTo(symbol->mask->Owner(), scale, 0.4f));
    }
    co_await Seconds(0.4);
}

Routine Fight::NextTap() {
    // Forgets an earlier tap, so that only one made from now on ends the wait. Tap has paused the
    // bar by then, and it runs on as soon as the tap is picked up here.
    mTapped = nullptr;
    co_await Until([this] { return bool(mTapped); });
    TweensOf(timerimg).Resume();
}

TweenSelection Fight::Moves() const { return Tweens(cMoveId); }

void Fight::StartTimer(float seconds) {
    sounds.Loop(timeleft);
    // The bar falls evenly: from 1 with 10 seconds to go, it stands at 0.5 after 5. Stopping
    // mPlaying is what wakes Run when the time is up.
    Play(FillTo(timerimg, 0, seconds, {.ease = Ease::Linear, .complete = [this] { mPlaying.Stop(); }}));
}

void Fight::StopTimer() {
    TweensOf(timerimg).Kill();
    sounds.Stop(timeleft);
    sounds.Stop(symbolmoving);
}

void Fight::HideSymbols() {
    // The list is emptied as it is hidden, so a second call, such as EndRound's after a timeout,
    // finds no symbols to hide, and Tap no longer accepts them.
    std::ranges::for_each(std::exchange(mSymbols, {}), &FightSymbol::Hide);
    Layout().symbolparent->SetActive(false);
}

} // namespace Games::Fighting
