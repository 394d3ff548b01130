/*
 * Drags a chip with a simulated pointer and checks taps, interrupted drags, depth and reach. The
 * chip lies in a tray of scale 0.5, so a movement of 1 on the board is 2 in the chip's places.
 * Chip counts its calls and notes its depth in Dragged, for the tests to read.
 */
#include "Games/Mechanics/Draggable.h"

#include "Harness/EngineTest.h"

namespace Trial {

class Chip : public TapOrDrag {
public:
    bool takesDrags = true;
    std::optional<Vec2> catchesAt;
    int taps = 0, drops = 0;
    // Not 0, so that the 0 expected later proves that Dragged has run.
    float depthInDrag = -1;

private:
    bool Grip() override {
        if (takesDrags)
            RaiseOrder(Get<SpriteRenderer>(), 9);
        return takesDrags;
    }
    void Dragged() override {
        depthInDrag = Owner()->LocalDepth();
        if (catchesAt && IsNear(*catchesAt, 0.5f))
            PutOn(*catchesAt);
    }
    void LetGo(bool) override { drops++; }
    void Tapped() override { taps++; }
};
COMPONENT(Chip)

class DraggableTest : public EngineTest {
protected:
    void SetUp() override {
        Scene(R"({ "name": "Board", "Group": {}, "children": [
            { "name": "Marker", "at": [1, 2] },
            { "name": "Tray", "scale": 0.5, "children": [
                { "name": "Chip", "SpriteRenderer": { "_Order": 3 }, "BoxCollider": { "_Size": [4, 4] }, "Trial.Chip": {} } ] } ] })");
        chip = world.FindComponent<Chip>();
    }

    Ref<Chip> chip;
};

TEST_F(DraggableTest, ADragIsNoTapEvenWhenItIsRefused) {
    play.RunText("drag Chip by 0.5,0");
    chip->takesDrags = false;
    play.RunText("drag Chip by 0.5,0");
    EXPECT_EQ(chip->taps, 0);
    // Only the drag that was taken ends in LetGo.
    EXPECT_EQ(chip->drops, 1);
    play.RunText("tap Chip");
    EXPECT_EQ(chip->taps, 1);
}

TEST_F(DraggableTest, ADragThatIsCutShortIsUndoneUnlessThePieceWasCaughtOnTheWay) {
    play.RunText("press Chip \n move by 3,0 \n expect Chip _Order 9");
    Pointer::Current().EndPress();
    // Chip never calls RestoreOrder itself, so the order of 3 is the work of OnEndDrag.
    play.RunText("release \n expect Chip at 0,0 \n expect Chip _Order 3");

    chip->catchesAt = {4, 0};
    // The first move brings it to {4, 0}, where PutOn drops the grip. So the second moves nothing,
    // and the forced end has no grip to undo.
    play.RunText("press Chip \n move by 2,0 \n move by 1,1");
    Pointer::Current().EndPress();
    EXPECT_EQ(chip->Place(), Vec2(4, 0));
    EXPECT_EQ(chip->drops, 2);
}

TEST_F(DraggableTest, APieceLiesInFrontOfItsLikeUntilItHasGlidedBack) {
    auto depth = [this] { return chip->Owner()->LocalDepth(); };
    // This endless tween would keep IsGliding true for good, so the depth has to follow the
    // glide's own ticket.
    chip->Play(LocalTurnTo(chip->Owner(), 10, 1, {.loops = -1})); // it may also sway all the time
    play.RunText("press Chip \n move by 3,0 \n move by 1,0");
    const float held = depth();
    EXPECT_GT(held, -0.01f);         // a cover in front of it stays there
    EXPECT_EQ(chip->depthInDrag, 0); // only the drawing sees it
    play.RunText("release");
    chip->GlideTo(chip->TakenFrom(), 0.5f);
    play.Wait(0.2);
    EXPECT_LT(held, depth()); // what is held passes above what glides
    EXPECT_LT(depth(), 0);
    play.Wait(0.5);
    EXPECT_EQ(depth(), 0);
}

TEST_F(DraggableTest, ItFindsPlacesInItsParentsFrame) {
    // The distances are 3, 1.41, 1.2 and 1.2. Within 1.5, {1, 1} comes first in the list, and the
    // nearest is the earlier of the two at 1.2. A reach of 1.1 gets none, and a bound of 1
    // includes 1 itself.
    const std::vector<Vec2> places = {{3, 0}, {1, 1}, {0, 1.2f}, {1.2f, 0}};
    EXPECT_EQ(chip->FirstInReach(places, 1.5f), places[1]);
    EXPECT_EQ(chip->NearestInReach(places, 1.5f), places[2]);
    EXPECT_EQ(chip->FirstInReach(places, Vec2(1, 1)), places[1]);
    EXPECT_EQ(chip->NearestInReach(places, 1.1f), std::nullopt);
    EXPECT_EQ(chip->NearestInReach(std::vector<Vec2>(), 9.0f), std::nullopt);
    EXPECT_EQ(chip->PlaceOf(play.Find("Marker")), Vec2(2, 4));
    EXPECT_EQ(chip->FromBoardUnits(1), 2);
}

} // namespace Trial
