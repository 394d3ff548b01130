/*
 * Dials carry things past two stores, and the first dial is judged by which thing faces which
 * position. A dial keeps its starting layout in mThings and its present one in mPlaces, while
 * mSteps translates the fixed positions beside the wheel into places that turn with it. Letting go
 * of a dial updates mSteps; a tap moves a thing between mPlaces and a store's occupiedDials. Both
 * end in CheckSolutionforDialSlots. SetUp has to fill mThings before ResetDial can build mPlaces,
 * which At needs.
 */
#include "LabDoorWheel.h"

namespace com::quarrow::kh2::chapter5::labentrancedoorpuzzle {

COMPONENT(DoorSlots)
COMPONENT(DialSlots)
COMPONENT(Dial)
COMPONENT(LabEntranceDoorPuzzleManager)

static constexpr int cPlaces = 10, cAtLeftStore = 0, cAtRightStore = 5;
static constexpr size_t cRoomInStore = 2;
// Ten steps of 36 degrees make a full circle, and the start angle is two steps, so it lies on the
// grid that LetGo snaps to.
static constexpr float cStep = 36, cStartAngle = 72, cAngleBeforeStart = 30; // degrees
static constexpr float cSnapSeconds = 0.3f, cMoveSeconds = 0.5f;

// ---- A dial ----

// In content it stands as it will after its first turn.
bool Dial::SetUp(const std::vector<Ref<DialSlots>>& things) {
    mThings.resize(cPlaces);
    for (const Ref<DialSlots>& thing : things) {
        if (!thing)
            continue;
        // Place 0 lies at 180 degrees, place 2 at 180 - 72 = 108 and place 5 at 0, opposite the
        // first.
        float angle = 180 - cStep * static_cast<float>(thing->posOndial);
        thing->emptyslotadded->SetBoardPosition(Owner()->BoardPosition() + Direction(angle) * radius);
        // A position out of range is dropped, and of two things with the same one the later stays.
        // Either leaves a gap, so the list below is too short for the first dial to pass. Other
        // dials may have gaps.
        if (thing->posOndial >= 0 && thing->posOndial < cPlaces)
            mThings[thing->posOndial] = thing;
    }
    std::vector<int> solution;
    for (const Ref<DialSlots>& thing : mThings)
        if (thing)
            solution.push_back(thing->solutionindex);
    return Game()->dials[0] != this || IsPermutation(solution, cPlaces); // only the first dial is judged
}

void Dial::TurnAway() {
    if (isoutterdial || isinnerdial)
        Owner()->SetLocalAngle(isoutterdial ? cAngleBeforeStart : -cAngleBeforeStart);
}

// Rebuilds the places from mThings, which also brings back things that were in a store. The caller
// has to empty the stores' lists.
void Dial::ResetDial() {
    Owner()->SetLocalAngle(cStartAngle);
    mSteps = 0;
    mPlaces.clear();
    for (const Ref<DialSlots>& thing : mThings) {
        // A gap gets an entry too, so that the index stays the number of the place. Having no
        // marker, it can't receive a thing later.
        mPlaces.push_back({thing ? thing->emptyslotadded : nullptr, thing});
        if (!thing)
            continue;
        // The parent comes first, as the local position counts from it.
        thing->Owner()->SetParent(Owner());
        thing->Owner()->SetLocalPosition(thing->emptyslotadded->PositionIn(Owner()));
    }
    SetTapAreas();
}

void Dial::SkipDial() {
    // Sets mSteps to 0, so that place and position are the same number and solutionindex can be
    // used as an index into mPlaces.
    ResetDial();
    for (const Ref<DialSlots>& thing : mThings)
        if (Ref<Object> place = thing ? mPlaces.at(thing->solutionindex).emptyslotadded : nullptr) {
            mPlaces[thing->solutionindex].dialSlot = thing;
            thing->Owner()->SetLocalPosition(place->PositionIn(Owner()));
        }
}

// With mSteps 1, position 0 faces place 1. The second remainder is for negative sums: position 1
// with mSteps -3 gives -2, then 8.
DialSlotData& Dial::At(int position) { return mPlaces[((position + mSteps) % cPlaces + cPlaces) % cPlaces]; }

// Both dials are asked by position, not by place, since each has its own mSteps.
bool Dial::CanPass(int position) { return !isinnerdial || !outterdial || !outterdial->At(position).dialSlot; }

// Only what stands at a store can be tapped, so a press on anything else turns the dial.
void Dial::SetTapAreas() {
    // Things in a store are not in mPlaces, so their colliders are left alone. They stay on from
    // when the thing stood at the store, which lets a click take it out again.
    for (int position = 0; position < cPlaces; position++)
        if (Ref<DialSlots> thing = At(position).dialSlot)
            thing->capsuleCollider2D->SetEnabled(position == cAtLeftStore || position == cAtRightStore);
}

// The dial's own collider may lie over those of the things.
void Dial::OnPointerDown(PointerEvent& event) {
    mSelectedSlot = nullptr;
    for (const Ref<Collider>& pressed : CollidersAt(event.world))
        if (!mSelectedSlot)
            mSelectedSlot = pressed->Owner()->GetAbove<DialSlots>();
}

void Dial::OnPointerUp(PointerEvent& event) {
    // Grip clears mSelectedSlot, so the end of a drag puts nothing in.
    if (mSelectedSlot && !event.forced && Game()->TakesInput())
        Game()->PutIn(mSelectedSlot);
}

bool Dial::Grip() {
    mSelectedSlot = nullptr;
    return Game()->TakesInput();
}

void Dial::LetGo(bool forced) {
    // Has to come before the angle is read, so that the steps are counted from where the dial ends
    // up.
    if (forced)
        TurnBack();
    // Let go at 150 degrees, the dial snaps to 144, and mSteps becomes (144 - 72) / 36 = 2. Angles
    // of 0 and 360 give -2 and 8, which At folds into the same place.
    float angle = NearestMultiple(Owner()->LocalAngle(), cStep, Halfway::Down);
    mSteps = RoundToInt((angle - cStartAngle) / cStep);
    // At already answers for the new angle during the snap; tap areas and lights follow when it
    // ends.
    SnapTo(angle, cSnapSeconds, [this] {
        SetTapAreas();
        Game()->CheckSolutionforDialSlots();
    });
}

Vec2 Dial::FromCentre(Vec2 world) const { return Game()->centrre->ToLocal(world); }

void DialSlots::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->TakeOut(this);
}

