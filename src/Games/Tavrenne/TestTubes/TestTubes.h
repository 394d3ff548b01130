#pragma once
// A rack of test tubes with layers of coloured liquid. The player taps a tube, which is lifted, and then another, into which it
// pours what it has of its top colour, if that is the other's top colour too or the other is empty. Solved when each tube with
// liquid is full of one colour. When no pour is possible, it starts over.
// "KH2_CH5_SC3_PZ5_Test_Tube_Puzzle"
#include "TestTube.h"

namespace KH2_CH5_SC3_PZ5_Test_Tube_Puzzle {

struct ColorIDsInATube {
    int FIELD(_NumColors);
    ColorID FIELD(_ColorID0, ColorID::NONE); // the lowest
    ColorID FIELD(_ColorID1, ColorID::NONE);
    ColorID FIELD(_ColorID2, ColorID::NONE);
    ColorID FIELD(_ColorID3, ColorID::NONE);

    std::vector<ColorID> Layers() const;
};

class LevelData : public DataAsset {
public:
    int FIELD(_TotalNumberOfTubes);
    int FIELD(_NumberOfEmptyTubes);
    int FIELD(_NumLayers); // that a tube holds
    std::vector<ColorIDsInATube> FIELD(_TubeColors);
};

class TestTubesManager;

// The rack, with its tubes from the left.
class Board : public Piece<TestTubesManager> {
public:
    std::vector<Ref<SingleTestTubeManager>> FIELD(_TestTubes);
    float FIELD(_TestTubeScale, 1);

    void InitBoard(Ref<LevelData> levelData);
    void SkipLevel();
    Vec2 TubeSize() const { return Vec2(0.775f, 3.625f) * _TestTubeScale; }
    Ref<SingleTestTubeManager> TubeAt(Vec2 place) const;
    bool HasRoom(const SingleTestTubeManager& tube) const { return tube.NumLayers() < mLevel->_NumLayers; }
    bool IsSorted() const;
    bool IsStuck() const;

private:
    Ref<LevelData> mLevel;
};

// The area of the rack that takes the taps.
class TestTubeSelectionScript : public Piece<TestTubesManager>, public PointerClickHandler {
    void OnPointerClick(PointerEvent& event) override;
};

class TestTubesManager : public Puzzle {
public:
    Ref<Board> REQUIRED(m_BoardScript);
    Ref<LevelData> REQUIRED(m_LevelData);
    Ref<LineRenderer> FIELD(m_PouringLiquid);
    Ref<Object> FIELD(m_FailedStateParent);
    Ref<SoundClip> FIELD(m_PouringSound);
    Ref<SoundClip> FIELD(m_SettlingSound);

    TestTubesManager()
        : Puzzle({.id = "KH2_CH5_SC3_PZ5_Test_Tube_Puzzle", .completion = cButtonsBackLast, .resetsWhileBusy = false}) {}

    void OnTestTubeTapped(Ref<SingleTestTubeManager> tube);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    bool IsLegal(const SingleTestTubeManager& from, const SingleTestTubeManager& to) const;
    void Lift(Ref<SingleTestTubeManager> tube);
    void PutDown(Ref<SingleTestTubeManager> tube);
    Routine Refuse(Ref<SingleTestTubeManager> to);
    Routine Transfer(Ref<SingleTestTubeManager> from, Ref<SingleTestTubeManager> to);
    Tween FlyTo(Ref<SingleTestTubeManager> tube, Vec2 place) const;
    Tween Pour(Ref<SingleTestTubeManager> from, Ref<SingleTestTubeManager> to, int layers, float side);
    void SetPointsOfPouringLiquid(const SingleTestTubeManager& from, const SingleTestTubeManager& to, float side);
    void CheckForCompletion();
    Routine FailedLevel();

    Ref<SingleTestTubeManager> mLiftedTube;
};

} // namespace KH2_CH5_SC3_PZ5_Test_Tube_Puzzle
