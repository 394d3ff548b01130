/*
 * Builds a table of light discs and reflector discs from a data asset, and lets taps carry the
 * light discs round until each lies on its node. SetUp checks the data and spawns the copies, and
 * LayOut puts disc i on node i. A node's occupyingDisc says which disc belongs there from the
 * start of a turn, while a disc's currNodeIndex follows when it arrives. PutOn spreads the beams
 * and fits their colliders, so it must come before FocusBeams, which tests those colliders against
 * the lenses.
 */
#include "StoneTable.h"

#include "Games/Mechanics/CarryRound.h"

namespace com::quarrow::kh2::StoneTablePuzzle {

DATA_ASSET(StoneTablePuzzleData)
COMPONENT(LightSource)
COMPONENT(LightDisc)
COMPONENT(DiscNode)
COMPONENT(ReflectorDisc)
COMPONENT(StoneTablePuzzleManager)

constexpr int cLightsInMiddle = 8, cLightsOnRing = 2, cLenses = 3;
// Eight lights at 45 degrees fill the circle of the middle disc, while a ring disc has just the
// two at 0 and 45. Three lenses at 120 fill a reflector.
constexpr float cLightSpacing = 45, cLensSpacing = 120; // degrees

// ---- Light discs ----

void LightSource::Draw(Ref<Sprite> beam, bool isShort) {
    // Picture, place and size are all set on each call, so Spread fully undoes what Focus did.
    if (!beamRender)
        return;
    beamRender->_Sprite = beam;
    beamRender->Owner()->SetLocalPosition({isShort ? -0.2f : 0, 0});
    beamRender->Owner()->SetScale({isShort ? 0.75f : 1, 1});
}

// Away from the middle the beam is shorter, 1.35 instead of 1.89, and its collider is shifted to
// fit.
void LightSource::FitCollider(bool inMiddle) {
    if (!beamCollider)
        return;
    beamCollider->SetOffset({inMiddle ? 0 : -0.28f, 0});
    beamCollider->SetSize({inMiddle ? 1.89f : 1.35f, 0.15f});
}

void LightDisc::MakeLights(int count) {
    for (int i = 0; lightTemplate && i < count; i++)
        spawnedLights.emplace_back(Spawn(lightTemplate, Owner()))->Owner()->SetLocalAngle(cLightSpacing * i);
}

void LightDisc::PutOn(int node, Ref<Object> place) {
    // Must be set before the loop, as IsInMiddle reads it to choose the collider's size.
    currNodeIndex = node;
    Owner()->SetLocalPosition(place->LocalPosition());
    for (const Ref<LightSource>& light : spawnedLights) {
        light->Spread();
        light->FitCollider(IsInMiddle());
    }
}

// ---- Reflector discs ----

void ReflectorDisc::MakeLenses() {
    for (int i = 0; lensTemplate && i < cLenses; i++) {
        // The lens is a child of the part that turns, so its collider goes round with it. A lens
        // without a collider is shown but strikes no beam.
        Ref<Object> lens = Spawn(lensTemplate, disc);
        lens->SetLocalAngle(cLensSpacing * i);
        if (Ref<Collider> collider = lens->GetBelow<Collider>())
            mLenses.push_back(collider);
    }
}

void ReflectorDisc::ShowPressed(bool pressed) {
    SetPicture(discRender, pressed ? pressedSprite : defaultSprite);
    SetShown(sectorArea, pressed);
}

// A light source without a collider counts as not struck.
bool ReflectorDisc::HasLensIn(const Ref<Collider>& beam) const {
    return beam && std::ranges::any_of(mLenses, [&](const Ref<Collider>& lens) { return lens->Meets(*beam); });
}

void ReflectorDisc::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Schedule(Game()->Turn(this));
}

// ---- The table ----

bool StoneTablePuzzleManager::SetUp() {
    const StoneTablePuzzleData& data = *stoneTableDict;
    size_t count = data.nodeCount;
    if (data.nodeCount < 3 || solnNodeIndexes.size() < count)
        return WrongData("solnNodeIndexes needs an entry for each of three or more nodes");
    // Entries past the node count are dropped. Turn compares this list with mLights, and lists of
    // different lengths would never be equal.
    solnNodeIndexes.resize(count);
    if (!IsPermutation(solnNodeIndexes, count))
        return WrongData("solnNodeIndexes needs each of the {} nodes once", count);
    // Turn reads exactly three nodes, so further entries are neither checked nor used.
    for (const StoneTablePuzzleData::DiscControlInfo& control : data.discControlData)
        if (control.discNodeIndexes.size() < 3 || !IsRound(std::span(control.discNodeIndexes).first(3), count))
            return WrongData("discNodeIndexes needs three nodes");
    MakeNodesAndLights();
    MakeReflectors();
    return true;
}

void StoneTablePuzzleManager::MakeNodesAndLights() {
    const StoneTablePuzzleData& data = *stoneTableDict;
    for (int i = 0; i < data.nodeCount; i++) {
        // Node 0 lies in the middle, so the ring counts from node 1. With an offset of 30 and a
        // spacing of 60, node 1 lies at 30 degrees and node 3 at 150.
        float angle = data.nodePosnAngleOffset + data.nodeAngleSpacing * (i - 1);
        mNodes.push_back(Spawn(tableNodeTemplate, puzzleTransform, i == 0 ? Vec2() : Direction(angle) * data.nodeDist));
        Ref<LightDisc> light = mLights.emplace_back(Spawn(lightDiscTemplate, puzzleTransform));
        SetPicture(light->discRender, i == 0 ? centralLightDisc : peripharyLightDisc);
        light->Owner()->SetLocalAngle(EntryOf(lightDiscAngles, i));
        light->MakeLights(i == 0 ? cLightsInMiddle : cLightsOnRing);
    }
}

