#pragma once
// What the two fights with the headless woman share. After a countdown they go in rounds: symbols are dealt, and the player taps
// those that the compass asks for before the timer runs out. Whoever wins the round strikes, and the woman's health decides the
// kind of the next one. Solved when she has none left; when the player has none, a screen offers another try. All this is in Run.
// The first half of a round, ShowSymbols, and the second, PlayRound, are each fight's own.
#include "Games/Dunmarra/Fighting/Fighters.h"
#include "Games/Mechanics/RetryOffer.h"

namespace Games::Fighting {

enum class LevelType { Normal, Medium, Difficult, VeryDifficult };
// clang-format off
enum SymbolTypes : int { // each is the index of its pictures
    ONE, TWO, THREE, FOUR, FIVE, SIX, SEVEN, EIGHT, NINE, TEN, ELEVEN, TWELVE, THIRTEEN, FOUTEEN, FIFTEEN, SIXTEEN, SEVENTEEN,
    EIGHTEEN, NINTEEN, TWENTY, TWENTYONE, TWENTYWO, TWENTYTHREE, TWENTYFOUR, TWENTYFIVE, TWENTYSIX, TWENTYSEVEN, TWENTYEIGHT,
    TWENTYNINE, THIRTY, THIRTONE, THIRTYTWO, THIRTYTHREE
};
// clang-format on

// One of the numbers below count that fit. Where none does, that is logged, and one is taken that will do; failing that, any.
int Draw(std::string_view what, int count, const std::function<bool(int)>& fits, const std::function<bool(int)>& willDo);

class FightSymbol : public Piece<Fight>, public PointerClickHandler, public TwoThumbs {
public:
    Ref<SpriteRenderer> FIELD(spriteRenderer); // its own, unless given
    float FIELD(smoothtime, 2);                // seconds for one pass along its path
    int FIELD(whichpath);

    void OnInit();
    void OnSettingValues(int type, Ref<SpriteRenderer> fire, bool isLeft);
    void Move();
    void TakeMaskInHand();
    void Dress(const std::vector<Ref<Sprite>>& look); // also shows the picture of its type, if there is one
    void Raise(bool raised) { spriteRenderer->_Order = raised ? 60 : 57; }
    void Hide();

    int symbolType = 0;
    SHOWN(symbolType);
    bool isclicked = false; // the player has chosen it, and it takes no more taps
    SHOWN(isclicked);
    Ref<SpriteRenderer> mask;
    Vec2 startscale;

private:
    void OnPointerClick(PointerEvent&) override;

    Vec2 mStartPosition;
    bool mIsLeftAligned = false;
};

struct LevelsElement {
    Ref<FightSymbol> FIELD(symbol);
    bool FIELD(isleft); // the hand from which its mask comes
};

struct Pathdata {
    std::vector<Vec2> FIELD(points); // the points in the units of the symbol's parent
};

class FightLayout : public Component {
public:
    int FIELD(symbolcount); // how many of the levelsElements are used, from the first on
    std::vector<LevelsElement> FIELD(levelsElements);
    Ref<Object> FIELD(symbolparent);
};

class Fight : public Puzzle {
public:
    std::vector<Ref<FightLayout>> FIELD(fightingMinigameLevelDatas); // three
    std::vector<Ref<Sprite>> REQUIRED(symbolsprites);                // by type
    std::vector<Ref<Sprite>> FIELD(redColorsprites);
    std::vector<Ref<SpriteRenderer>> REQUIRED(maskobject); // by place
    std::vector<Pathdata> FIELD(pathdatas);
    Ref<Object> FIELD(lefthandivot);
    Ref<Object> FIELD(righthandivot);
    Ref<SpriteRenderer> REQUIRED(compassSymbol);
    Ref<SpriteRenderer> REQUIRED(timerimg);
    float FIELD(maxfillvalue, 1);
    Ref<Label> FIELD(countDown);
    Ref<Object> FIELD(countDownbg);
    float FIELD(displayDuration, 0.5f); // seconds, of each digit
    Ref<SpriteRenderer> REQUIRED(bloodOverlay);
    Ref<Object> FIELD(retryScreen);
    Ref<SoundClip> FIELD(bgsound), FIELD(timeleft), FIELD(symbolmoving); // sounds that loop
    Ref<SoundClip> FIELD(symbolfadein), FIELD(wrongsymboltap), FIELD(gameoversound);
    Ref<SoundClip> FIELD(playerattack), FIELD(playerdamage);
    Ref<SoundClip> FIELD(ghostlaugh), FIELD(headlesswomanattack), FIELD(headlesswomandamage);

    void Tap(Ref<FightSymbol> symbol);
    void Retry();
    void SetTargetTime(float health); // takes over the time of the round that begins at this health of the woman

protected:
    struct Round {
        LevelType levelType;
        int currentlevel;   // its layout
        float targettime;   // seconds
        bool moves = false; // its symbols follow their paths
    };
    Fight(std::string id, std::map<float, Round> roundsByHealth);

    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Solved() override;

    // ---- What the fights differ in ----
    virtual Routine ShowSymbols() = 0;      // ends when the player may tap them
    virtual Routine PlayRound() = 0;        // takes the taps, and sets mIsWon if they win. It is stopped when the time is up
    virtual Lock HoldScene() { return {}; } // holds the scene while a round is set up, and during a strike

    // ---- For their steps ----
    std::vector<int> DrawTypes(const std::vector<int>& given = {}); // the given types, and others for the rest of the layout
    void Deal(const std::vector<int>& types);
    Routine CoverWithFire(float delay, float flight, float scale);
    Routine NextTap(); // then mTapped is the symbol
    TweenSelection Moves() const;
    void StartTimer(float seconds); // from where the bar stands. At the end, it stops the round
    void StopTimer();
    void HideSymbols();
    bool TakesTaps() const { return TakesInput() && mPlaying.IsRunning(); }
    SHOWN(TakesTaps);

    Round mRound{};
    std::vector<Ref<FightSymbol>> mSymbols; // the symbols of this round
    Ref<FightSymbol> mTapped;
    bool mIsWon = false; // whether the player has won this round

private:
    void Opened() override { sounds.Loop(bgsound); }
    void ShowSolved() override;

    Routine Run();
    Routine CountDown();
    Routine SetUpRound();
    Routine Strike(Ref<Fighter> striker, Ref<Fighter> struck);
    void EndRound();
    bool HasPaths(const FightLayout& layout) const;
    const FightLayout& Layout() const { return *fightingMinigameLevelDatas[mRound.currentlevel]; }

    std::map<float, Round> mRounds;
    Ref<Woman> mWoman;
    Ref<Player> mPlayer;
    RetryOffer mRetry;
    std::set<int> mLastTypes; // the types of the last rounds
    RoutineTicket mPlaying;   // PlayRound
};

} // namespace Games::Fighting
