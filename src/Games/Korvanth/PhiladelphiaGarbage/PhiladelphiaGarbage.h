#pragma once
// Litter lies over a mosaic. The player taps two pieces: two of one kind are cleared away; of two different ones, the
// second stays chosen for the next pair. Solved when nothing is left.
// "Philadelphia-garbagepuzzle"
#include "Games/Mechanics/PairPicker.h"

namespace com::quarrow::kh::philadelphiagarbagepuzzle {

class GarbageObject : public PairPiece {
public:
    void ShowChosen(Choice choice) override;

    int objType = 0; // its kind
};

class ObjectData : public DataAsset {
public:
    struct ObjectInfo {
        std::array<float, 3> FIELD(posn); // the third number says what lies on top: the smaller one
        float FIELD(rotnAngle);           // degrees
    };
    struct ObjectDict {
        Ref<GarbageObject> FIELD(objectPrefab);
        std::vector<ObjectInfo> FIELD(objectData); // a piece each
    };

    std::vector<ObjectDict> FIELD(objects); // by kind
};

class GarbageManager : public Puzzle {
public:
    Ref<Object> REQUIRED(objectParent);
    Ref<ObjectData> REQUIRED(objectDict);
    Ref<SoundClip> FIELD(_WrongFeedbackSound);
    Ref<SoundClip> FIELD(_CorrectFeedbackSound);
    Ref<SoundClip> FIELD(_ObjectSelectionSound); // heard at every tap on a piece

    GarbageManager() : Puzzle({.id = "Philadelphia-garbagepuzzle"}) {}

private:
    bool SetUp() override;
    void LayOut() override { mPicker.Clear(); }
    void ShowSolved() override { objectParent->SetActive(false); }

    void SpawnPiece(Ref<GarbageObject> original, int kind, const ObjectData::ObjectInfo& info);
    Routine CheckPair(Ref<GarbageObject> first, Ref<GarbageObject> second);

    PairPicker mPicker;
    std::vector<Ref<Object>> mPieces;
};

} // namespace com::quarrow::kh::philadelphiagarbagepuzzle
