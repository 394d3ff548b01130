#pragma once
// A tracker asks for its code. Its cells are blank at first, and each tap shows a cell's next digit. Solved when they read the
// code, which then turns green.
// "Bulgaria-TrackerCodePuzzle"
#include "Games/Ostrevel/DigitCellLocks/DigitCellLock.h"

namespace com::quarrow::ozc::bulgariatrackercodepuzzle {

class BulgariaTrackerCodeManager;

using BulgariaSpriteData = SpriteRecord;

class BulgariaPuzzleDatabase : public DataAsset {
public:
    std::vector<BulgariaSpriteData> FIELD(_BulgariaSpriteData); // "0" to "9", and "-1" for the blank
};

class GpsCell : public Piece<BulgariaTrackerCodeManager, DigitCell> {
public:
    Ref<SpriteRenderer> REQUIRED(_Renderer);

private:
    void ShowFace() override;
    void ShowLocked() override { _Renderer->_Color = {0, 1, 0}; }
};

class BulgariaTrackerCodeManager : public DigitCellLock {
public:
    Ref<BulgariaPuzzleDatabase> FIELD(_PuzzleDatabase);
    std::vector<Ref<GpsCell>> REQUIRED(gpsCells); // from the left

    BulgariaTrackerCodeManager() : DigitCellLock({.id = "Bulgaria-TrackerCodePuzzle"}) {}

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::bulgariatrackercodepuzzle
