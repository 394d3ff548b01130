/*
 * Turns the colliders' positions into enter, stay and leave calls. Each pair is kept as two sides,
 * one for each collider's handlers. Update finds the pairs that overlap now, compares them with
 * the stored sides and gathers news, and Tell sorts the news and calls the handlers. Leave does
 * the same for a single collider that is being switched off. Handlers may change the world and so
 * re-enter this code, which is why news holds keys instead of pointers to sides.
 */
#include "Engine/Colliders/Overlaps.h"

#include "Engine/Colliders/ColliderTree.h"
#include "Engine/Core/Objects/World.h"

#include <algorithm>

namespace Engine {

INTERFACE(OverlapHandler)

// If a board has kept its size for so long, it has finished growing.
static constexpr double cSettled = 1.5 * World::cLongestFrame;

static int LevelOf(const Collider& collider) {
    int level = 0;
    for (const Object* object = collider.Owner(); object; object = object->Parent())
        level++;
    return level;
}

// Those of the nearest object that has any, from the collider's own upwards.
static std::vector<Ref<OverlapHandler>> HandlersOf(const Collider& collider) {
    std::vector<Ref<OverlapHandler>> handlers;
    for (const Object* object = collider.Owner(); object && handlers.empty(); object = object->Parent())
        handlers = object->GetAll<OverlapHandler>();
    return handlers;
}

Overlaps::Overlaps() {
    World::Current().On(Phase::Overlaps, [this] { Update(); });
}

void Overlaps::WatchBoards(const std::vector<Collider*>& colliders) {
    // The map is rebuilt on each check, which forgets boards without colliders. A board seen for
    // the first time gets the current time, so it counts as resized at first, just like one whose
    // scale has changed.
    std::map<int64_t, BoardSize> known = std::exchange(mBoards, {});
    for (const Collider* collider : colliders) {
        Ref<Object> board = collider->Board();
        if (!board || mBoards.contains(board->Id()))
            continue;
        BoardSize size{board->WorldScale(), World::Current().Now()};
        auto was = known.find(board->Id());
        mBoards[board->Id()] = was != known.end() && was->second.scale == size.scale ? was->second : size;
    }
}

// A growing or shrinking board moves over what is behind it. Its overlaps with colliders outside don't change until it has its
// size.
bool Overlaps::AreTogether(const Collider& a, const Collider& b) const {
    if (!a.IsActive() || !b.IsActive() || !(a._IsTrigger || b._IsTrigger) || !a._ReportsOverlaps || !b._ReportsOverlaps ||
        a.Owner() == b.Owner())
        return false;
    auto isResized = [&](const Object* board) {
        auto size = board ? mBoards.find(board->Id()) : mBoards.end();
        return size != mBoards.end() && World::Current().Now() - size->second.changed < cSettled;
    };
    // Only pairs across boards are frozen: they stay together or apart as mSides has them.
    // Colliders on the same board are still compared by shape.
    if (Ref<Object> ofA = a.Board(), ofB = b.Board(); ofA != ofB && (isResized(ofA) || isResized(ofB)))
        return mSides.contains({a.Number(), b.Number()});
    return a.Meets(b);
}

void Overlaps::Update() {
    auto& tree = World::Current().Part<ColliderTree>();
    WatchBoards(tree.All());
    // Without a trigger nothing new can begin, but sides that are still stored need their leave.
    if (mSides.empty() && std::ranges::none_of(tree.All(), &Collider::_IsTrigger))
        return;
    tree.Follow();
    mPass++;
    std::vector<News> news;
    auto meet = [&](Collider& own, Collider& other) {
        auto [side, isNew] = mSides.try_emplace({own.Number(), other.Number()}, Side{&own, &other, mPass, {}});
        side->second.pass = mPass;
        // A side that no handler heard of gets no stay.
        if (isNew || !side->second.told.empty())
            news.push_back({isNew ? Kind::Enter : Kind::Stay, LevelOf(own), side->first});
    };
    for (Collider* trigger : tree.All()) {
        if (!trigger->_IsTrigger || !trigger->_ReportsOverlaps)
            continue;
        tree.ForEachIn(trigger->Bounds(), [&](Collider& other) {
            // Two triggers find each other twice. Of the numbers 3 and 5, the pair is taken when 3
            // looks and skipped when 5 does.
            bool isSecondLook = other._IsTrigger && other.Number() < trigger->Number();
            if (isSecondLook || !AreTogether(*trigger, other))
                return;
            meet(*trigger, other);
            meet(other, *trigger);
        });
    }
    for (const auto& [key, side] : mSides)
        if (side.pass != mPass && !side.hasLeft && !AreTogether(*side.own, *side.other))
            news.push_back({Kind::Leave, LevelOf(*side.own), key});
    Tell(std::move(news));
}

void Overlaps::Leave(const Collider& collider) {
    std::vector<News> news;
    // Keys are sorted by the own number first, so a collider's sides lie next to each other: for
    // 4, say (4, 2) and (4, 7).
    for (auto side = mSides.lower_bound({collider.Number(), 0}); side != mSides.end() && side->second.own == &collider; ++side) {
        news.push_back({Kind::Leave, LevelOf(collider), side->first});
        news.push_back({Kind::Leave, LevelOf(*side->second.other), {side->first.second, side->first.first}});
    }
    Tell(std::move(news));
}

void Overlaps::Tell(std::vector<News> all) {
    // Indexed by Kind, so the order has to match that enum.
    static constexpr void (OverlapHandler::* cCalls[])(const Overlap&) = {
        &OverlapHandler::OnOverlapLeave, &OverlapHandler::OnOverlapEnter, &OverlapHandler::OnOverlapStay};
    std::ranges::stable_sort(all, {}, [](const News& news) { return std::pair(news.kind, news.level); });
    // A handler may end this overlap or others. So each one is looked up again.
    auto find = [&](const News& news) {
        auto side = mSides.find(news.side);
        return side == mSides.end() || side->second.hasLeft ? nullptr : &side->second;
    };
    for (const News& news : all) {
        Side* side = find(news);
        if (!side)
            continue;
        Overlap overlap{side->own, side->other};
        // Set before the calls, so that a handler that switches a collider off can't cause a
        // second leave for this side.
        side->hasLeft = news.kind == Kind::Leave;
        for (const auto& handler : news.kind == Kind::Enter ? HandlersOf(*overlap.own) : std::vector(side->told)) {
            // An enter or stay stops as soon as a handler has ended the overlap. A leave goes on
            // to all that heard the enter.
            if (news.kind != Kind::Leave && !find(news))
                break;
            // Noted before the call: if the handler ends the overlap during its enter, it still
            // gets the leave, and those not yet reached get neither.
            if (news.kind == Kind::Enter)
                find(news)->told.push_back(handler);
            if (handler)
                Guard(static_cast<Component*>(handler.Life()),
                      [&] { (handler.Get()->*cCalls[static_cast<int>(news.kind)])(overlap); });
        }
    }
    for (const News& news : all)
        if (news.kind == Kind::Leave)
            mSides.erase(news.side);
}

} // namespace Engine
