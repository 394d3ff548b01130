#include "Chapter/MiniGames/MiniGameHandler.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Screens/AspectRatio.h"
#include "Chapter/Events/EventHandlers.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/Views/GameView.h"
#include "Chapter/Views/MiniGameRoot.h"
#include "Chapter/Views/MiniGameView.h"
#include "Engine/Core/Time/Group.h"
#include "Flow/EventDispatcher.h"
#include "Flow/Views/CameraManager.h"

namespace Quarrow::Common {

COMPONENT(MiniGameHandler, CloseMiniGame, ResetMiniGame, SkipMiniGame)

using namespace Storyflow::Extension;

static constexpr float cQuietAmbience = 0.2f, cAmbienceFade = 0.3f;
static constexpr float cAtOnce = 0.01f; // a board that scales in for no longer than this opens at once

static GameScene& Scene() { return *GameScene::Instance(); }
static void IgnoreEvents(bool ignore) { Flow::EventDispatcher::Current().IgnoreEvents(ignore); }

static void FadeAmbience(float volume) {
    if (Ref<GameView> view = Scene().CurrentActiveGameView)
        view->SetAmbientVolume(volume, cAmbienceFade);
}

void MiniGameHandler::Enabled() {
    Observe(key_MiniGame_Completed, &MiniGameHandler::OnCompleteGame);
    Observe(key_MiniGame_Completed_After_Delay, &MiniGameHandler::OnComplete_CloseAfterDelay);
    Observe(key_MiniGame_Close_Button, &MiniGameHandler::CloseMiniGame);
    Observe(key_MiniGame_Reset, &MiniGameHandler::ResetMiniGame);
    Observe(key_MiniGame_Skip, &MiniGameHandler::SkipMiniGame);
    Observe(key_MiniGame_ShowPuzzleHint, &MiniGameHandler::OnShowPuzzleHint);
    Flow::CameraManager::Current()->Jumped.Listen(this, &MiniGameHandler::CoverView);
}

// Besides the switch for scene input there is this block, which only the host can lift. Puzzles switch scene input on again when
// their last piece has landed.
void MiniGameHandler::Enter(State state) {
    mState = state;
    if (state == State::Idle || state == State::Open)
        Pointer::Current().Unblock(this);
    else
        Pointer::Current().Block(this);
}

// ---- Opening ----

Routine MiniGameHandler::Open(std::string gameId) {
    LoadingMinigame();
    co_await OpenBoard(gameId);
    StartedMiniGame();
}

void MiniGameHandler::LoadingMinigame() {
    Scene().BlockAllSceneInput(true);
    Scene().OnFeedbackCloseButtonClick();
}

void MiniGameHandler::StartedMiniGame() {
    Scene().BlockAllSceneInput(false);
    if (mState == State::Open)
        IgnoreEvents(false);
    if (mState != State::Idle)
        FadeAmbience(cQuietAmbience);
}

static std::vector<Ref<MiniGameView>> BoardsOf(const Ref<GameView>& view) {
    std::vector<Ref<MiniGameView>> boards;
    if (view && view->_MiniGameRoot)
        boards = view->_MiniGameRoot->Owner()->GetAllBelow<MiniGameView>(true);
    std::erase_if(boards, [](const Ref<MiniGameView>& board) { return !board->Game(); });
    return boards;
}

static std::string IdsIn(const Ref<GameView>& view) {
    std::vector<std::string> ids;
    for (const Ref<MiniGameView>& board : BoardsOf(view))
        ids.push_back(board->Game()->pId());
    return ids.empty() ? "none. Boards belong in its MiniGames, and their roots copy chapter/board.json"
                       : fmt::format("{}", fmt::join(ids, ", "));
}

Routine MiniGameHandler::OpenBoard(std::string gameId) {
    if (gameId == mCurrentMinigame && (mState == State::Opening || mState == State::Open))
        co_return LogError("Game = {}is already active", gameId);
    Ref<MiniGameView> board = FindBoard(gameId);
    if (!board)
        co_return LogError("No mini-game of this view has the id \"{}\". It has: {}", gameId,
                           IdsIn(Scene().CurrentActiveGameView));
    for (; mState != State::Idle; co_await NextFrame())
        if (mState == State::Open)
            CloseMiniGame();

    bool isFirstTime = !std::ranges::count(mBoards[gameId], board);
    if (isFirstTime)
        mBoards[gameId].push_back(board);
    // The story is told once for each opening. A puzzle may report another id than the one by which it is opened.
    std::erase_if(mCompleted, [&](const std::string& id) { return id == gameId || !mBoards.contains(id); });
    LogInfo("Opening the puzzle {}", gameId);
    mBoard = board;
    mCurrentMinigame = gameId;
    Enter(State::Opening);
    Post(key_MiniGame_Loading, gameId);
    IgnoreEvents(true);
    board->Load();
    while (!board->HasLoaded())
        co_await NextFrame();
    SwitchOn(isFirstTime);
    if (board->_ScaleInDuration <= cAtOnce)
        GameHUD::EnableButtons(); // or they would look disabled for a moment. The host still blocks taps on them

    TweenTicket scaleIn = TransformUtils::ScaleAroundParent(this, TargetPlace(), AnchorPlace(), board->Root(), cTinyScale,
                                                            FinalScale(), board->_ScaleInDuration);
    co_await NextFrame(); // the board's Started hooks have run, however short the scale-in is
    co_await scaleIn;
    Enter(State::Open);
    MakeClosingDue(gameId);
    Scene().SetUserInput(true);
    Post(key_MiniGame_Started, gameId);
}

void MiniGameHandler::MakeClosingDue(const std::string& gameId) const {
    MiniGameStartClosingHandler::MakeDue(gameId);
    if (_UnloadMiniGameAssetWhenClosed)
        MiniGameClosedHandler::MakeDue(gameId);
}

Ref<MiniGameView> MiniGameHandler::FindBoard(const std::string& gameId) const {
    for (const Ref<MiniGameView>& board : BoardsOf(Scene().CurrentActiveGameView))
        if (board->Game()->pId() == gameId)
            return board;
    if (auto known = mBoards.find(gameId); known != mBoards.end())
        for (const Ref<MiniGameView>& board : known->second)
            if (board)
                return board;
    return {};
}

// The board gets its final place and size before the puzzle's first functions run. If they throw, the board can still be closed.
void MiniGameHandler::SwitchOn(bool isFirstTime) {
    if (isFirstTime) {
        mBoard->Owner()->SetLocalPosition({});
        mBoard->Owner()->SetLocalAngle(0);
    }
    if (!mBoard->Get<Group>())
        mBoard->Owner()->Add<Group>();
    if (_CenterToCamera && mBoard->_Target)
        mBoard->_Target->SetPosition(Camera::Main()->Owner()->Position());
    TargetPlace().Put(*mBoard->Root(), FinalScale());
    mBoard->Owner()->SetActive(true);
    Guard(mBoard, [this] { mBoard->InFocus(); });

    if (mRoot)
        mRoot->OnGameClosed();
    mRoot = Scene().CurrentActiveGameView->_MiniGameRoot;
    if (mRoot)
        mRoot->OnGameInFocus();
    if (isFirstTime)
        Guard(mBoard, [this] { mBoard->Game()->Initialize(); });
}

// If a solved board leads on to another view before it has closed, its shade would also lie over that one.
void MiniGameHandler::CoverView() {
    if (!mRoot || mState == State::Idle)
        return;
    if (mRoot == Scene().CurrentActiveGameView->_MiniGameRoot)
        mRoot->OnGameInFocus();
    else
        mRoot->OnGameClosed();
}

Placement MiniGameHandler::AnchorPlace() const { return mBoard->_Anchor ? mBoard->_Anchor : mBoard->Owner()->Parent(); }

Placement MiniGameHandler::TargetPlace() const {
    Placement place = mBoard->_Target ? mBoard->_Target : mBoard->Owner()->Parent();
    if (!mBoard->_Target)
        place.depth = mBoard->Root()->Depth();
    if (_CenterToCamera)
        place.position = Camera::Main()->Owner()->Position();
    return place;
}

float MiniGameHandler::FinalScale() const {
    if (!_ScaleWithResolution || mBoard->_ScaleInDuration <= cAtOnce)
        return 1;
    float aspect = ScreenAspectRatio();
    if (_ScaleFor4by3Only)
        return aspect <= 1.58f ? 1.33f / aspect * 0.9f : 1;
    return aspect > 1.6f ? _ReferenceResolution.x / _ReferenceResolution.y / aspect : 1;
}

// ---- What the HUD asks for ----

Ref<IMiniGame> MiniGameHandler::GameInPlay() const { return mState == State::Open ? mBoard->Game() : nullptr; }

void MiniGameHandler::ResetMiniGame() {
    if (Ref<IMiniGame> game = GameInPlay())
        game->ResetGame();
}

void MiniGameHandler::OnShowPuzzleHint(bool isClosed) {
    if (Ref<IMiniGame> game = GameInPlay(); game && !isClosed)
        game->OnPuzzleHint();
}

void MiniGameHandler::SkipMiniGame() {
    Ref<IMiniGame> game = GameInPlay();
    if (!game)
        return;
    if (mBoard == mLastSkipped && !m_CanSkipAgain)
        return LogInfo("Try to skip same minigame again");
    mLastSkipped = mBoard;
    Post(key_MiniGame_HudState, false);
    game->Skip();
}

// ---- Completion ----

// Tells the story that a puzzle is solved. Returns false if the message comes late, from a board that is already closed or
// closing.
bool MiniGameHandler::TakeCompletion(const std::string& gameid) {
    if (mCompleted.insert(gameid).second) {
        MiniGameCompletedHandler::MakeDue(gameid);
        MiniGameCompletedHandler::NotifyEventHandlers(gameid);
    }
    return !IsOfAnotherBoard(gameid) && mState != State::Idle && mState != State::Closing;
}

void MiniGameHandler::OnCompleteGame(const std::string& gameid) {
    if (!TakeCompletion(gameid))
        return;
    if (mBoard->_CloseOnComplete)
        CloseMiniGame();
    else
        Schedule(GiveCloseButtonBack());
}

void MiniGameHandler::OnComplete_CloseAfterDelay(const std::string& gameid) {
    if (TakeCompletion(gameid) && !mPendingClose.IsRunning())
        mPendingClose = Schedule(CloseAfter(mBoard->_AutoCloseDelay));
}

Routine MiniGameHandler::CloseAfter(float seconds) {
    while (mState == State::Opening)
        co_await NextFrame();
    IgnoreEvents(true);
    Enter(State::Completing);
    if (seconds > 0)
        co_await Seconds(seconds);
    CloseMiniGame();
}

// For a solved board that stays open. The puzzle and the HUD also change the buttons at the completion. So this comes later, but
// before a frame is drawn without them.
Routine MiniGameHandler::GiveCloseButtonBack() {
    Scene().SetUserInput(true);
    co_await EndOfFrame();
    if (mState != State::Open && mState != State::Opening)
        co_return;
    Post(key_MiniGame_HudState, true);
    Post(key_MiniGame_Remove_Minigame_Buttons, true, false);
    Post(key_MiniGame_DisableInteractiveState_Minigame_Buttons, false, 0);
}

// ---- Closing ----

void MiniGameHandler::CloseMiniGame() {
    if (mState == State::Idle || mState == State::Closing)
        return;
    mPendingClose.Stop();
    if (mState == State::Opening) {
        mPendingClose = Schedule(CloseAfter(0));
        return;
    }
    Enter(State::Closing);
    Pointer::Current().AfterEvents(this, [this] { Schedule(Close()); });
}

// The board hears of the close at once, and shrinks meanwhile. The story comes last: it may open the next one at once.
Routine MiniGameHandler::Close() {
    Ref<Object> root = mBoard->Root();
    TweenTicket scaleOut = TransformUtils::ScaleAroundParent(this, AnchorPlace(), root, root, root->Scale().x, cTinyScale,
                                                             mBoard->_ScaleOutDuration);
    Guard(mBoard, [this] { mBoard->Game()->OnBack(); });
    IgnoreEvents(false);
    MiniGameStartClosingHandler::NotifyEventHandlers(mCurrentMinigame);
    co_await scaleOut;

    std::string gameId = std::exchange(mCurrentMinigame, "");
    if (mRoot)
        mRoot->OnGameClosed();
    if (_UnloadMiniGameAssetWhenClosed)
        mBoard->UnLoad();
    mBoard->OutOfFocus();
    mBoard->Owner()->SetActive(false);
    Enter(State::Idle);
    Scene().SetUserInput(true);
    FadeAmbience(1);
    Post(key_MiniGame_Closed);
    if (_UnloadMiniGameAssetWhenClosed)
        MiniGameClosedHandler::NotifyEventHandlers(gameId);
}

} // namespace Quarrow::Common