// ---- The entry class ----

bool LabEntranceDoorPuzzleManager::SetUp() {
    if (dialDatas.size() < dials.size())
        return WrongData("dialDatas needs the things of each dial");
    for (size_t i = 0; i < dials.size(); i++)
        if (!dials[i]->SetUp(dialDatas[i].dialSlots))
            return WrongData("the first dial needs a thing in each of its {} places, and each of them a position of its own",
                             cPlaces);
    // These sizes cover the indexes that PutIn and CheckSolutionforDialSlots use without checking.
    if (solutiondatas.size() < cPlaces || leftslot->slots.size() < cRoomInStore || rightslot->slots.size() < cRoomInStore)
        return WrongData("solutiondatas needs {} positions, and each store {} slots", cPlaces, cRoomInStore);
    return true;
}

void LabEntranceDoorPuzzleManager::LayOut() {
    leftslot->occupiedDials.clear();
    rightslot->occupiedDials.clear();
    for (const Ref<Dial>& dial : dials) {
        dial->ResetDial();
        // After ResetDial, which would otherwise set the start angle again. The lights wait for
        // the end of RotateAtStart.
        if (!mHasStarted)
            dial->TurnAway();
    }
    if (mHasStarted)
        CheckSolutionforDialSlots();
}

void LabEntranceDoorPuzzleManager::Ready() {
    // The opening turn runs once; a later layout leaves the dials at the start angle.
    if (!std::exchange(mHasStarted, true))
        Schedule(RotateAtStart());
}

