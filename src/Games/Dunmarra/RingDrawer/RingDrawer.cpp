/*
 * Turns rings of icons and slides icons into the one empty place. A press on an icon begins as a
 * tap and becomes a turn of its ring once the finger leaves the spoke; on release the one leads to
 * IconShiftingManager, the other to DialSnappingManager. Each icon's Place is kept in its ring's
 * own units, so turning a ring changes no Place, only the step count in mDialSteps. That count is
 * what tells which spokes of two rings line up, so it has to be renewed whenever a ring comes to
 * rest at a new angle.
 */
#include "RingDrawer.h"

namespace Quarrow::DQ::Puzzles::CH3_SC2_PZ8_Drawer_Puzzle {

DATA_ASSET(DrawerPuzzleAsset)
COMPONENT(DialRotationScript)
COMPONENT(IconTouchScript)
COMPONENT(DrawerPuzzleManager)

static constexpr int cRings = 3, cSpokes = 8;
static constexpr float cSpokeAngle = 360.0f / cSpokes, cSoundEvery = 6; // degrees
static constexpr float cTapWidth = 0.2f;                                // how far a tap may stray from its spoke

// ---- A ring ----

Vec2 DialRotationScript::FromCentre(Vec2 world) const { return Game()->_BG->ToLocal(world); }

bool DialRotationScript::Grip() { return Game()->TakesInput(); }

void DialRotationScript::Turn(float degrees) {
    Game()->TurnDial(mDialIndex, degrees);
    if (HasTurnedBy(cSoundEvery))
        Game()->sounds.PlayUnlessPlaying(Game()->mDialRotateSound);
}

// A forced release is passed on as "back", and the ring returns to the step it had before the
// turn.
void DialRotationScript::LetGo(bool forced) { Schedule(Game()->DialSnappingManager(mDialIndex, forced)); }

// ---- An icon ----

Vec2 IconTouchScript::FromCentre(Vec2 world) const { return Game()->_BG->ToLocal(world); }

void IconTouchScript::OnPointerDown(PointerEvent& event) {
    // Grip, Turn and OnPointerUp all read this flag, so a press that begins while input is closed
    // does nothing to the end.
    mIsTap = Game()->TakesInput();
    mBeginTouchPositionLocal = FromCentre(event.world);
}

void IconTouchScript::OnPointerUp(PointerEvent& event) {
    if (!mIsTap || event.forced || !Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->icontouchclip);
    Schedule(Game()->IconShiftingManager(this));
}

// An icon in the centre can be tapped, but has no ring to turn.
bool IconTouchScript::Grip() { return mIsTap && place.ring != 0; }

void IconTouchScript::Turn(float degrees) {
    if (mIsTap) {
        Vec2 finger = FromCentre(Pointer::Current().World());
        // The cross product with the unit vector of the press is the finger's distance from the
        // spoke's line. For a press at (0, 2), a finger at (0.1, 1.8) strays by 0.1 and is still
        // tapping; at (0.3, 1.8) it turns the ring. Moving along the spoke never counts.
        if (std::abs(mBeginTouchPositionLocal.Normalized().Cross(finger)) < cTapWidth)
            return;
        mIsTap = false;
        degrees = ShortestTurn(mBeginTouchPositionLocal.Angle(), finger.Angle()); // the ring catches up with the finger
        Game()->sounds.Loop(Game()->mDialRotateSound);
    }
    Game()->TurnDial(place.ring, degrees);
}

void IconTouchScript::LetGo(bool forced) {
    if (!mIsTap)
        Schedule(Game()->DialSnappingManager(place.ring, forced));
}

// ---- The lock ----

bool DrawerPuzzleManager::SetUp() {
    if (mDials.size() <= cRings)
        return WrongData("mDials needs the centre and {} rings", cRings);
    const DrawerPuzzleAsset& data = *mPuzzleData;
    if (!AddIcons(1, data._SpritesInYellowDial, data._LocalPositionsOfSpritesInYellowDial,
                  data._SpritesInfoForSpritesInYellowDial) ||
        !AddIcons(2, data._SpritesInBlueDial, data._LocalPositionsOfSpritesInBlueDial, data._SpritesInfoForSpritesInBlueDial) ||
        !AddIcons(3, data._SpritesInRedDial, data._LocalPositionsOfSpritesInRedDial, data._SpritesInfoForSpritesInRedDial))
        return false;
    for (int ring = 1; ring <= cRings; ring++) {
        // Eight icons for each ring are needed because ShowSolved deals out the places eight at a
        // time, and IsGameOver could otherwise never hold.
        if (std::ranges::count(mIcons, ring, &IconTouchScript::_FinalDialIndex) != cSpokes)
            return WrongData("mPuzzleData needs {} icons with the _FinalDialIndex {}", cSpokes, ring);
        if (Ref<DialRotationScript> dial = mDials[ring]->Get<DialRotationScript>(); dial && dial->mDialIndex != ring)
            return WrongData("{} needs the mDialIndex {}", dial->Owner()->Name(), ring);
    }
    return true;
}

bool DrawerPuzzleManager::AddIcons(int ring, const std::vector<Ref<Sprite>>& sprites, const std::vector<Vec2>& positions,
                                   const std::vector<SpriteSlotAttributes>& infos) {
    if (sprites.empty() || std::min(positions.size(), infos.size()) < cSpokes)
        return WrongData("ring {} of mPuzzleData needs a sprite, and {} positions and infos", ring, cSpokes);
    for (int i = 0; const SpriteSlotAttributes& info : infos | std::views::take(cSpokes)) {
        Ref<IconTouchScript> icon = mIcons.emplace_back(Spawn(mSpriteTemplate, mDials[ring]));
        icon->Owner()->SetScale(1);
        icon->Picture()->_Sprite = sprites[0];
        icon->start = {ring, info._NumDia + (info._PosOnDia > 0 ? 0 : cSpokes / 2), positions[i++]};
        icon->_FinalDialIndex = info._FinalDialIndex;
    }
    return true;
}

// Takes the dials at the angles they have and counts their steps from these, while ShowReset sets
// them to 0.
void DrawerPuzzleManager::LayOut() {
    sounds.Stop(mDialRotateSound);
    mDialSteps.assign(mDials.size(), {.count = cSpokes});
    for (int ring = 1; ring <= cRings; ring++)
        CountSteps(ring);
    for (const Ref<IconTouchScript>& icon : mIcons)
        Put(icon->Owner(), icon->place = icon->start);
    mEmpty = {.position = mTransformOfEmptySlot->PositionIn(mDials[0])};
}

void DrawerPuzzleManager::ShowReset() {
    for (int ring = 1; ring <= cRings; ring++) {
        mDials[ring]->SetLocalAngle(0);
        CountSteps(ring);
    }
    KeepIconsUpright();
    Put(mTransformOfEmptySlot, mEmpty = {.position = mPuzzleData->_LocalPositionOfEmptySlotAtStart});
}

void DrawerPuzzleManager::ShowSolved() {
    LayOut();
    ShowReset();
    std::vector<Ref<IconTouchScript>> byGoal = mIcons;
    std::ranges::stable_sort(byGoal, {}, &IconTouchScript::_FinalDialIndex);
    // mIcons runs ring after ring, so the first eight by goal get the starting places of ring 1,
    // the next eight those of ring 2, and so on.
    for (int i = 0; const Ref<IconTouchScript>& icon : byGoal)
        Put(icon->Owner(), mIcons[i++]->start);
}

// Leaves mDialSteps alone during the turn: it still holds the last resting step, to which a forced
// release goes back.
void DrawerPuzzleManager::TurnDial(int ring, float degrees) {
    mDials[ring]->SetLocalAngle(WrapAngle(mDials[ring]->LocalAngle() + degrees));
    KeepIconsUpright();
}

// Half-way between two spokes, it is at the next one clockwise.
void DrawerPuzzleManager::CountSteps(int ring) {
    // An angle of 100 degrees goes to the multiple 90, and 90 / 45 is step 2.
    mDialSteps[ring].at = RoundToInt(NearestMultiple(mDials[ring]->LocalAngle(), cSpokeAngle, Halfway::Down) / cSpokeAngle);
}

Routine DrawerPuzzleManager::DialSnappingManager(int ring, bool back) {
    Lock busy = Busy();
    if (!back)
        CountSteps(ring);
    // The icons hang below the ring and would tilt with it, so they are set upright at each
    // update.
    TweenOptions options = {.update = [this] { KeepIconsUpright(); }};
    co_await Play(LocalTurnTo(mDials[ring], mDialSteps[ring].Degrees(), 0.3f, options));
    sounds.Stop(mDialRotateSound);
}

Routine DrawerPuzzleManager::IconShiftingManager(Ref<IconTouchScript> icon) {
    if (!IsBesideEmpty(icon->place))
        co_return;
    Lock busy = Busy();
    // After the swap mEmpty is the place the icon has left. The new parent has to be set before
    // the move, since place.position is now in that ring's units.
    std::swap(icon->place, mEmpty);
    icon->Owner()->SetParent(mDials[icon->place.ring]);
    PlaySound(mIconShiftSound);
    co_await Play(LocalMoveTo(icon->Owner(), icon->place.position, 1));
    Put(mTransformOfEmptySlot, mEmpty);
    // Only a slide changes an icon's ring, so this is the one spot that needs the test.
    if (IsGameOver())
        Completed();
}

void DrawerPuzzleManager::Put(Ref<Object> object, const Place& place) {
    object->SetParent(mDials[place.ring], Keep::LocalPlacement);
    object->SetLocalPosition(place.position);
    object->SetLocalAngle(-mDials[place.ring]->LocalAngle());
}

void DrawerPuzzleManager::KeepIconsUpright() {
    for (const Ref<IconTouchScript>& icon : mIcons)
        icon->Owner()->SetLocalAngle(-mDials[icon->place.ring]->LocalAngle());
}

// Spokes are counted clockwise, and a ring's steps the other way.
bool DrawerPuzzleManager::IsBesideEmpty(const Place& place) const {
    // With ring 1 at step 1 its spoke 3 gives 1 - 3 = -2, and spoke 2 of an unturned ring 2 gives
    // 0 - 2 = -2: they line up. The centre lies on every spoke, so there the line doesn't matter,
    // but only ring 1 is next to it.
    bool inLine = mDialSteps[place.ring].Beside(-place.spoke) == mDialSteps[mEmpty.ring].Beside(-mEmpty.spoke);
    return std::abs(place.ring - mEmpty.ring) == 1 && (inLine || place.ring == 0 || mEmpty.ring == 0);
}

bool DrawerPuzzleManager::IsGameOver() const {
    // The centre is no icon's goal, so this holds only once the empty place is back there.
    return std::ranges::all_of(mIcons,
                               [](const Ref<IconTouchScript>& icon) { return icon->place.ring == icon->_FinalDialIndex; });
}

} // namespace Quarrow::DQ::Puzzles::CH3_SC2_PZ8_Drawer_Puzzle
