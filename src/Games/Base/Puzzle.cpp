#include "Games/Base/Puzzle.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Base/Owned.h"
#include "App/MainApp/MainApp.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Audio/SceneAudio.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/MiniGames/MiniGameHUD.h"
#include "Chapter/MiniGames/PuzzleHint.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Views/GameView.h"
#include "Flow/Block.h"
#include "Flow/Flowchart.h"

namespace Games {

INTERFACE(Puzzle)

const std::set<Cover> cAnyCover = {Cover::Screen, Cover::Hint, Cover::Walkthrough};
const std::vector<Announce> cButtonsBackFirst = {Announce::ButtonsBack, Announce::HudOff, Announce::CompletedAfterDelay};
const std::vector<Announce> cButtonsBackBetween = {Announce::HudOff, Announce::ButtonsBack, Announce::CompletedAfterDelay};
const std::vector<Announce> cButtonsBackLast = {Announce::HudOff, Announce::CompletedAfterDelay, Announce::ButtonsBack};

// What PlaySound has started on the open board, without clicks and the like. It isn't a member, because PlaySound is static.
static LastingSounds& LongSounds() { return World::Current().Part<LastingSounds>(); }

// Content may have given the board sources of its own, on which puzzles play clips.
static void EndSoundsOfMove(const Object& board) {
    LongSounds().StopAll();
    for (const Ref<SoundSource>& source : board.GetAllBelow<SoundSource>())
        if (!source->_Loop)
            source->Stop();
}

Puzzle::Puzzle(PuzzleRules rules) : mRules(std::move(rules)) {}
Puzzle::~Puzzle() = default;

std::string Puzzle::pId() const {
    bool isGuest = mRules.idOnlyIn && MainApp::Instance() && MainApp::Instance()->SelectedGameMode != mRules.idOnlyIn;
    if (!mRules.nimbrelId.empty() && (isGuest || IsNimbrelGameMode()))
        return mRules.nimbrelId;
    return m_PuzzleId.empty() ? mRules.id : m_PuzzleId;
}

// ---- Opening and closing ----

// The log has already named the unset fields. Inactive parts don't count, because code may still complete them.
static bool LacksReferences(const Object& board) {
    return std::ranges::any_of(board.GetAllBelow<Component>(), [](const Ref<Component>& part) { return !part->IsComplete(); });
}

// Calls the function while all pieces are as content has placed them, because the clips of state machines may begin with some
// that are hidden or elsewhere. The function may call RestoreLook.
static void WithoutPoses(const Object& part, const std::function<void()>& function) {
    std::vector<Ref<Animator>> animators = part.GetAllBelow<Animator>(true);
    std::erase_if(animators, [](const Ref<Animator>& animator) { return !animator || !animator->HidePose(); });
    function();
    for (const Ref<Animator>& animator : animators)
        if (animator)
            animator->ShowPose();
}

void Puzzle::Show() {
    Observe(key_MiniGame_Started, &Puzzle::OnPuzzleStart);
    Observe(key_ShowHideUIScreen, &Puzzle::OnShowUIScreen);
    Observe(key_MiniGame_ShowPuzzleHint, &Puzzle::OnPuzzleHintShown);
    Observe(key_WalkthroughStartClose, &Puzzle::OnWalkthroughStartClose);
    if (mWasSetUp)
        Open();
    else
        WithoutPoses(*Owner(), [this] { Open(); });
}

void Puzzle::Open() {
    bool isFirstTime = !std::exchange(mWasSetUp, true), wasSolved = std::exchange(mSolved, false);
    if (isFirstTime)
        mIsPlayable = !LacksReferences(*Owner()) && SetUp();
    if (!mIsPlayable)
        return; // it takes no input, and can be closed or skipped
    mPhase = Phase::Opening;
    LongSounds() = {}; // what sounds already belongs to the room
    if (isFirstTime || wasSolved || mRules.afreshEachOpening)
        HoldGroup(false);
    if (isFirstTime) {
        mStart.Remember(*Owner());
        LayOut();
    } else if (wasSolved || mRules.afreshEachOpening) {
        StartAgain();
    }
    ApplyLocks(Lock::ResetHidden | Lock::CloseHidden | Lock::ButtonsDead);
    if (!IsOverCloseUp())
        SetScaleTimes(_MinigameView, mRules.scaleTimes);
    CallAtOpening(&Puzzle::Opened);
    Observe(key_LanguageSet, &Puzzle::ShowTexts);
    ShowTexts();
}

void Puzzle::OnPuzzleStart(std::string) {
    if (mPhase != Phase::Opening)
        return;
    mPhase = Phase::Open;
    HoldGroup(false);
    if (Holds(Lock::SceneInputOff))
        ApplyLocks(Lock::SceneInputOff);
    if (mSolved)
        return;
    SetScaleTimes(_MinigameView, mRules.scaleTimes);
    CallAtOpening(&Puzzle::Ready);
    mWasReady = true;
    UpdatePause();
}

// What the first opening shows belongs to the start look. At a later one, the player may have moved the pieces.
void Puzzle::CallAtOpening(void (Puzzle::*hook)()) {
    if (mWasReady)
        (this->*hook)();
    else
        mStart.Follow(*Owner(), [&] { (this->*hook)(); });
}

void Puzzle::OnBack() {
    if (std::exchange(mPhase, Phase::Closed) == Phase::Closed)
        return;
    mPaused = false;
    sounds.StopAll();
    if (!mSolved)
        EndSoundsOfMove(*Owner());
    ReleaseBackKey();
    HoldGroup(!mSolved && !IsInMove()); // a move continues while the board shrinks, as does the final animation
    Closed();
}

void Puzzle::Disabled() {
    mPhase = Phase::Closed;
    mCovers.clear();
    sounds.StopAll();
    if (!mSolved)
        LongSounds().StopAll(); // what a move has started while the board shrank
    ReleaseBackKey();
    HoldGroup(true);
}

// ---- Reset, skip, hint and completion ----

// A block that waits for another one is stopped first. Otherwise it would continue when the other one ends.
static void StopBlocks(std::vector<Ref<Flow::Block>> blocks) {
    auto isAwaited = [&](const Ref<Flow::Block>& block) {
        return std::ranges::any_of(blocks, [&](const Ref<Flow::Block>& other) { return other->Called() == block; });
    };
    for (size_t round = 0; round < blocks.size(); round++)
        for (const Ref<Flow::Block>& block : blocks)
            if (block->IsExecuting() && !isAwaited(block))
                block->Stop();
}

void Puzzle::CancelPending() {
    StopBlocks(Owner()->GetAllBelow<Flow::Block>());
    Tweens().Kill();
    ScheduledWork().Stop();
    sounds.StopAllButLoops();
    for (const Ref<Component>& component : Owner()->GetAllBelow<Component>(true))
        if (component)
            component->StopRoutines();
    for (const Ref<Animated>& animated : Owner()->GetAllBelow<Animated>(true))
        animated->Stop();
}

void Puzzle::StartAgain() {
    CancelPending();
    for (const Ref<Animated>& animated : Owner()->GetAllBelow<Animated>(true))
        if (animated)
            animated->Rewind();
    if (IsOpening() || (mRules.resetsToStart && mRules.resetsAtOnce))
        RestoreLook();
    WithoutPoses(*Owner(), [this] { LayOut(); });
}

void Puzzle::RestoreLook(const Object& part) {
    WithoutPoses(part, [&] { mStart.PutBack(part); });
}

// Does nothing after a win: a defeat may still have been on its way.
void Puzzle::Restart() {
    if (mSolved)
        return;
    StartAgain();
    ShowIfSet(&Puzzle::ShowReset);
}

// For a hook that only shows something. If content has left out what it needs, it ends there, and the game goes on.
void Puzzle::ShowIfSet(void (Puzzle::*hook)()) {
    Guard(this, [&] {
        try {
            (this->*hook)();
        } catch (const UnsetReference&) {
            LogEscaped(this, LogLevel::Warning);
        } catch (const std::out_of_range&) { // a list is too short
            LogEscaped(this, LogLevel::Warning);
        }
    });
}

void Puzzle::ResetGame() {
    if (!mRules.resets || (IsBusy() && !mRules.resetsWhileBusy) || mPhase == Phase::Closed || mSolved)
        return;
    Pointer::Current().EndPress(); // a piece that was put back afterwards would spoil the new layout
    EndSoundsOfMove(*Owner());
    Restart();
    if (mRules.restAfterReset > 0 && IsRunning())
        Schedule(Rest(mRules.restAfterReset, mRules.barRestsToo ? SceneInputOff() : Lock()));
}

bool Puzzle::BeginReset() {
    if (!IsRunning())
        return false;
    Pointer::Current().EndPress();
    EndSoundsOfMove(*Owner());
    CancelPending();
    return true;
}

void Puzzle::Skip() {
    static constexpr double cLongestMove = 3; // what takes longer is a clock, which mustn't run out, or decoration
    if (mSolved)
        return;
    Pointer::Current().EndPress();
    if (mPhase != Phase::Closed)
        EndSoundsOfMove(*Owner());
    Tweens().KillAtTheEnd(cLongestMove); // or the solved board would show pieces half-way
    CancelPending();
    if (mPhase != Phase::Closed)
        ShowIfSet(&Puzzle::ShowSolved);
    if (mRules.skipCompletes || mPhase == Phase::Closed)
        Completed();
}

void Puzzle::OnPuzzleHint() {
    if (!HasPuzzleHint() || !PuzzleHint::Instance())
        return;
    OnUIOrPuzzleHintShown(Cover::Hint, 0, true);
    PuzzleHint::Instance()->ShowPuzzleHint(HintFile(), pId());
}

void Puzzle::Completed() {
    if (std::exchange(mSolved, true))
        return;
    mPaused = false;
    HoldGroup(false);
    sounds.StopAll();
    if (mIsPlayable && IsActive()) { // also while it closes
        ShowIfSet(&Puzzle::Solved);
        WasSolved.Raise();
    }
    for (Games::Announce what : mRules.completion)
        Announce(what);
}

void Puzzle::Announce(Games::Announce what) {
    switch (what) {
    case Announce::HudOff: return Post(key_MiniGame_HudState, false);
    case Announce::Completed: return Post(key_MiniGame_Completed, pId());
    case Announce::CompletedAfterDelay: return Post(key_MiniGame_Completed_After_Delay, pId());
    case Announce::ButtonsBack: return Post(key_MiniGame_Remove_Minigame_Buttons, false, false);
    case Announce::ButtonsAlive: return Post(key_MiniGame_DisableInteractiveState_Minigame_Buttons, false, 0);
    }
}

// ---- Pausing ----

void Puzzle::OnShowUIScreen(bool shown, int id) { OnUIOrPuzzleHintShown(Cover::Screen, id, shown); }

void Puzzle::OnPuzzleHintShown(bool isClosed) {
    if (isClosed) // its opening is known from OnPuzzleHint: a puzzle without a hint would never hear of a close
        OnUIOrPuzzleHintShown(Cover::Hint, 0, false);
}

// The puzzle continues only when the last cover has gone: a walkthrough still plays after the screen that started it has closed.
void Puzzle::OnUIOrPuzzleHintShown(Cover kind, int id, bool shown) {
    if (!shown)
        mCovers.erase({kind, id});
    else if (mRules.pausesUnder.contains(kind))
        mCovers.insert({kind, id});
    UpdatePause();
}

void Puzzle::UpdatePause() {
    if (mPhase != Phase::Open || mSolved || mPaused == !mCovers.empty())
        return;
    mPaused = !mPaused;
    HoldGroup(mPaused);
    sounds.SetPaused(mPaused);
    LongSounds().SetPaused(mPaused);
    Paused(mPaused);
}

// ---- Locks ----

Puzzle::Lock::Lock(Puzzle* puzzle, int kinds) : mPuzzle(puzzle), mKinds(kinds) {
    puzzle->mLocks.insert(kinds);
    puzzle->ApplyLocks(kinds);
}

Puzzle::Lock::~Lock() {
    if (!mPuzzle)
        return;
    mPuzzle->mLocks.erase(mPuzzle->mLocks.find(mKinds));
    mPuzzle->ApplyLocks(mKinds);
}

Puzzle::Lock& Puzzle::Lock::operator=(Lock&& other) noexcept {
    std::swap(mPuzzle, other.mPuzzle);
    std::swap(mKinds, other.mKinds);
    return *this;
}

Routine Puzzle::Rest(double seconds, [[maybe_unused]] Lock more) {
    Lock busy = Busy();
    co_await Seconds(seconds);
}

int Puzzle::KindsOf(Buttons buttons) {
    return (buttons == Buttons::Reset || buttons == Buttons::Both ? Lock::ResetHidden : 0) |
           (buttons == Buttons::Close || buttons == Buttons::Both ? Lock::CloseHidden : 0);
}

bool Puzzle::Holds(Lock::Kind kind) const {
    return KindsOf(mRules.hides) & kind || std::ranges::any_of(mLocks, [kind](int kinds) { return kinds & kind; });
}

// Once the puzzle is solved or closed, the host controls the bar and the scene's input again.
void Puzzle::ApplyLocks(int kinds) {
    if (mPhase == Phase::Closed && IsActive() && !mSolved && !IsInMove())
        HoldGroup(true); // the board still shrinks, but the move has ended
    if (mPhase == Phase::Closed || mSolved)
        return;
    if (kinds & Lock::SceneInputOff && GameScene::Instance())
        GameScene::Instance()->SetUserInput(!Holds(Lock::SceneInputOff));
    if (kinds & (Lock::ResetHidden | Lock::CloseHidden))
        Post(key_MiniGame_Remove_Minigame_Buttons, Holds(Lock::ResetHidden), Holds(Lock::CloseHidden));
    if (kinds & Lock::ButtonsDead)
        Post(key_MiniGame_DisableInteractiveState_Minigame_Buttons, Holds(Lock::ButtonsDead), 0);
}

// ---- The scene round the board ----

bool Puzzle::IsNimbrelGameMode() { return MainApp::Instance() && MainApp::Instance()->SelectedGameMode == GameMode::NW; }
bool Puzzle::IsTutorialMode() { return GameScene::Instance() && GameScene::Instance()->_TutorialMode; }
bool Puzzle::IsOverCloseUp() { return GameScene::Instance() && GameScene::Instance()->IsPopupOpen(); }
std::string Puzzle::CloseUpName() { return GameScene::Instance() ? GameScene::Instance()->GetOpenPopupName() : ""; }

void Puzzle::SetScaleTimes(Ref<MiniGameView> view, ScaleTimes times) {
    if (!view)
        return;
    view->_ScaleInDuration = times.in.value_or(view->_ScaleInDuration);
    view->_ScaleOutDuration = times.out.value_or(view->_ScaleOutDuration);
}

void Puzzle::HideBackButtonOfView() {
    if (Ref<GameView> view = GameScene::Instance() ? GameScene::Instance()->CurrentActiveGameView : nullptr)
        view->_AllowBackButton = false;
}

void Puzzle::SetBarAlive(bool alive) {
    using enum BarButton;
    SetBarAlive({Close, Reset, Skip, Hint, Walkthrough, Store, Settings}, alive);
}

void Puzzle::SetBarAlive(const std::set<BarButton>& buttons, bool alive) {
    Ref<MiniGameHUD> bar = GameHUD::Instance() ? GameHUD::Instance()->Get<MiniGameHUD>() : nullptr;
    if (!bar)
        return;
    const std::map<BarButton, Ref<Button>> all = {
        {BarButton::Close, bar->closeMiniGameButton},    {BarButton::Reset, bar->resetMiniGameButton},
        {BarButton::Skip, bar->skipMiniGameButton},      {BarButton::Hint, bar->puzzleHintButton},
        {BarButton::Walkthrough, bar->walkThruButton},   {BarButton::Store, bar->puzzleStoreButton},
        {BarButton::Settings, bar->puzzleSettingsButton}};
    for (BarButton button : buttons)
        all.at(button)->SetInteractable(alive);
}

void Puzzle::CatchBackKey(std::function<void()> closeClue) {
    if (Ref<GameScene> scene = GameScene::Instance()) {
        scene->CloseMinigameCluePopup = Owned(this, std::move(closeClue));
        scene->UpdateMinigameClupPopupBool(true);
    }
}

void Puzzle::ReleaseBackKey() {
    if (Ref<GameScene> scene = GameScene::Instance()) {
        scene->CloseMinigameCluePopup = nullptr;
        scene->UpdateMinigameClupPopupBool(false);
    }
}

// ---- Sounds and the story ----

int Puzzle::PlaySound(Ref<SoundClip> clip, float volume) {
    static constexpr double cLongestClick = 1; // seconds. These are heard to their end
    if (!clip)
        return 0;
    int id = VelloSoundManager::PlaySound(clip, volume);
    if (clip->Length() > cLongestClick)
        LongSounds().Follow(id);
    return id;
}

void Puzzle::TellStory(const std::string& message) { Flow::Flowchart::BroadcastStoryMessage(message); }

void Puzzle::PlayNextLevelAudio() {
    if (SceneAudio::Instance())
        SceneAudio::Instance()->PlayNextLevelAudio();
}

} // namespace Games
