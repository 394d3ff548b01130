#pragma once
// A row of connectors, each with a cable plugged in from below, and cables that hang loose above. The player taps a cable, then
// the connector that it goes into; a tap on a connector without a chosen cable unplugs the one from above. A connector lights up
// when the numbers of its two cables add up to its own. Solved when all are lit.
// "Kazakhstan-CableConnectionPuzzle"
#include "Games/Mechanics/SolvedPicture.h"
#include "Games/Mechanics/SpriteTable.h"

namespace com::quarrow::ozc::kazakhstancableconnectionpuzzle {

class KazakhstanPuzzleManager;

struct CorrectOrderData {
    int FIELD(_correctColorCodeSum);
};

struct LevelData {
    int FIELD(_totalSpriteCount);                              // cable sprites, besides that of a loose one
    std::vector<CorrectOrderData> FIELD(_correctSumOrderInfo); // by holder
};

class KazakhstanPuzzleDatabase : public DataAsset {
public:
    LevelData FIELD(_levelInfo);
    // "0" is a cable that leans by one place, "1" by two, and so on. The last of _totalSpriteCount is a straight one, "8" a loose
    // one.
    std::vector<SpriteRecord> FIELD(_WireSpriteDatas);
    std::vector<SpriteRecord> FIELD(_HolderSpriteDatas); // the light of each holder
};

class KazakhstanEntityItem;

class KazakhstanWireEntity : public Piece<KazakhstanPuzzleManager>, public PointerClickHandler {
public:
    int FIELD(_wireIndex); // its number, and its place in the row
    bool FIELD(_IsTopWire, false);
    bool FIELD(_IsBottomWire, false);
    int FIELD(_EntityToConnectIndex); // for an end from below, the holder to which it belongs
    Ref<SpriteRenderer> REQUIRED(_spriteR);
    Ref<Collider> FIELD(_Collider); // if none is set, its own, or a child's
    Ref<Object> FIELD(chosenMark);

    void SetUp();
    void ConnectTo(const KazakhstanEntityItem& holder);
    void Release();
    void Shake();

private:
    struct ResetData {
        Vec2 _initialPos, _initialScale;
        bool _initialFlipX;
        Ref<Sprite> _initialSprite;
    };

    Ref<Collider> Area() const override { return _Collider ? _Collider : Piece::Area(); }
    void OnPointerClick(PointerEvent&) override;

    ResetData mStartState;
};

class KazakhstanEntityItem : public Piece<KazakhstanPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(_CircleSpR); // the light, which is seen only when its sum is right

    void SetUp(int id);
    void ConnectBottom(Ref<KazakhstanWireEntity> wire);
    void ConnectTop(Ref<KazakhstanWireEntity> wire);
    void ReleaseTop(bool forced);
    void ShowSatisfied(Ref<Sprite> light);

    int Id() const { return mId; }
    bool HasTop() const { return mTopWire; }
    bool HasBottom() const { return mBottomWire; }
    int Sum() const { return mTopWire->_wireIndex + mBottomWire->_wireIndex; }

private:
    void OnPointerClick(PointerEvent&) override;

    int mId = 0;
    Ref<KazakhstanWireEntity> mTopWire, mBottomWire;
    bool mHasChimed = false; // its chime has sounded for this cable
};

class KazakhstanPuzzleManager : public Puzzle {
public:
    Ref<KazakhstanPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    std::vector<Ref<KazakhstanEntityItem>> REQUIRED(_ConnectorEntities); // the holders, from the left
    std::vector<Ref<KazakhstanWireEntity>> REQUIRED(_TopWiresArray);
    std::vector<Ref<KazakhstanWireEntity>> REQUIRED(_BottomWiresArray);
    std::vector<Ref<Object>> FIELD(_TopWireYPoints); // by number: how high a leaning cable lies
    std::vector<Ref<Object>> FIELD(_BottomWireYPoints);
    // The distance between these two is how far a leaning cable shifts for each place that it leans.
    Ref<Object> REQUIRED(_WirePossiblePositions);
    Ref<Object> REQUIRED(_WirePossibleMiddlePositions);
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_OnSkip); // seen in its place after a skip
    Ref<SoundClip> FIELD(_WireSelect);
    Ref<SoundClip> FIELD(_WireConnect);
    Ref<SoundClip> FIELD(_WireDisconnect);
    Ref<SoundClip> FIELD(_CorrectFeedback);

    KazakhstanPuzzleManager() : Puzzle({.id = "Kazakhstan-CableConnectionPuzzle"}) {}

    void OnWireClick(Ref<KazakhstanWireEntity> wire);
    void OnHolderClick(KazakhstanEntityItem& holder);
    float ShiftPerPlace() const;
    Ref<Sprite> WireSprite(int id) const;
    int StraightSprite() const { return _PuzzleDatabase->_levelInfo._totalSpriteCount - 1; }

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override { TellStory("OnCablePuzzleStarted"); }
    void ShowSolved() override { ShowSolvedPicture(_PuzzleBase, _OnSkip, true); }

    void Select(Ref<KazakhstanWireEntity> wire);
    void CheckForPuzzleComplete();

    Ref<KazakhstanWireEntity> mTouchedWire;
};

} // namespace com::quarrow::ozc::kazakhstancableconnectionpuzzle
