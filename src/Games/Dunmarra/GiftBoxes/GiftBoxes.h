#pragma once
// Pairs, hidden in gift boxes. A tap lifts a lid; two boxes stay open, and a third closes the oldest. Two things of one kind that
// are tapped vanish, two others shake and drop back. Solved when no pair is left.
// "DQ_CH3_SC2_PZ6_Gift_Box_Puzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::DQ::Puzzles::DQ_CH3_SC2_PZ6_Gift_Box_Puzzle {

class GiftBoxPuzzleManager;
class GiftBoxPuzzleBoxHandler;

enum class EntityIndex {
    None,
    Entity0,
    Entity1,
    Entity2,
    Entity3,
    Entity4,
    Entity5,
    Entity6,
    Entity7,
    Entity8,
    Entity9,
    Entity10,
    Entity11,
    Entity12,
    Entity13,
    Entity14,
    Entity15
};

struct EntityData {
    EntityIndex FIELD(entityIndex); // its kind
};

struct BoxData {
    std::vector<EntityData> FIELD(entityDatas);
};

class GiftBoxPuzzleDatabase : public DataAsset {
public:
    std::vector<BoxData> FIELD(boxDatas);
};

// One thing in a box.
class GiftBoxPuzzleEntityManager : public Piece<GiftBoxPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(spr);         // unless given, its own
    Ref<SpriteRenderer> FIELD(_SiblingSpr); // drawn just above that
    Ref<Collider> FIELD(polyCollider2D);    // unless given, its own

    void InitializeEntity(Ref<GiftBoxPuzzleBoxHandler> handler, EntityData data);
    void SetInitialPosition();
    void SetSortingOrder(int orderToSet);
    void SetEntityState(bool state); // whether it is seen, and takes taps

    Ref<GiftBoxPuzzleBoxHandler> boxHandler;
    EntityData _EntityModel;
    bool _IsProcessed = false; // matched, and gone

private:
    void OnPointerClick(PointerEvent&) override;

    Vec2 mInitialPosition;
    int mInitialSortingOrder = 0;
};
using Entity = GiftBoxPuzzleEntityManager;

class GiftBoxPuzzleBoxHandler : public Piece<GiftBoxPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(coverSpr);                         // unless given, that of its last child
    std::vector<Ref<Entity>> FIELD(giftBoxPuzzleEntityManagers); // none in an empty box
    int FIELD(posMultipiler, 2);                                 // units by which the lid rises
    int FIELD(_EntitySortingOrder);                              // the order of a thing that is raised

    void InitializeBox(const BoxData& data);
    void ResetBoxEntity();
    RoutineTicket MoveLid(bool opens);

    std::vector<Ref<Entity>> things; // the things that are set, and have a kind

private:
    void OnPointerClick(PointerEvent&) override;
    Routine ShowCoverOpeningState(bool opens);

    Vec2 mDefaultCoverPos;
    RoutineTicket mLidMoving;
};
using GiftBox = GiftBoxPuzzleBoxHandler;

class GiftBoxPuzzleManager : public Puzzle {
public:
    Ref<GiftBoxPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    std::vector<Ref<GiftBox>> FIELD(giftBoxPuzzleBoxHandlers);
    float FIELD(_MoveDuration, 0.25f);       // seconds in which a lid moves
    float FIELD(_FeedbackDuration, 1);       // seconds in which a pair shrinks, and of half a pulse
    float FIELD(_MovingFeedbackDuration, 1); // seconds in which a chosen thing rises, and again in which it grows
    float FIELD(_FeedbackScaleValue, 1.5f);
    float FIELD(_FeedbackMoveYPos, 1);
    Vec2 FIELD(_PunchScaleValue);
    bool FIELD(_CanShowScalingAnim, false); // a chosen thing pulses
    Ref<SoundClip> FIELD(_TapSound);
    Ref<SoundClip> FIELD(_ObjectMatch);
    Ref<SoundClip> FIELD(_BoxOpen);
    Ref<SoundClip> FIELD(_BoxClose);
    Ref<Object> FIELD(_ValidEntityParticle0);
    Ref<Object> FIELD(_ValidEntityParticle1);

    GiftBoxPuzzleManager();

    void OnBoxTapped(Ref<GiftBox> box);
    void ProcessClickedEntity(Ref<Entity> entiyClicked);

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override { HideParticles(); } // a match may have gone on while the board closed
    void ShowSolved() override { HideParticles(); }
    void Closed() override { HideParticles(); }

    bool IsOpen(Ref<GiftBox> box) const { return std::ranges::count(mClickedBoxes, box); }
    Routine Open(Ref<GiftBox> box);
    Routine Choose(Ref<Entity> entity);
    Routine Match(std::array<Ref<Entity>, 2> pair);
    Routine Mismatch(std::array<Ref<Entity>, 2> pair);
    void HideParticles();
    bool HasPair() const; // whether two things of one kind are left

    std::vector<Ref<GiftBox>> mBoxes; // the boxes that are set, and have data
    std::vector<Ref<Entity>> mEntities;
    std::vector<Ref<GiftBox>> mClickedBoxes; // the boxes that are open, the oldest first
    Ref<Entity> mFirstClicked;
};

} // namespace Quarrow::DQ::Puzzles::DQ_CH3_SC2_PZ6_Gift_Box_Puzzle
