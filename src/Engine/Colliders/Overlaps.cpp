#include "Engine/Colliders/Overlaps.h"

#include "Engine/Colliders/ColliderTree.h"
#include "Engine/Core/Objects/World.h"

#include <algorithm>

namespace Engine {

INTERFACE(OverlapHandler)

static int LevelOf(const Collider& collider) {
    int level = 0;
    for (const Object* object = collider.Owner(); object; object = object->Parent())
        level++;
    return level;
}

Overlaps::Overlaps() {
    World::Current().On(Phase::Overlaps, [this] { Update(true); });
}

void Overlaps::Update(bool withStays) {
    auto& tree = World::Current().Part<ColliderTree>();
    tree.Follow();
    mPass++;
    std::vector<News> news;
    auto meet = [&](Collider& own, Collider& other) {
        auto [side, isNew] = mSides.try_emplace({own.Number(), other.Number()}, Side{&own, &other, mPass, {}});
        side->second.pass = mPass;
        if (isNew || (withStays && !side->second.told.empty()))
            news.push_back({isNew ? Kind::Enter : Kind::Stay, LevelOf(own), side->first});
    };
    for (Collider* trigger : tree.All()) {
        if (!trigger->_IsTrigger || !trigger->_ReportsOverlaps)
            continue;
        tree.ForEachIn(trigger->Bounds(), [&](Collider& other) {
            bool isSecondLook = other._IsTrigger && other.Number() < trigger->Number();
            if (isSecondLook || !other._ReportsOverlaps || other.Owner() == trigger->Owner() || !trigger->Touches(other))
                return;
            meet(*trigger, other);
            meet(other, *trigger);
        });
    }
    for (const auto& [key, side] : mSides)
        if (side.pass != mPass)
            news.push_back({Kind::Leave, LevelOf(*side.own), key});
    Tell(std::move(news));
}

void Overlaps::Leave(const Collider& collider) {
    std::vector<News> news;
    for (auto side = mSides.lower_bound({collider.Number(), 0}); side != mSides.end() && side->second.own == &collider; ++side) {
        news.push_back({Kind::Leave, LevelOf(collider), side->first});
        news.push_back({Kind::Leave, LevelOf(*side->second.other), {side->first.second, side->first.first}});
    }
    Tell(std::move(news));
}

void Overlaps::Tell(std::vector<News> all) {
    static constexpr void (OverlapHandler::*cCalls[])(const Overlap&) = {
        &OverlapHandler::OnOverlapLeave, &OverlapHandler::OnOverlapEnter, &OverlapHandler::OnOverlapStay};
    std::ranges::stable_sort(all, {}, [](const News& news) { return std::pair(news.kind, news.level); });
    // Whatever a handler does, it may part this pair or others: each is looked up again.
    auto find = [&](const News& news) {
        auto side = mSides.find(news.side);
        return side == mSides.end() || side->second.hasLeft ? nullptr : &side->second;
    };
    for (const News& news : all) {
        Side* side = find(news);
        if (!side)
            continue;
        Overlap overlap{side->own, side->other};
        side->hasLeft = news.kind == Kind::Leave;
        for (const auto& handler :
             news.kind == Kind::Enter ? overlap.own->Owner()->GetAll<OverlapHandler>() : std::vector(side->told)) {
            if (news.kind != Kind::Leave && !find(news))
                break;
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
