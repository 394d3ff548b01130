/*
 * Spawns the litter listed in objectDict and clears it away in pairs of one kind. SetUp creates
 * the pieces and adds them to mPicker, which is given CheckPair to judge two chosen ones by their
 * objType. A matching pair is hidden, not destroyed, so mPieces keeps its length and the active
 * flags tell what is left.
 */
#include "PhiladelphiaGarbage.h"

namespace com::quarrow::kh::philadelphiagarbagepuzzle {

DATA_ASSET(ObjectData)
COMPONENT(GarbageObject)
COMPONENT(GarbageManager)

void GarbageObject::ShowChosen(Choice choice) {
    PairPiece::ShowChosen(choice);
    // A chosen piece grows by a quarter and otherwise returns to 1, the scale that SpawnPiece
    // sets.
    Owner()->SetScale(choice == Choice::None ? 1 : 1.25f);
}

bool GarbageManager::SetUp() {
    mPicker.SetUp(this, &GarbageManager::CheckPair, this,
                  {.firstSound = _ObjectSelectionSound,
                   .secondSound = _ObjectSelectionSound,
                   .againSound = _ObjectSelectionSound,
                   .busySound = _ObjectSelectionSound});
    for (int kind = 0; const ObjectData::ObjectDict& object : objectDict->objects) {
        // With an odd number, such as 3, one piece would stay without a partner and the puzzle
        // could not be completed. A kind without pieces may lack its prefab, and still uses up its
        // number.
        if (object.objectData.size() % 2 || (!object.objectPrefab && !object.objectData.empty()))
            return WrongData("kind {} needs an objectPrefab, and an even number of pieces", kind);
        for (const ObjectData::ObjectInfo& info : object.objectData)
            SpawnPiece(object.objectPrefab, kind, info);
        kind++;
    }
    return !mPieces.empty() || WrongData("objectDict has no pieces");
}

void GarbageManager::SpawnPiece(Ref<GarbageObject> original, int kind, const ObjectData::ObjectInfo& info) {
    Ref<GarbageObject> piece = Spawn(original, objectParent, {info.posn[0], info.posn[1]});
    piece->Owner()->SetLocalDepth(info.posn[2]);
    piece->Owner()->SetLocalAngle(info.rotnAngle);
    piece->Owner()->SetScale(1);
    piece->objType = kind;
    mPicker.Add(piece);
    mPieces.push_back(piece->Owner());
}

Routine GarbageManager::CheckPair(Ref<GarbageObject> first, Ref<GarbageObject> second) {
    // Both pieces stay in view for half a second before they are judged.
    co_await Seconds(0.5);
    if (first->objType != second->objType) {
        PlaySound(_WrongFeedbackSound);
        first->Unchoose();
        mPicker.Keep(second);
        co_return;
    }
    PlaySound(_CorrectFeedbackSound);
    first->Owner()->SetActive(false);
    second->Owner()->SetActive(false);
    // Must come after both pieces are hidden, or the last pair would still count as left.
    if (std::ranges::none_of(mPieces, &Object::IsActiveSelf))
        Completed();
}

} // namespace com::quarrow::kh::philadelphiagarbagepuzzle
