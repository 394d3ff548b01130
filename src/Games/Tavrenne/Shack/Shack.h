#pragma once
// A dark shack. Each source of light that the player taps brightens it by a step. Then a bar shows what is hidden there. Some of
// it lies open; the rest comes out when the player taps the right thing, or drags a tool to its use. A trail of light carries
// each find to its icon. Every fifth miss costs five seconds. Solved with the last find. The board gives the id.
#include "App/Localization/LocaleString.h"
#include "Flow/Block.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::KH2::Puzzles::CH3::PZ4::ShackPuzzle {

class EnvironmentInteraction;

class ShackPuzzleManager : public Puzzle {
public:
    std::vector<Ref<Object>> FIELD(Lights);      // hidden by a skip
    std::vector<Ref<Object>> FIELD(SkipObjects); // shown by a skip
    Ref<EnvironmentInteraction> REQUIRED(m_manager);

    ShackPuzzleManager();

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override;
    void ShowSolved() override;
};

struct Objectrequired {
    bool FIELD(istaken, false);
};

// The board.
class EnvironmentInteraction : public Piece<ShackPuzzleManager> {
public:
    // How dark the shack looks after each light, three pictures or more. The last one is no such stage: it is seen from the start
    // on, and fades when the last light burns.
    std::vector<Ref<SpriteRenderer>> FIELD(m_level1Sprites);
    std::vector<Objectrequired> FIELD(m_level2Sprites);        // the things that are to be found
    std::vector<Ref<SpriteRenderer>> FIELD(m_level2UiSprites); // the icons of these things in the bar, which are hidden at first
    Ref<Object> FIELD(GameoverBlackOverlay);                   // shown while too many misses lock the board
    Ref<Label> FIELD(CountDown);                               // the seconds until the board is free again
    Ref<Object> FIELD(M_trail);
    Ref<Object> FIELD(M_UiBar);
    Ref<Object> FIELD(m_max); // the corners of the area in which things can be dragged
    Ref<Object> FIELD(m_min);
    Ref<SoundClip> FIELD(m_LightbeamSound);
    Ref<SoundClip> FIELD(m_RightObjectSound);
    Ref<SoundClip> FIELD(m_roomGlowSound);
    Ref<SoundClip> FIELD(m_ambientSound);

    bool CanPlay() const;
    void LayOut();
    void WrongFeedback(); // called by content at a miss

    Routine Interaction();
    Routine Level2Interaction(int num, Vec2 position);

    bool islevel2 = false;

private:
    Routine EndLevelOne();
    void InititateLevelTwo();
    Routine Count();
    void CheckForCompletion();

    int mStage = 0;
    int mMisses = 0;
    std::vector<Objectrequired> mObjects;
};

// A source of light, or something that is looked for.
class ObjectInteraction : public Piece<ShackPuzzleManager>, public PointerDownHandler {
public:
    Ref<Object> FIELD(m_newState);          // a light that burns
    int FIELD(Id);                          // the id of what is looked for
    Ref<Collider> FIELD(m_targetCollieder); // takes taps from this find on

private:
    void OnPointerDown(PointerEvent&) override;
};

class DraggableObject;

// Something that opens the way to a find when it is tapped, or that does no good.
class objectFeedbacks : public Piece<ShackPuzzleManager>, public PointerDownHandler {
public:
    bool FIELD(isRightObject, false);
    Ref<Object> FIELD(m_newState);
    Ref<Collider> FIELD(m_objCol);             // takes taps from now on
    Ref<DraggableObject> FIELD(m_dependentOj); // can be used from now on
    bool FIELD(hasFeedback, false);
    Ref<Flow::Block> FIELD(m_Feedback);
    Ref<SoundClip> FIELD(m_SoundFeedback);

private:
    void OnPointerDown(PointerEvent&) override;
};

// A tool.
class DraggableObject : public Piece<ShackPuzzleManager, TapOrDrag> {
public:
    Ref<SpriteRenderer> REQUIRED(TargetObject);
    Ref<Collider> FIELD(m_targetCollider);                // the collider of what lies behind the target
    std::vector<Ref<Object>> FIELD(m_objToactive);        // shown after its use
    std::vector<Ref<Object>> FIELD(m_objtransitionState); // shown while it is used
    float FIELD(m_targetDistance, 1);
    Ref<Object> FIELD(BrokenObject);               // the broken target
    bool FIELD(isAllowed, false);                  // it can be used from the start
    Ref<DraggableObject> FIELD(m_dependentObject); // can be used afterwards
    bool FIELD(ishammer, false);                   // it strikes first
    Ref<SoundClip> FIELD(m_SoundFeedback);
    int FIELD(DragSortingOrder, 79);

    void SetAllowed(bool allowed) { mIsAllowed = allowed; }

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
    void Tapped() override;
    bool IsOnTarget() const;
    Routine Shake();
    Routine Use();

    bool mIsAllowed = false;
};

// An icon of the bar. A tap shows its name.
class UIInteractionHOG : public Piece<ShackPuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<Object> FIELD(m_SelectionState);
    Ref<Object> FIELD(TextHolder);
    std::string FIELD(TweenUi, "KH2_CH03_ShackUISelection"); // shared by all icons: a tap on one ends the label of another
    Ref<Label> FIELD(m_ui_Text);
    LocaleString FIELD(tutorialText);

    void HideName();

private:
    void Created() override;
    void Disabled() override { HideName(); }
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;

    Vec2 mTextPosition;
};

} // namespace Quarrow::KH2::Puzzles::CH3::PZ4::ShackPuzzle