Routine LabEntranceDoorPuzzleManager::RotateAtStart() {
    Lock busy = Busy(), noInput = SceneInputOff();
    co_await Play(LocalTurnTo(dials[0]->Owner(), cStartAngle, dials[0]->timeofrotate));
    CheckSolutionforDialSlots();
}

void LabEntranceDoorPuzzleManager::PutIn(const Ref<DialSlots>& thing) {
    for (auto [position, store] : {std::pair(cAtLeftStore, leftslot), std::pair(cAtRightStore, rightslot)}) {
        Dial& dial = *thing->connectedDial;
        std::vector<Ref<DialSlots>>& stored = store->occupiedDials;
        // The thing must stand at this store, with nothing of an outer dial in between and room
        // left. If neither store fits, the tap does nothing.
        if (dial.At(position).dialSlot != thing || !dial.CanPass(position) || stored.size() == cRoomInStore)
            continue;
        // The lists change before the movement starts, so they already describe its end. The first
        // thing stored makes the size 1 and goes to slot 0.
        dial.At(position).dialSlot = {};
        stored.push_back(thing);
        Schedule(Move(thing, store->slots[stored.size() - 1].slot, store->slotParent));
        return;
    }
}

void LabEntranceDoorPuzzleManager::TakeOut(const Ref<DialSlots>& thing) {
    for (auto [position, store] : {std::pair(cAtLeftStore, leftslot), std::pair(cAtRightStore, rightslot)}) {
        Dial& dial = *thing->connectedDial;
        std::vector<Ref<DialSlots>>& stored = store->occupiedDials;
        DialSlotData& place = dial.At(position);
        // Only the last thing stored can leave, and only into an empty place that has a marker and
        // isn't blocked by the outer dial.
        if (stored.empty() || stored.back() != thing || place.dialSlot || !place.emptyslotadded || !dial.CanPass(position))
            continue;
        stored.pop_back();
        place.dialSlot = thing;
        Schedule(Move(thing, place.emptyslotadded, dial.Owner()));
        return;
    }
}

// Within its new parent, since the wheel may still be snapping.
Routine LabEntranceDoorPuzzleManager::Move(Ref<DialSlots> thing, Ref<Object> place, Ref<Object> parent) {
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(slotmovingsound);
    thing->Owner()->SetParent(parent);
    co_await Play(LocalMoveTo(thing->Owner(), parent->ToLocal(place->Position()), cMoveSeconds));
    CheckSolutionforDialSlots();
}

void LabEntranceDoorPuzzleManager::CheckSolutionforDialSlots() {
    int solved = 0;
    for (int position = 0; position < cPlaces; position++) {
        Ref<DialSlots> thing = dials[0]->At(position).dialSlot;
        // Compares with the position, not the place: with mSteps 2, position 3 is lit if the thing
        // in place 5 has solutionindex 3. A thing in a store counts for nothing, so all ten must
        // be on the dial.
        bool isRight = thing && thing->solutionindex == position;
        SetShown(solutiondatas[position].glowrenderer, isRight);
        SetShown(solutiondatas[position].rotatingGlowrenderer, isRight);
        solved += isRight;
    }
    // Sounds on every check that finds a right thing, even if no new one was added.
    if (solved > 0)
        PlaySound(glowingsound);
    if (solved == cPlaces)
        Completed();
}

void LabEntranceDoorPuzzleManager::ShowSolved() {
    RestoreLook(); // things lean as they came out of a store
    for (const Ref<Dial>& dial : dials)
        dial->SkipDial();
    // Runs after the dials are rearranged, as the lights are worked out from their places.
    CheckSolutionforDialSlots();
}

} // namespace com::quarrow::kh2::chapter5::labentrancedoorpuzzle
