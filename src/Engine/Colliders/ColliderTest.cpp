/*
 * Checks the shapes that colliders cover and the queries that look for them: at a point, in a
 * circle or box, along a ray, and from collider to collider. Each test writes a small scene as
 * JSON, fetches objects from it by name and compares the answers with values worked out by hand or
 * with a simple reference algorithm. Loading a scene replaces the one before, so one test can go
 * through several. Several tests change an object and query straight away, without a frame
 * between, since queries have to see such changes at once.
 */
#include "Engine/Colliders/Query.h"
#include "Engine/Drawing/SpriteRenderer.h"
#include "Harness/EngineTest.h"

#include <algorithm>
#include <cmath>

using namespace Engine;

namespace {

class Probe : public Component {
public:
    // The scene can fill this filter from JSON, which lets a test use one that was loaded rather
    // than built in code.
    ColliderFilter FIELD(_Sees);
};
COMPONENT(Probe)

using ColliderTest = EngineTest;

// Each case gives the inner part of one JSON object, points that must be covered and points that
// must not. The points lie close to the expected edge. A box of size 2 turned by 45 degrees
// reaches 1.41 along the axes, so (1.3, 0) is inside, while (0.9, 0.9), inside before the turn, is
// now outside.
TEST_F(ColliderTest, FollowsTheObjectAndEverythingAboveIt) {
    struct Case {
        std::string object;
        std::vector<Vec2> inside, outside;
    };
    // A tilt of 60 degrees halves the width, as cos 60 is 0.5, so the edge lies between 0.45 and
    // 0.55. For the L, the child's turn takes (x, y) to (-y, x) and the parent's scale takes that
    // to (2y, x). The notch is then right of 2 and above 1, where (2.2, 1.2) lies.
    for (const auto& [object, inside, outside] : std::vector<Case>{
             {R"("turn": 45, "BoxCollider": {"_Size": [2, 2]})", {{1.3f, 0}, {0, -1.3f}}, {{0.9f, 0.9f}, {1.5f, 0}}},
             {R"("scale": [2, 1], "CircleCollider": {"_Radius": 1})", {{1.9f, 0}, {0, -0.95f}}, {{1.5f, 0.9f}, {0, 1.1f}}},
             {R"("scale": 2, "CircleCollider": {"_Radius": 1, "_Offset": [1, 0]})",
              {{0.1f, 0}, {3.9f, 0}},
              {{-0.1f, 0}, {4.1f, 0}}},
             {R"("CapsuleCollider": {"_Size": [4, 1]})", {{1.9f, 0}, {0, 0.45f}}, {{1.95f, 0.45f}, {0, 0.55f}}},
             {R"("tilt": [0, 60], "BoxCollider": {"_Size": [2, 2]})", {{0.45f, 0.9f}}, {{0.55f, 0}}},
             {R"("scale": [0, 1], "BoxCollider": {"_Size": [2, 2]})", {}, {{0, 0}}},
             {R"("BoxCollider": {})", {}, {{0, 0}}},
             {R"("scale": 0.01, "BoxCollider": {"_Size": [1, 1]})", {{0.0049f, 0}}, {{0.0051f, 0}}},
             // An L under a parent that mirrors and stretches it.
             {R"("scale": [-2, 1], "children": [{"name": "L", "turn": 90, "PolygonCollider": {"_Points":
                 [[0, 0], [0, 2], [1, 2], [1, 1], [2, 1], [2, 0]]}}])",
              {{0.2f, 1.8f}, {3.8f, 0.2f}, {1.8f, 0.8f}},
              {{2.2f, 1.2f}, {-0.2f, 0.2f}}},
         }) {
        Scene("{" + object + "}");
        for (Vec2 point : inside)
            EXPECT_EQ(CollidersAt(point).size(), 1u) << object << " at " << point.x << ", " << point.y;
        for (Vec2 point : outside)
            EXPECT_EQ(CollidersAt(point).size(), 0u) << object << " at " << point.x << ", " << point.y;
    }
}

