#include "DanceEntity.h"

#include "Harness/EngineTest.h"

namespace DanceEntityTests {

class Ball : public DancePart {};
class Entity : public DanceEntity {};
COMPONENT(Ball)
COMPONENT(Entity)

class DanceEntityTest : public EngineTest {
protected:
    Ref<DanceEntity> Make(const std::string& token) {
        Scene(R"({ "name": "Entity", "children": [ { "name": "Ball0", "DanceEntityTests.Ball": {} },
                { "name": "Ball1", "DanceEntityTests.Ball": {} } ],
            "DanceEntityTests.Entity": { "_EntityIndex": ")" +
              token + R"(", "_EntityTransform": ".", "_ContainsTapAndHoldSubchild": true,
                "_MovingEntitySubChilds": ["./Ball0", "./Ball1"] } })");
        Ref<DanceEntity> entity = play.Find("Entity")->Get<DanceEntity>();
        entity->_ContainsSubChilds = token.starts_with("P");
        return entity;
    }

    // 0 and 1: that ball comes to the line, or leaves it. t: a tap; d: the second tap of a quick pair; h: a hold begins; u: it
    // ends; x: the whole leaves. Gives each verdict as - for nothing, p for a part, H for a hit and M for a miss.
    static std::string Pass(DanceEntity& entity, const std::string& events) {
        std::string verdicts;
        auto add = [&](DanceEntity::Verdict verdict) { verdicts += "-pHM"[static_cast<int>(verdict)]; };
        for (char event : events) {
            if (event == 't' || event == 'd')
                add(entity.Tap(event == 't' ? 1 : 2, 1));
            else if (event == 'h')
                entity.Hold();
            else if (event == 'u')
                entity.LetGo();
            else if (event == 'x')
                add(entity.Leave());
            else if (Ref<DancePart> part = entity._MovingEntitySubChilds[event - '0'];
                     !std::exchange(part->isOnLine, !part->isOnLine))
                continue;
            else
                add(entity.Leave(part));
        }
        return verdicts;
    }
};

TEST_F(DanceEntityTest, WhatThePlayerDoesDecidesWhetherItIsHit) {
    struct Case {
        std::string token, events, verdicts;
    };
    for (const Case& c : {Case{"R1", "tx", "H-"},
                          {"R1", "x", "M"},
                          {"R1", "ttx", "HM-"}, // it stays hit
                          {"R1", "dtx", "MMM"}, // one wrong tap, and it can't be hit any more
                          {"R2", "tx", "-M"},   // nobody knows such a token
                          {"P1", "0t01t1x", "p-H--"},
                          {"P1", "01tt01x", "pH---"}, // both at once: the first comes first
                          {"P1", "0dt01t1x", "-p-H--"},
                          {"P1", "0t0t1t1x", "p-M-M-"}, // the tap comes between the balls
                          {"P1", "001t1x", "M---"},     // the second can't save it
                          {"P7", "0t01t1x", "-M---"},
                          {"Y1", "0h01x", "-H"},
                          {"Y1", "0h0u1x", "-M"},
                          {"Y1", "0huh0x", "-M"},
                          {"Y1", "h00x", "-M"}, // too early
                          {"Y1", "t0t0x", "---M"},
                          {"", "0t0x", "--M"}}) {
        Ref<DanceEntity> entity = Make(c.token);
        EXPECT_EQ(Pass(*entity, c.events), c.verdicts) << c.token << " " << c.events;
        entity->ResetEntity();
        EXPECT_FALSE(entity->WasHit());
    }
    Ref<DanceEntity> practised = Make("R1");
    practised->isForTutorial = true;
    EXPECT_EQ(Pass(*practised, "dtx"), "-H-");
}

} // namespace DanceEntityTests
