/*
 * Builds a stack of rings round one centre and checks their angles against the solution each time
 * one is turned. SetUp spawns the rings in index order into dials, through which linked rings find
 * each other. While a ring is dragged, each Turn runs ValidateSolution, which sets every lamp and
 * can finish the puzzle before the ring is let go.
 */
#include "JaipurDialLocker.h"

namespace Quarrow::Puzzles::JaipurDialLockerPuzzle {

DATA_ASSET(LinkedDials)
COMPONENT(Dial)
COMPONENT(JaipurDialLockerPuzzleManager)

static constexpr Vec2 cCentre = {0.75f, 0};

// ---- A ring ----

void Dial::InitializeDial(Ref<Sprite> sprite, int sortingOrder, float size, std::vector<LinkedDials::LinkedDialData> links) {
    DressAsRing(sprite, sortingOrder, size);
    mLinkedDials = std::move(links);
}

bool Dial::Grip() {
    if (!Game()->TakesInput())
        return false;
    Puzzle::PlaySound(Game()->_Rotate);
    return true;
}

// The ring itself comes first, then the rings linked to it. A link {dialIndex 2, dialDir -1} adds
// ring 2 with the factor -1, and one with dialDir 0 adds nothing.
std::vector<Turnable::Driven> Dial::DrivenWheels() const {
    std::vector<Driven> wheels = {{Owner()}};
    for (const LinkedDials::LinkedDialData& link : mLinkedDials)
        if (std::abs(link.dialDir) == 1)
            wheels.push_back({Game()->dials[link.dialIndex]->Owner(), static_cast<float>(link.dialDir)});
    return wheels;
}

void Dial::Turn(float degrees) {
    Turnable::Turn(degrees);
    Game()->ValidateSolution();
}

// Only a forced release turns the rings back, and the lamps must then be set again for the
// restored angles.
void Dial::LetGo(bool forced) {
    if (!forced)
        return;
    TurnBack();
    Game()->ValidateSolution();
}

// ---- The locker ----

bool JaipurDialLockerPuzzleManager::SetUp() {
    int entries = std::min(ringSizes.size(), solutionAngles.size());
    if (dialCount < 1 || entries < dialCount)
        return WrongData("dialCount needs a ring or more, and each a size and a solution");
    for (int i = 0; i < dialCount; i++) {
        std::vector<LinkedDials::LinkedDialData> links;
        if (Ref<LinkedDials> data = EntryOf(linkedDialData, i))
            links = data->linkedDialData;
        // DrivenWheels uses dialIndex unchecked, so a bad one must stop the set-up here. The bound
        // is dialCount, as a link may name a ring that is spawned later.
        for (const LinkedDials::LinkedDialData& link : links)
            if (!AreIndexes({link.dialIndex}, dialCount))
                return WrongData("linkedDialData of ring {} has the dialIndex {}, which is no ring", i, link.dialIndex);
        dials.push_back(Spawn(ringTemplate, puzzleTransform, cCentre));
        dials[i]->InitializeDial(EntryOf(ringSprites, i), mStartSortingOrder + i, ringSizes[i], links);
    }
    return true;
}

void JaipurDialLockerPuzzleManager::LayOut() {
    for (const Ref<Dial>& dial : dials)
        dial->SnapTo(0);
    ValidateSolution();
}

void JaipurDialLockerPuzzleManager::ShowSolved() {
    for (int i = 0; i < dialCount; i++)
        dials[i]->SnapTo(solutionAngles[i]);
    ValidateSolution();
}

void JaipurDialLockerPuzzleManager::ValidateSolution() {
    bool areAllAligned = true;
    for (int i = 0; i < dialCount; i++) {
        // With a solution of 90, an angle of 90.4 is rounded to 90 and counts, while 91.6 becomes
        // 92 and is out of tolerance.
        bool isAligned = IsNearAngle(RoundToInt(dials[i]->Owner()->LocalAngle()), solutionAngles[i], 1);
        SetPicture(EntryOf(alignmentIndicators, i), EntryOf(isAligned ? alignedIndicatorStates : defaultIndicatorStates, i));
        areAllAligned &= isAligned;
    }
    if (areAllAligned)
        Completed();
}

} // namespace Quarrow::Puzzles::JaipurDialLockerPuzzle