// Whether a line to the right crosses the outline an odd number of times.
bool IsInside(const std::vector<Vec2>& outline, Vec2 point) {
    bool inside = false;
    for (size_t i = 0; i < outline.size(); i++) {
        Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
        // An edge counts only if its ends lie on different sides of the point's height. That also
        // rules out level edges, for which the division would be by zero, and counts a corner at
        // exactly that height once for an edge that passes through it. For the edge from (0, 0) to
        // (2, 2) and the point (0, 1), the crossing is at x = 1, right of the point, so it toggles
        // the result.
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
            inside = !inside;
    }
    return inside;
}

// Compares the collider with IsInside on random outlines. One collider serves all rounds, so this
// also checks that SetPoints leaves nothing of the previous shape.
TEST_F(ColliderTest, APolygonCoversItsOutlineWhateverItsShape) {
    Scene(R"({"objects": [{"name": "Star", "PolygonCollider": {}}]})");
    auto star = At<PolygonCollider>("Star");
    for (int round = 0; round < 40; round++) {
        std::vector<Vec2> outline, written;
        // The corners go round the origin at equal angles with random distances. With three or
        // more, no step reaches 180 degrees, so the outline may be deeply dented but can't cross
        // itself.
        for (int i = 0, corners = Random::Int(3, 40); i < corners; i++)
            outline.push_back(Direction(360.0f * static_cast<float>(i) / static_cast<float>(corners)) * Random::Float(0.1f, 3));
        for (size_t i = 0; i < outline.size(); i++) {
            written.push_back(outline[i]);
            // Points that add nothing.
            if (Random::Chance(0.2f))
                written.push_back(outline[i]);
            // The middle of the edge to the next corner. The modulo closes the outline, so the
            // last corner pairs with the first.
            if (Random::Chance(0.2f))
                written.push_back(Lerp(outline[i], outline[(i + 1) % outline.size()], 0.5f));
        }
        // Either direction has to give the same area.
        if (Random::Chance(0.5f))
            std::ranges::reverse(written);
        star->SetPoints(written);
        int differences = 0;
        for (int i = 0; i < 400; i++) {
            Vec2 point{Random::Float(-3, 3), Random::Float(-3, 3)};
            // Compared with the plain outline, not with the written one: the extra points and the
            // direction mustn't matter. Mismatches are summed, so a bad round gives one message
            // instead of up to 400.
            differences += star->Contains(point) != IsInside(outline, point);
        }
        EXPECT_EQ(differences, 0) << "round " << round << ", " << outline.size() << " corners";
    }
}

// In the 4 by 2 sprite, the mirrored L covers the right half and the lower half. So (1.8, 0.8) and
// (-1.8, -0.8) are inside, and (-0.2, 0.2) is in the notch.
TEST_F(ColliderTest, WithoutMeasuresItTakesThoseOfItsSprite) {
    auto draw = [&](const std::string& name, const std::string& path) {
        File(name, "<svg xmlns='http://www.w3.org/2000/svg' width='20' height='20'><path d='" + path + "'/></svg>");
        File(name + ".json", R"({"unitsPerPixel": 0.1})");
    };
    draw("l.svg", "M0 0 H10 V10 H20 V20 H0 Z");
    draw("islands.svg", "M0 0 H4 V20 H0 Z M16 0 H20 V20 H16 Z");
    Scene(R"({"objects": [
        {"name": "Box", "SpriteRenderer": {"_Sprite": "l.svg", "_Size": [4, 2]}, "BoxCollider": {}},
        {"name": "Outline", "SpriteRenderer": {"_Sprite": "l.svg", "_Size": [4, 2], "_FlipX": true}, "PolygonCollider": {}},
        {"name": "Islands", "SpriteRenderer": "islands.svg"},
        {"name": "Panel", "UIRect": {"_Size": [3, 1]}, "Image": {}, "BoxCollider": {}}
    ]})");
    EXPECT_EQ(At<BoxCollider>("Box")->Size(), Vec2(4, 2));
    EXPECT_EQ(At<BoxCollider>("Panel")->Size(), Vec2(3, 1)); // a plain area of colour, without a sprite
    auto outline = At<Collider>("Outline");
    EXPECT_TRUE(outline->Contains({1.8f, 0.8f}));
    EXPECT_TRUE(outline->Contains({-1.8f, -0.8f}));
    EXPECT_FALSE(outline->Contains({-0.2f, 0.2f}));
    // The islands are two bars at the left and right edges with a gap between. (-1.8, 0.8) lies in
    // the left bar but in the notch of the L, so it tells the new shape from the old one.
    for (Ref<Sprite> sprite : {At<SpriteRenderer>("Islands")->_Sprite, Ref<Sprite>()}) { // without one, the last counts
        At<SpriteRenderer>("Outline")->_Sprite = sprite;
        EXPECT_TRUE(outline->Contains({-1.8f, 0.8f}));
        EXPECT_FALSE(outline->Contains({0, 0}));
    }
}

