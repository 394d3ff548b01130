/*
 * Runs a game of pairs in boxes with lids. SetUp hands each box its data and collects the things
 * in them; after that, boxes and things only pass their taps to the manager, which starts Open or
 * Choose if it takes input. Two pieces of state link these routines: mClickedBoxes, the queue of
 * open boxes, and mFirstClicked, the thing that waits for a partner. Choose ends in Match or
 * Mismatch once there are two, and Match completes the game when HasPair finds nothing more.
 */
#include "GiftBoxes.h"

namespace Quarrow::DQ::Puzzles::DQ_CH3_SC2_PZ6_Gift_Box_Puzzle {

DATA_ASSET(GiftBoxPuzzleDatabase)
COMPONENT(GiftBoxPuzzleEntityManager)
COMPONENT(GiftBoxPuzzleBoxHandler)
COMPONENT(GiftBoxPuzzleManager)

// ---- A thing ----

void Entity::InitializeEntity(Ref<GiftBox> handler, EntityData data) {
    boxHandler = handler;
    _EntityModel = data;
    if (!spr)
        spr = Picture();
    if (!polyCollider2D)
        polyCollider2D = Area();
    Owner()->SetName(std::string(EnumName(data.entityIndex)));
    // The place and order to which SetInitialPosition returns, so this must run before the thing
    // is first raised.
    mInitialPosition = Owner()->LocalPosition();
    mInitialSortingOrder = spr->_Order;
}

void Entity::SetInitialPosition() {
    // Killed first, because the pulse that Choose may start has no end and would go on changing
    // the scale.
    TweensOf(Owner()).Kill();
    Owner()->SetScale(1);
    Owner()->SetLocalPosition(mInitialPosition);
    SetSortingOrder(mInitialSortingOrder);
}

void Entity::SetSortingOrder(int orderToSet) {
    spr->_Order = orderToSet;
    SetOrder(_SiblingSpr, orderToSet + 1);
}

void Entity::SetEntityState(bool state) {
    // A matched thing stays hidden even when its box is opened again.
    bool isThere = state && !_IsProcessed;
    Owner()->SetActive(isThere);
    polyCollider2D->SetEnabled(isThere);
}

void Entity::OnPointerClick(PointerEvent&) { Game()->ProcessClickedEntity(this); }

// ---- A box ----

void GiftBox::InitializeBox(const BoxData& data) {
    if (!coverSpr)
        coverSpr = Owner()->Child(static_cast<int>(Owner()->Children().size()) - 1)->Get<SpriteRenderer>();
    mDefaultCoverPos = coverSpr->Owner()->LocalPosition();
    // Surplus entries in the longer list are ignored. An empty slot still uses up its data: if
    // slot 1 is empty, slot 2 gets entry 2.
    for (size_t i = 0; i < std::min(giftBoxPuzzleEntityManagers.size(), data.entityDatas.size()); i++)
        if (giftBoxPuzzleEntityManagers[i])
            things.emplace_back(giftBoxPuzzleEntityManagers[i])->InitializeEntity(this, data.entityDatas[i]);
}

void GiftBox::ResetBoxEntity() {
    // Opening fades the cover to 0, so showing it again is not enough without its colour.
    coverSpr->_Color = {};
    SetShown(coverSpr, true);
    for (const Ref<Entity>& entity : things)
        entity->SetEntityState(false);
}

void GiftBox::OnPointerClick(PointerEvent&) { Game()->OnBoxTapped(this); }

// A box may be tapped again while it is still closing.
RoutineTicket GiftBox::MoveLid(bool opens) {
    // The routine and its tweens are stopped separately, the tweens by the box's id, with which
    // ShowCoverOpeningState tags them. Otherwise an old closing could still hide the things after
    // a new opening has shown them.
    mLidMoving.Stop();
    Tweens(Owner()->Id()).Kill();
    return mLidMoving = Schedule(ShowCoverOpeningState(opens));
}

Routine GiftBox::ShowCoverOpeningState(bool opens) {
    float seconds = Game()->_MoveDuration;
    Ref<Object> lid = coverSpr->Owner();
    lid->SetActive(true);
    for (const Ref<Entity>& entity : things) {
        entity->polyCollider2D->SetEnabled(false); // it is still seen under a closing lid
        entity->SetInitialPosition();
    }
    Play(FadeTo(coverSpr, opens ? 0 : 1, seconds, {.id = Owner()->Id()}));
    // The target is reckoned from the resting place and not from where the lid is, so a move that
    // was cut short adds no error to the next.
    TweenTicket move = Play(LocalMoveYTo(lid, mDefaultCoverPos.y + (opens ? posMultipiler : 0), seconds, {.id = Owner()->Id()}));
    // Things appear early under a rising lid and vanish late under a falling one: with a
    // _MoveDuration of 0.25, after 0.0625 seconds and after 0.2.
    co_await Seconds(seconds * (opens ? 0.25 : 0.8));
    for (const Ref<Entity>& entity : things) {
        entity->Owner()->Parent()->SetActive(true);
        entity->SetEntityState(opens);
    }
    co_await move;
    Puzzle::PlaySound(opens ? Game()->_BoxOpen : Game()->_BoxClose);
    lid->SetActive(!opens);
}

// ---- The game ----

GiftBoxPuzzleManager::GiftBoxPuzzleManager()
    : Puzzle({.id = "DQ_CH3_SC2_PZ6_Gift_Box_Puzzle", .completion = cButtonsBackFirst, .hides = Buttons::Reset}) {}

bool GiftBoxPuzzleManager::SetUp() {
    const std::vector<BoxData>& boxDatas = _PuzzleDatabase->boxDatas;
    for (size_t i = 0; i < std::min(giftBoxPuzzleBoxHandlers.size(), boxDatas.size()); i++)
        if (Ref<GiftBox> box = giftBoxPuzzleBoxHandlers[i]) {
            mBoxes.emplace_back(box)->InitializeBox(boxDatas[i]);
            std::ranges::copy(box->things, std::back_inserter(mEntities));
        }
    // No thing is matched yet, so this looks at all of them. Without a pair the game could never
    // reach Completed, which is called only after a match.
    return HasPair() || WrongData("the boxes need a pair");
}

void GiftBoxPuzzleManager::LayOut() {
    mClickedBoxes.clear();
    mFirstClicked = nullptr;
    for (const Ref<Entity>& entity : mEntities)
        entity->_IsProcessed = false;
    std::ranges::for_each(mBoxes, &GiftBox::ResetBoxEntity);
}

void GiftBoxPuzzleManager::OnBoxTapped(Ref<GiftBox> box) {
    // A box without data is not in mBoxes, so its taps do nothing.
    if (TakesInput() && std::ranges::count(mBoxes, box) && !IsOpen(box))
        Schedule(Open(box));
}

Routine GiftBoxPuzzleManager::Open(Ref<GiftBox> box) {
    Lock busy = Busy();
    co_await box->MoveLid(true);
    // Added only when the lid is up, as ProcessClickedEntity refuses things whose box is not in
    // this list.
    mClickedBoxes.push_back(box);
    if (mClickedBoxes.size() <= 2)
        co_return;
    // The closing lid puts its things back, so a choice among them is dropped; the next thing
    // tapped would otherwise be paired with one that is out of sight.
    if (mFirstClicked && mFirstClicked->boxHandler == mClickedBoxes.front())
        mFirstClicked = nullptr;
    // Not awaited, so the lock is released while the lid still falls. With A and B open, tapping C
    // makes the list A, B, C; A closes and B becomes the oldest.
    mClickedBoxes.front()->MoveLid(false);
    mClickedBoxes.erase(mClickedBoxes.begin());
}

void GiftBoxPuzzleManager::ProcessClickedEntity(Ref<Entity> entiyClicked) {
    if (!TakesInput() || !IsOpen(entiyClicked->boxHandler))
        return;
    PlaySound(_TapSound);
    // A second tap on the chosen thing only makes the sound. If it went on to Choose, the thing
    // would match itself.
    if (entiyClicked != mFirstClicked)
        Schedule(Choose(entiyClicked));
}

Routine GiftBoxPuzzleManager::Choose(Ref<Entity> entity) {
    Lock busy = Busy();
    Ref<Object> thing = entity->Owner();
    if (_CanShowScalingAnim)
        Play(ScaleTo(thing, _FeedbackScaleValue, _FeedbackDuration,
                     {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
    // The thing rises and then grows, one after the other. Halfway through the rise, at 0.5
    // seconds by default, it is drawn in its raised order.
    co_await Play(
        Sequence()
            .Append(LocalMoveYTo(thing, _FeedbackMoveYPos, _MovingFeedbackDuration, {.relative = true}))
            .Append(ScaleTo(thing, _FeedbackScaleValue, _MovingFeedbackDuration))
            .Insert(_MovingFeedbackDuration / 2, [entity] { entity->SetSortingOrder(entity->boxHandler->_EntitySortingOrder); }));
    // The choice is emptied before the two are compared, so that after a match or a mismatch the
    // next tap starts a new pair.
    Ref<Entity> first = std::exchange(mFirstClicked, nullptr);
    if (!first)
        mFirstClicked = entity;
    else if (first->_EntityModel.entityIndex == entity->_EntityModel.entityIndex)
        co_await Match({first, entity});
    else
        co_await Mismatch({first, entity});
}

Routine GiftBoxPuzzleManager::Match(std::array<Ref<Entity>, 2> pair) {
    HideParticles();
    for (const Ref<Entity>& entity : pair) {
        entity->_IsProcessed = true;
        // The endless pulse would work against the shrinking, which starts from a scale of 1.
        TweensOf(entity->Owner()).Kill();
        entity->Owner()->SetScale(1);
        Play(ScaleTo(entity->Owner(), 0, _FeedbackDuration, {.ease = Ease::Linear}));
    }
    co_await Seconds(_FeedbackDuration);
    for (auto [entity, sparks] : {std::pair(pair[0], _ValidEntityParticle0), std::pair(pair[1], _ValidEntityParticle1)}) {
        entity->Owner()->SetActive(false);
        if (sparks) {
            sparks->SetBoardPosition(entity->Owner()->BoardPosition());
            sparks->SetActive(true);
        }
    }
    PlaySound(_ObjectMatch);
    if (!HasPair())
        Completed();
}

bool GiftBoxPuzzleManager::HasPair() const {
    std::set<EntityIndex> kinds;
    // insert reports false for a kind already in the set: with Entity0, Entity1, Entity0, the
    // third thing proves a pair. A single thing left over does not count.
    return std::ranges::any_of(mEntities, [&](const Ref<Entity>& entity) {
        return !entity->_IsProcessed && !kinds.insert(entity->_EntityModel.entityIndex).second;
    });
}

Routine GiftBoxPuzzleManager::Mismatch(std::array<Ref<Entity>, 2> pair) {
    for (const Ref<Entity>& entity : pair)
        Play(PunchScale(entity->Owner(), _PunchScaleValue, 0.5f));
    co_await Seconds(0.5);
    // This also ends the pulses, which the shake leaves running.
    std::ranges::for_each(pair, &Entity::SetInitialPosition);
}

void GiftBoxPuzzleManager::HideParticles() { ShowAll({_ValidEntityParticle0, _ValidEntityParticle1}, false); }

} // namespace Quarrow::DQ::Puzzles::DQ_CH3_SC2_PZ6_Gift_Box_Puzzle
