/*
 * Builds the dials, the bar and the spheres from data, and moves spheres between sockets when the
 * bar shifts. A sphere has two separate ties: its parent decides what it moves with, and its
 * dialNode decides which socket counts as taken. A shift hands the spheres to the bar and finds
 * their new sockets by position, but they stay children of the bar until a dial is gripped.
 * ValidateSolution reads dialNode alone, so it has to run after each change of it.
 */
#include "StoneConsole.h"

namespace com::quarrow::kh2::ConsolePuzzle {

DATA_ASSET(SphereDialData)
DATA_ASSET(SphereData)
COMPONENT(SphereNode)
COMPONENT(Sphere)
COMPONENT(SphereDial)
COMPONENT(StoneBar)
COMPONENT(MoveBarButton)
COMPONENT(ConsolePuzzleManager)

static constexpr int cBarNodes = 9, cMiddleNode = 4;
static constexpr float cBarSpacing = 0.9f;                  // units
static constexpr float cTargetSpacing = 90, cSoundTurn = 6; // degrees
static constexpr float cMoveSeconds = 1, cShakeSeconds = 0.16f, cShakeWidth = 0.05f;

// ---- Sockets and spheres ----

void SphereNode::AddGlow() {
    if (nodeGlowPrefab)
        mGlow = Spawn(nodeGlowPrefab, Owner());
}

// Changes both the socket on record and the parent. The bar calls PutOn instead, because its own
// nodes are plain objects and must not count as sockets of a dial.
void Sphere::LieIn(const Ref<SphereNode>& node) {
    dialNode = node;
    PutOn(node->Owner());
}

void Sphere::PutOn(const Ref<Object>& node) {
    Owner()->SetParent(node);
    Owner()->SetLocalPosition({});
    Owner()->SetLocalAngle(0);
}

// ---- A dial ----

// The first dial has its last socket in the middle.
void SphereDial::InitSphereDial(const SphereDialData::SphereDialInfo& info, bool isTarget) {
    SetShown(dialGlow, false);
    // The first dial can't divide by its socket count, since the middle one takes no share of the
    // circle: five sockets lie at 0, 90, 180 and 270 degrees and in the centre. Another dial with
    // six sockets gets 60 degrees. LetGo snaps to the same spacing.
    mNodeSpacing = isTarget ? cTargetSpacing : 360 / static_cast<float>(info.sphereNodeCount);
    for (int i = 0; i < info.sphereNodeCount; i++) {
        bool isCentre = isTarget && i == info.sphereNodeCount - 1;
        Vec2 place = Direction(mNodeSpacing * static_cast<float>(i)) * info.dialRadius;
        spawnedDialNodes.push_back(Spawn(nodePrefab, Owner(), isCentre ? Vec2() : place));
        if (isTarget)
            spawnedDialNodes.back()->AddGlow();
    }
}

bool SphereDial::Grip() {
    if (!Game()->TakesInput())
        return false;
    // After a shift the spheres still hang from the bar and would stay behind when the dial turns.
    // Those whose dialNode is one of this dial's sockets become its children here, before the
    // first turn.
    for (const Ref<Sphere>& sphere : Game()->Spheres()) // the bar may have brought it
        if (std::ranges::count(spawnedDialNodes, sphere->dialNode))
            sphere->LieIn(sphere->dialNode);
    SetShown(dialGlow, true);
    return true;
}

void SphereDial::Turn(float degrees) {
    Turnable::Turn(degrees);
    if (HasTurnedBy(cSoundTurn))
        Game()->sounds.PlayUnlessPlaying(Game()->rotateDial);
}

void SphereDial::LetGo(bool forced) {
    SetShown(dialGlow, false);
    if (forced)
        return TurnBack();
    // Sockets must come to rest where sockets lay before, or the bar's nodes would no longer meet
    // them. With a spacing of 60, a release at 80 degrees goes to 60, and one at 100 goes to 120.
    // The spheres keep their sockets, so no validation is needed.
    Owner()->SetAngle(NearestMultiple(Owner()->Angle(), mNodeSpacing));
}

// ---- The bar ----

void StoneBar::InitStoneBar() {
    for (int i = 0; i < cBarNodes; i++)
        mNodes.push_back(Spawn(nodePrefab, Owner(), {cBarSpacing * static_cast<float>(i - cMiddleNode), 0}));
}

void StoneBar::BackToStart() {
    Owner()->SetLocalPosition({});
    mMiddleNode = cMiddleNode;
}

// Measured between two nodes on the board and not taken from cBarSpacing, so that it can be
// compared with other board positions. InitStoneBar must have run.
Vec2 StoneBar::Step() const { return mNodes[1]->BoardPosition() - mNodes[0]->BoardPosition(); }

Ref<Object> StoneBar::NodeUnder(const Sphere& sphere) const {
    auto found = std::ranges::find_if(mNodes, [&](const Ref<Object>& node) {
        // The limit is half a step, so a sphere can't be near enough to two nodes at once.
        return Distance(node->BoardPosition(), sphere.Owner()->BoardPosition()) < SamePlace();
    });
    return found == mNodes.end() ? Ref<Object>() : *found;
}

Routine StoneBar::Shift(int direction) {
    // The bar may stand at most one step from its start. From node 4, direction 1 brings node 3 to
    // the middle; a second such step would bring node 2, which is two away, and is refused.
    bool canMove = std::abs(mMiddleNode - direction - cMiddleNode) <= 1;
    const Vec2 way = Step() * static_cast<float>(direction);
    // One sphere without a socket a step further on is enough to stop the whole bar.
    for (const Ref<Sphere>& sphere : Game()->Spheres())
        if (Ref<Object> node = NodeUnder(*sphere); node && !Game()->NodeAt(node->BoardPosition() + way))
            canMove = false;
    co_await (canMove ? MoveBar(direction) : ShakeBar());
}

Routine StoneBar::MoveBar(int direction) {
    std::vector<Ref<Sphere>> carried;
    for (const Ref<Sphere>& sphere : Game()->Spheres())
        if (Ref<Object> node = NodeUnder(*sphere)) {
            // As a child of the bar's node the sphere travels along. Its dialNode is emptied so
            // that the old socket doesn't count as taken on the way.
            sphere->PutOn(node);
            sphere->dialNode = {};
            carried.push_back(sphere);
        }
    Game()->ValidateSolution(); // the sockets that they leave go dark
    mMiddleNode -= direction;
    Puzzle::PlaySound(Game()->barMoving);
    co_await Play(LocalMoveXTo(Owner(), Owner()->LocalPosition().x + cBarSpacing * static_cast<float>(direction), cMoveSeconds));
    // Only now do the positions tell which sockets the spheres have reached, perhaps on another
    // dial.
    for (const Ref<Sphere>& sphere : carried)
        sphere->dialNode = Game()->NodeAt(sphere->Owner()->BoardPosition());
    Game()->ValidateSolution();
}

Routine StoneBar::ShakeBar() {
    float x = Owner()->LocalPosition().x;
    for (float place : {x - cShakeWidth, x + cShakeWidth, x})
        co_await Play(LocalMoveXTo(Owner(), place, cShakeSeconds));
}

void MoveBarButton::SetButtonState(bool pressed) { SetPicture(buttonRender, pressed ? pressedSprite : defaultSprite); }

void MoveBarButton::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Press());
}