TEST_F(ColliderTest, PiecesOfASmallBoardTouchOnlyWhenTheyDo) {
    Scene(R"({"name": "Board", "scale": 0.01, "children": [
        {"name": "A", "BoxCollider": {"_Size": [1, 1]}},
        {"name": "B", "at": [1.02, 0], "PolygonCollider": {"_Points": [[-0.5, -0.5], [0.5, -0.5], [0.5, 0.5], [-0.5, 0.5]]}}
    ]})");
    auto a = At<Collider>("Board/A"), b = At<Collider>("Board/B");
    EXPECT_FALSE(a->Touches(*b));
    // Before this, the gap is 1.02 - 0.5 - 0.5 = 0.02 on the board, which is only 0.0002 in the
    // world. Afterwards they overlap by the same amount. A fixed tolerance in world units could
    // easily swallow both.
    b->SetOffset({-0.04f, 0});
    EXPECT_TRUE(a->Touches(*b));
    EXPECT_EQ(CollidersTouching(*a), ColliderList{b});
    b->SetEnabled(false);
    EXPECT_FALSE(a->Touches(*b));
}

// The hits have to come sorted by distance, which the order of the objects in the scene doesn't
// give.
TEST_F(ColliderTest, RaysMeetTheNearestFirstAndTellItsNormal) {
    Scene(R"({"objects": [
        {"name": "Far", "at": [6, 0], "CircleCollider": {"_Radius": 1}},
        {"name": "Turned", "at": [3, 0], "turn": 45, "BoxCollider": {"_Size": [1, 1]}},
        {"name": "Around", "at": [0.4, 0.1], "scale": [-1, 1], "BoxCollider": {"_Size": [1, 1]}},
        {"name": "Wall", "scale": [-1, 1], "EdgeCollider": {"_Points": [[-8, -1], [-8, 1]]}},
        {"name": "Beside", "at": [3, 3], "BoxCollider": {"_Size": [1, 1]}}
    ]})");
    // The direction has length 2, yet distances are expected in world units, so its length mustn't
    // count.
    auto hits = CollidersAlong({0, 0.1f}, {2, 0}, 20);
    struct Expected {
        std::string name;
        float distance;
        Vec2 normal;
    };
    // Around contains the start, so its distance is 0 and its normal points against the ray.
    // Turned has its left corner at 3 - 0.707, and at height 0.1 its edge is 0.1 further right.
    // The circle is met at 6 - sqrt(1 - 0.1 * 0.1). The wall, written at -8, is mirrored to 8.
    std::vector<Expected> expected{{"Around", 0, {-1, 0}},
                                   {"Turned", 3 - std::sqrt(0.5f) + 0.1f, Direction(135)},
                                   {"Far", 6 - std::sqrt(0.99f), {-std::sqrt(0.99f), 0.1f}},
                                   {"Wall", 8, {-1, 0}}};
    ASSERT_EQ(hits.size(), expected.size());
    for (size_t i = 0; i < hits.size(); i++) {
        EXPECT_EQ(hits[i].collider->Owner()->Name(), expected[i].name);
        EXPECT_NEAR(hits[i].distance, expected[i].distance, 1e-4f) << expected[i].name;
        EXPECT_NEAR(Distance(hits[i].normal, expected[i].normal), 0, 1e-3f) << expected[i].name;
        EXPECT_NEAR(Distance(hits[i].point, {hits[i].distance, 0.1f}), 0, 1e-4f) << expected[i].name;
    }
    // Turned begins at about 2.39, beyond the length of 2, so only Around is left.
    EXPECT_EQ(CollidersAlong({0, 0.1f}, {2, 0}, 2).size(), 1u);
    EXPECT_EQ(CollidersAlong({3, 3}, {0, 0}, 1).size(), 1u) << "a ray without a direction looks at its point";

    // Whatever its parts are.
    Scene(R"({"at": [5, 0], "CapsuleCollider": {"_Size": [4, 1]}})");
    EXPECT_NEAR(CollidersAlong({0, 0}, {1, 0}, 20).at(0).distance, 3, 1e-4f);
    // A star drawn in one stroke, so its outline crosses itself. The point is in its top spike.
    Scene(R"({"PolygonCollider": {"_Points": [[0, 3], [2, -3], [-3, 1], [3, 1], [-2, -3]]}})");
    EXPECT_EQ(CollidersAt({0, 2}).size(), 1u);
}