void StoneTablePuzzleManager::MakeReflectors() {
    for (int i = 0; const StoneTablePuzzleData::DiscControlInfo& control : stoneTableDict->discControlData) {
        // The index goes up here, ahead of the continue below, so that the angles also hold
        // without a sector template.
        float angle = stoneTableDict->nodeAngleSpacing * i++;
        Ref<ReflectorDisc> reflector = mReflectors.emplace_back(Spawn(reflectorDiscTemplate, puzzleTransform));
        reflector->Owner()->SetLocalAngle(angle);
        reflector->discsToSwap = control.discNodeIndexes;
        reflector->MakeLenses();
        if (!sectorTemplate)
            continue;
        reflector->sectorArea = Spawn(sectorTemplate, puzzleTransform);
        reflector->sectorArea->SetLocalAngle(angle);
    }
}

void StoneTablePuzzleManager::LayOut() {
    // Disc i begins on node i. This also overwrites the occupyingDisc left by earlier turns.
    for (int node = 0; const Ref<LightDisc>& light : mLights) {
        mNodes[node]->occupyingDisc = light;
        light->PutOn(node, mNodes[node]->Owner());
        node++;
    }
    for (const Ref<ReflectorDisc>& reflector : mReflectors)
        reflector->ShowPressed(false);
    Schedule(LightUp());
}

// The beams stay spread for half a second, and the lock keeps the table busy until the first rays
// show.
Routine StoneTablePuzzleManager::LightUp() {
    Lock busy = Busy();
    co_await Seconds(0.5);
    FocusBeams();
}

void StoneTablePuzzleManager::ShowSolved() {
    for (const Ref<ReflectorDisc>& reflector : mReflectors)
        reflector->disc->SetAngle(0);
    for (int i = 0; const Ref<LightDisc>& light : mLights) {
        int node = solnNodeIndexes[i++];
        light->PutOn(node, mNodes[node]->Owner());
        // The rays are shown without a test against the lenses.
        for (const Ref<LightSource>& source : light->spawnedLights)
            source->Focus(light->IsInMiddle());
    }
}

Routine StoneTablePuzzleManager::Turn(Ref<ReflectorDisc> reflector) {
    // Held to the end of the routine. The new angle is reckoned from the present one, so a second
    // turn of the same disc on its way would end off the 120 degree steps.
    Lock busy = Busy(), noInput = SceneInputOff();
    PlayAudio(soundType::mirrorTap);
    reflector->ShowPressed(true);
    Play(LocalTurnTo(reflector->disc, reflector->disc->LocalAngle() + cLensSpacing, 1.5f));
    // The order a, c, b gives CarryRound its direction. With a = 1, b = 2 and c = 0, the disc on 1
    // goes to 0, that on 0 to 2, and that on 2 to 1.
    std::array nodes = {reflector->discsToSwap[0], reflector->discsToSwap[2], reflector->discsToSwap[1]};
    CarryRound(nodes | std::views::transform([this](int node) { return mNodes[node]; }), &DiscNode::occupyingDisc);
    for (int node : nodes) {
        // The nodes have already changed hands, so this is the disc that is coming, and it moves
        // to its new node.
        Ref<LightDisc> light = mNodes[node]->occupyingDisc;
        std::ranges::for_each(light->spawnedLights, &LightSource::Spread);
        Play(LocalMoveTo(light->Owner(), mNodes[node]->Owner()->LocalPosition(), 1.5f));
    }
    // As long as the turn and the moves started above, which aren't awaited themselves.
    co_await Seconds(1.5);

    for (int node : nodes)
        mNodes[node]->occupyingDisc->PutOn(node, mNodes[node]->Owner());
    reflector->ShowPressed(false);
    FocusBeams();
    co_await Seconds(0.25);
    // Disc i must lie on node solnNodeIndexes[i]. With {0, 2, 1}, disc 1 belongs on node 2.
    if (std::ranges::equal(mLights, solnNodeIndexes, {}, &LightDisc::currNodeIndex))
        Completed();
}

// Only turns beams into rays, never back. That is enough after a turn: the three discs that moved
// were spread by PutOn, and the lenses end where other lenses stood, so nothing changes for the
// discs that stayed. The sound plays once, however many beams are struck.
void StoneTablePuzzleManager::FocusBeams() {
    bool anyMeets = false;
    for (const Ref<LightDisc>& light : mLights)
        for (const Ref<LightSource>& source : light->spawnedLights)
            if (std::ranges::any_of(mReflectors, [&](const Ref<ReflectorDisc>& reflector) {
                    return reflector->HasLensIn(source->beamCollider);
                })) {
                source->Focus(light->IsInMiddle());
                anyMeets = true;
            }
    if (anyMeets)
        PlayAudio(soundType::beamCollide);
}

} // namespace com::quarrow::kh2::StoneTablePuzzle