Routine MoveBarButton::Press() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    Puzzle::PlaySound(Game()->arrowButtonPress);
    SetButtonState(true);
    // Awaited, so the button looks pressed and input stays off until the bar has finished moving
    // or shaking.
    co_await Game()->stoneBar->Shift(moveDir);
    SetButtonState(false);
}

// ---- The entry class ----

bool ConsolePuzzleManager::SetUp() {
    if (!stoneBar)
        stoneBar = FindOnBoard<StoneBar>(*Owner());
    if (!stoneBar)
        return WrongData("needs a StoneBar");
    if (dialDict->dialData.size() < sphereDials.size())
        return WrongData("dialDict needs an entry for each of the sphereDials");
    for (size_t i = 0; i < sphereDials.size(); i++)
        sphereDials[i]->InitSphereDial(dialDict->dialData[i], i == 0);
    stoneBar->InitStoneBar();
    for (const SphereData::SphereInfo& info : sphereDict->sphereData)
        for (int node : info.nodeIndexes) {
            // The dial index is tested first, because the second test uses it to reach the dial's
            // sockets.
            if (!AreIndexes({info.dialIndex}, sphereDials.size()) ||
                !AreIndexes({node}, sphereDials[info.dialIndex]->spawnedDialNodes.size()))
                return WrongData("sphereDict names socket {} of dial {}, which there isn't", node, info.dialIndex);
            mStartNodes.push_back(sphereDials[info.dialIndex]->spawnedDialNodes[node]);
            mSpheres.push_back(Spawn(spherePrefab, mStartNodes.back()->Owner()));
        }
    // ShowSolved takes one sphere for each of these sockets, and with fewer the dial could not be
    // filled.
    if (mSpheres.size() < sphereDials[0]->spawnedDialNodes.size())
        return WrongData("sphereDict needs a sphere for each socket of the first dial");
    return true;
}

void ConsolePuzzleManager::LayOut() {
    for (const Ref<SphereDial>& dial : sphereDials)
        dial->Owner()->SetAngle(0);
    stoneBar->BackToStart();
    for (size_t i = 0; i < mSpheres.size(); i++)
        mSpheres[i]->LieIn(mStartNodes[i]);
    ValidateSolution();
}

void ConsolePuzzleManager::ShowSolved() {
    for (const Ref<SphereDial>& dial : sphereDials)
        dial->Owner()->SetAngle(0);
    for (size_t i = 0; const Ref<SphereNode>& node : sphereDials[0]->spawnedDialNodes)
        mSpheres[i++]->LieIn(node);
    ValidateSolution();
}

Ref<SphereNode> ConsolePuzzleManager::NodeAt(Vec2 board) const {
    Ref<SphereNode> nearest;
    float reach = stoneBar->SamePlace();
    for (const Ref<SphereDial>& dial : sphereDials)
        for (const Ref<SphereNode>& node : dial->spawnedDialNodes)
            if (float distance = Distance(node->Owner()->BoardPosition(), board); distance < reach) {
                nearest = node;
                // The reach shrinks with each hit, so a later socket wins only if it is nearer
                // still.
                reach = distance;
            }
    return nearest;
}

void ConsolePuzzleManager::ValidateSolution() {
    bool isFull = true;
    for (const Ref<SphereNode>& node : sphereDials[0]->spawnedDialNodes) {
        bool isTaken = std::ranges::count(mSpheres, node, &Sphere::dialNode) > 0;
        node->ShowGlow(isTaken);
        // The loop runs on after an empty socket, since each glow has to be brought up to date.
        isFull &= isTaken;
    }
    if (isFull)
        Completed();
}

} // namespace com::quarrow::kh2::ConsolePuzzle