TEST_F(ColliderTest, QueriesGoByLayerDepthAndFilterAndSeeWhatHasJustChanged) {
    Scene(R"({"objects": [
        {"name": "Back", "Particles": {"_Order": 9}, "SpriteRenderer": {}, "BoxCollider": {"_Size": [2, 2]}},
        {"name": "Node", "layer": "Node", "at": [0, 0, -4], "BoxCollider": {"_Size": [2, 2]}},
        {"name": "Front", "BoxCollider": {"_Size": [2, 2], "_Order": 3}},
        {"name": "Probe", "Probe": {"_Sees": {"_Layers": ["Node", "Wire"], "_MaxDepth": -1}}}
    ]})");
    auto names = [](const ColliderList& colliders) {
        std::string all;
        for (const Ref<Collider>& collider : colliders)
            all += collider->Owner()->Name() + " ";
        return all;
    };
    // Front leads because of its order of 3, although Node is at depth -4. Back comes last, so the
    // order 9 of its Particles isn't the one that counts.
    EXPECT_EQ(names(CollidersAt({0, 0})), "Front Node Back ");
    EXPECT_EQ(names(CollidersInCircle({1.5f, 0}, 0.6f, {{"Default"}})), "Front Back ");
    EXPECT_EQ(names(CollidersAt({0, 0}, At<Probe>("Probe")->_Sees)), "Node ");
    // The turn matters: unturned, this box would begin at x = 1.5 and miss both. Turned by 45
    // degrees it reaches left to 2 - 1.5 * 0.707 = 0.94, just inside their edge at 1. The least
    // depth of -1 leaves out Node at -4.
    EXPECT_EQ(names(CollidersInBox({2, 0}, {1, 2}, 45, {._MinDepth = -1})), "Front Back ");
    auto isBack = [](const Collider& collider) { return collider.Owner()->Name() == "Back"; };
    EXPECT_EQ(names(CollidersAt({0, 0}, {.accepts = isBack})), "Back ");

    // No frame runs between these changes and the queries below.
    play.Find("Front")->SetPosition({5, 0});
    At<BoxCollider>("Back")->SetSize({0.5f, 0.5f});
    At<Collider>("Node")->SetEnabled(false);
    EXPECT_EQ(names(CollidersAt({0, 0})), "Back ");
    EXPECT_EQ(names(CollidersAt({0.9f, 0})), "");
    EXPECT_EQ(names(CollidersAt({5, 0})), "Front ");
}

// Both boxes share their centre, so they overlap whatever their sizes, even if a thin upright one
// crosses a thin flat one and no corner lies inside the other.
TEST_F(ColliderTest, ABoxMeetsTheBoxThatItLiesCentredOn) {
    Scene(
        R"({"objects": [{"name": "Slot", "BoxCollider": {"_Size": [1, 1]}}, {"name": "Piece", "BoxCollider": {"_Size": [1, 1]}}]})");
    auto slot = At<BoxCollider>("Slot"), piece = At<BoxCollider>("Piece");
    int misses = 0;
    for (int i = 0; i < 3000; i++) {
        Vec2 place{Random::Float(-9, 9), Random::Float(-5, 5)};
        for (const auto& box : {slot, piece}) {
            box->Owner()->SetPosition(place);
            box->SetSize({static_cast<float>(Random::Int(2, 30)) / 10, static_cast<float>(Random::Int(2, 30)) / 10});
        }
        misses += !piece->Touches(*slot);
    }
    EXPECT_EQ(misses, 0);
}

} // namespace
