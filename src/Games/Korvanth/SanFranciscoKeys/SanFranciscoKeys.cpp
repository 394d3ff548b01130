/*
 * Checks dragged keys against the angles of the circles, and lets placed keys lock those circles.
 * The state that they share is connectingCircles: PutInto fills it, ValidateMove and Resetkey
 * clear it, a tapped circle asks through LockingKeys whether it may turn, and ValidateSolution
 * reads from it whether each key has its place. Places refer to circles by index, so SetUp checks
 * these indexes before anything is spawned.
 */
#include "SanFranciscoKeys.h"

namespace com::quarrow::kh::SanFranciscoPatternKeyPuzzle {

DATA_ASSET(KeyData)
COMPONENT(CirclePiece, OnRotationDone)
COMPONENT(CircleKey)
COMPONENT(PatternKeyManager)

static constexpr int cColumns = 2;
static constexpr float cReach = 0.2f; // the distance is in the units of the keys' parent

// ---- A circle ----

void CirclePiece::InitializeCirclePiece(Ref<Sprite> img, float angle, int index) {
    SetPicture(spriteRender, img);
    mInitialRotation = angle;
    mCircleIndex = index;
}

void CirclePiece::Solved(float angle) {
    mIsMoving = false;
    Owner()->SetLocalAngle(angle);
}

// Rounding allows for small errors that turns leave behind: a difference of 0.4 degrees still
// counts as the angle, one of 0.6 doesn't.
bool CirclePiece::Shows(float angle) const { return RoundToInt(ShortestTurn(angle, Owner()->LocalAngle())) == 0; }

void CirclePiece::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput() || mIsMoving)
        return;
    std::vector<Ref<CircleKey>> lockingKeys = Game()->LockingKeys(mCircleIndex);
    // More than one key can hold the circle, and each of them shows itself before the tap is given
    // up.
    std::ranges::for_each(lockingKeys, &CircleKey::ShowHold);
    if (!lockingKeys.empty())
        return;
    // Stays set until OnRotationDone, because a relative turn begun in the middle of another would
    // end off the steps of 45 degrees.
    mIsMoving = true;
    Puzzle::PlaySound(circleRotateSound);
    Play(LocalTurnTo(Owner(), -45, rotateDuration, {.complete = [this] { OnRotationDone(); }}, Turn::Relative));
}

void CirclePiece::OnRotationDone() {
    mIsMoving = false;
    Puzzle::PlaySound(circleSettleSound);
}

// ---- A key ----

void CircleKey::InitializeKey(const KeyInfo& keyData, int index) {
    Picture()->_Sprite = keyData.keySprite;
    KeyIndex = index;
}

void CircleKey::Resetkey() {
    connectingCircles.clear();
    BackToStart();
}

void CircleKey::GlideHome() {
    // Resetkey takes the key back to its start at once. So the spot where it was dropped is kept
    // and restored, and the glide begins there.
    Vec2 dropped = Place();
    Resetkey();
    PutOn(dropped);
    mWayHome = GlideTo(StartPlace(), 0.2f);
}

void CircleKey::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Puzzle::PlaySound(keySelectSound);
}

bool CircleKey::Grip() {
    if (!Game()->TakesInput())
        return false;
    // A key caught on its way home would otherwise be pulled on by the glide.
    mWayHome.Kill();
    return true;
}

void CircleKey::LetGo(bool forced) {
    if (forced)
        return;
    Puzzle::PlaySound(keySettleSound);
    Game()->ValidateMove(*this);
}

// The player has tapped a circle that it holds.
void CircleKey::ShowHold() { Play(PunchScale(Owner(), Owner()->Scale() * 0.3f, 0.4f, {.aSecond = 5, .back = 0.3f})); }

// It locks the circles that it touches there.
void CircleKey::PutInto(const KeyCircleInfo& place) {
    PutOn(place.targetPosn);
    Owner()->SetLocalAngle(place.targetRotation[2]);
    for (const KeyConnCircle& circle : place.connCircles)
        connectingCircles.push_back(circle.circleIndex);
}

// ---- The board ----

