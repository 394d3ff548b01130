/*
 * Moves jewels round two loops and between them. SetUp notes the places of each loop and hangs a
 * jewel in each holder; from then on the places stay and the holders wander. A button reorders the
 * list of holders first, and then animates each to the place that has its index. Turns and
 * exchanges lock input while they run, and only an exchange is followed by the check for the
 * solution, as a turn leaves each jewel in its loop.
 */
#include "JewelLoops.h"

#include "Games/Mechanics/CarryRound.h"

#include <numeric>

namespace Games {

INTERFACE(Jewel)

constexpr size_t cJewels = 11; // the number of jewels in each loop

JewelLoops::JewelLoops(PuzzleRules rules) : Puzzle(std::move(rules)) {
    mRules.resetsWhileBusy = false;
    mRules.restAfterReset = 0.5f;
}

bool JewelLoops::SetUp() {
    // The shortest list decides. Spare holders are cut off below, and spare records are never
    // read.
    if (std::min({_leftPartParent.size(), _rightPartParent.size(), LeftPartInfo().size(), RightPartInfo().size()}) < cJewels)
        return WrongData("each loop needs {} holders, and as many jewels", cJewels);
    _leftPartParent.resize(cJewels);
    _rightPartParent.resize(cJewels);
    mLeft = MakeLoop(_leftPartParent, _LeftAreaParent, _LeftSwapTransform);
    mRight = MakeLoop(_rightPartParent, _RightAreaParent, _RightSwapTransform);
    MakeJewels(mLeft, LeftPartInfo(), 0);
    MakeJewels(mRight, RightPartInfo(), cJewels);
    return true;
}

JewelLoops::Loop JewelLoops::MakeLoop(const std::vector<Ref<Object>>& holders, Ref<Object> area, Ref<Object> exchange) const {
    Loop loop = {.area = area, .exchange = exchange, .holders = holders};
    auto fromExchange = [&](Vec2 place) { return Distance(place, exchange->PositionIn(area)); };
    for (const Ref<Object>& holder : holders)
        loop.places.push_back(holder->LocalPosition());
    // The exchange happens at the place nearest to its marker, measured in the area's own
    // coordinates like the places. Of two equally near, the first counts.
    loop.exchangeAt = std::ranges::min_element(loop.places, {}, fromExchange) - loop.places.begin();
    return loop;
}

// Pictures are numbered on through both loops: the right one starts at 11, so its third jewel gets
// picture 13.
void JewelLoops::MakeJewels(const Loop& loop, const std::vector<JewelRecord>& records, int firstPicture) {
    for (int i = 0; const Ref<Object>& holder : loop.holders) {
        Ref<Jewel> jewel = Spawn(_entityPrefab, holder, {});
        jewel->Owner()->SetScale(0.85f);
        jewel->isLeftPart = records[i]._entityInfo._IsLeftPart;
        jewel->_spr->_Sprite = JewelSprite(firstPicture + i++);
    }
}

void JewelLoops::LayOut() {
    // Moves reorder only the copies in the loops, so the lists of the parents still have the order
    // of the start.
    mLeft.holders = _leftPartParent;
    mRight.holders = _rightPartParent;
}

void JewelLoops::RotateParticularPart(int partIndex) {
    if (!TakesInput())
        return;
    PlaySound(iconsMovement);
    Schedule(ShowPressedStateOfButton(partIndex == 0 ? 0 : 1));
    Schedule(Turn(partIndex));
}

void JewelLoops::SwapEntities() {
    if (!TakesInput())
        return;
    Schedule(ShowPressedStateOfButton(2));
    Schedule(Exchange());
}

Routine JewelLoops::ShowPressedStateOfButton(int id) {
    PlaySound(buttonPress);
    if (id >= std::ssize(_ButtonSprites) || !_ButtonSprites[id])
        co_return;
    // Keeps the plain picture to put it back. tapDuration must stay below the second for which a
    // move locks input, or a second press could take the pressed picture for the plain one.
    Ref<Sprite> plain = std::exchange(_ButtonSprites[id]->_Sprite, PressedSprite(id));
    co_await Seconds(tapDuration);
    _ButtonSprites[id]->_Sprite = plain;
}

Routine JewelLoops::Turn(int partIndex) {
    Lock busy = Busy(), dead = DeadButtons();
    Loop& loop = partIndex == 0 ? mLeft : mRight;
    // The path 0, 1, 2 up to 10, by which CarryRound shifts the holders one place along the whole
    // loop.
    std::array<int, cJewels> once;
    std::iota(once.begin(), once.end(), 0);
    CarryRound(loop.holders, once);
    for (int place : once)
        Play(LocalMoveTo(loop.holders[place], loop.places[place], 1));
    co_await Seconds(1);
}

Routine JewelLoops::Exchange() {
    Lock busy = Busy(), dead = DeadButtons();
    PlaySound(iconsSwapping);
    // The lists change first, so each loop already names its new holder. That one is still a child
    // of the other area, so it is moved in board coordinates.
    std::swap(mLeft.holders[mLeft.exchangeAt], mRight.holders[mRight.exchangeAt]);
    for (const Loop* loop : {&mLeft, &mRight})
        Play(BoardMoveTo(loop->holders[loop->exchangeAt], loop->exchange->BoardPosition(), 0.5f));
    co_await Seconds(0.5);
    for (const Loop* loop : {&mLeft, &mRight}) {
        Ref<Object> holder = loop->holders[loop->exchangeAt];
        // The places count from the loop's own area. Without the new parent, the next turn would
        // move this holder to a wrong spot.
        holder->SetParent(loop->area);
        holder->SetLocalPosition(loop->places[loop->exchangeAt]);
    }
    co_await Seconds(0.5);
    CheckForPuzzleComplete();
}

void JewelLoops::CheckForPuzzleComplete() {
    if (std::ranges::all_of(mLeft.holders, [](const Ref<Object>& holder) { return holder->GetBelow<Jewel>()->isLeftPart; }))
        Completed();
}

} // namespace Games