bool PatternKeyManager::SetUp() {
    // Circles that have no angle in content get 0, and InitializePuzzle can index this list by
    // circle.
    defaultPieceAngles.resize(circlePieces.size());
    for (const KeyInfo& key : keyDict->keys) {
        // SkipGame takes the size of this list less one, which would wrap round for an empty list.
        if (key.possibleKeySolns.empty())
            return WrongData("each key needs a place");
        for (const KeyCircleInfo& place : key.possibleKeySolns)
            for (const KeyConnCircle& circle : place.connCircles)
                if (!AreIndexes({circle.circleIndex}, circlePieces.size()))
                    return WrongData("there is no circle {}", circle.circleIndex);
    }
    InitializePuzzle();
    return true;
}

void PatternKeyManager::InitializePuzzle() {
    // Has to be read before the grid moves to circleGridPos below. The circles are laid out from
    // the old position and then move along with their parent.
    Vec2 corner = circleGrid->LocalPosition();
    for (int index = 0; const Ref<Sprite>& picture : circlePieces) {
        // With a pieceSize of 4.91, circle 3 is in column 1 of row 1 and gets (7.365, -7.365) from
        // the corner.
        Vec2 fromCorner = Vec2(index % cColumns + 0.5f, -(index / cColumns + 0.5f)) * pieceSize;
        mCircles.push_back(Spawn(circlePiecePrefab, circleGrid, corner + fromCorner));
        mCircles.back()->InitializeCirclePiece(picture, defaultPieceAngles[index], index);
        index++;
    }
    circleGrid->SetLocalPosition(circleGridPos);
    InitializeKeys();
}

void PatternKeyManager::InitializeKeys() {
    for (const KeyInfo& key : keyDict->keys) {
        mKeys.push_back(Spawn(keyPrefab, keyParent, key.startPosn));
        mKeys.back()->InitializeKey(key, static_cast<int>(mKeys.size()) - 1);
    }
}

void PatternKeyManager::LayOut() {
    std::ranges::for_each(mKeys, &CircleKey::Resetkey);
    std::ranges::for_each(mCircles, &CirclePiece::ResetCircle);
}

std::vector<Ref<CircleKey>> PatternKeyManager::LockingKeys(int circle) const {
    std::vector<Ref<CircleKey>> keys;
    std::ranges::copy_if(mKeys, std::back_inserter(keys), [circle](const auto& key) { return key->Holds(circle); });
    return keys;
}

// If a key fits both ways round, content lists its place twice. So the search goes on after a place that doesn't fit.
void PatternKeyManager::ValidateMove(CircleKey& key) {
    // PutInto appends, so a key dropped again on its place would have four entries instead of two
    // and no longer count as placed.
    key.connectingCircles.clear();
    for (const KeyCircleInfo& place : keyDict->keys[key.KeyIndex].possibleKeySolns)
        if (key.IsNear(place.targetPosn, cReach) && ValidateConnectingCircles(place)) {
            key.PutInto(place);
            return ValidateSolution();
        }
    key.GlideHome();
}

bool PatternKeyManager::ValidateConnectingCircles(const KeyCircleInfo& keyInfo) const {
    // all_of is true for an empty list, so a place without circles has to be refused separately.
    return !keyInfo.connCircles.empty() && std::ranges::all_of(keyInfo.connCircles, [this](const KeyConnCircle& circle) {
        return mCircles[circle.circleIndex]->Shows(circle.solnAngle);
    });
}

void PatternKeyManager::ValidateSolution() {
    // A key that has gone home holds no circles, and a place counts only if it lists exactly two.
    if (std::ranges::all_of(mKeys, [](const auto& key) { return key->connectingCircles.size() == 2; }))
        Completed();
}

Routine PatternKeyManager::SkipGame() {
    // Lives as long as the routine does, so it also covers the pause before Completed.
    Lock busy = Busy();
    for (int index = 0; const KeyInfo& key : keyDict->keys) {
        size_t place = index < 2 ? index : 1 - index % 2; // 0, 1, 1, 0 for the first four keys
        mKeys[index]->Resetkey();
        // The clamp gives a key with a single place that one, whatever the pattern asks for.
        mKeys[index]->PutInto(key.possibleKeySolns[std::min(place, key.possibleKeySolns.size() - 1)]);
        if (index < std::ssize(mCircles))
            mCircles[index]->Solved(key.solvedRotation);
        index++;
    }
    co_await Seconds(skipDelay);
    Completed();
}

} // namespace com::quarrow::kh::SanFranciscoPatternKeyPuzzle
