#pragma once
// Small scripts for the objects of a scene. None is a mini-game: the story and the scene's buttons call them, and they answer
// with messages to the story. The store room before the first hall has one of each.
#include "App/Localization/LocaleString.h"
#include "Chapter/Scene/GameScene.h"
#include "Chapter/SceneObjects/ClickableObject2D.h"
#include "Chapter/SceneObjects/SerializedSceneObject.h"
#include "Flow/Block.h"
#include "Games/Mechanics/Draggable.h"

namespace DQ_CH01_SC03_PP8_CoffeeCluePopup {

// A note that grows to be read, and shrinks again. The story is asked to keep input off meanwhile.
class CoffeeMachinePopupCoffeeCluePopup : public Component {
public:
    Ref<Object> REQUIRED(start);  // where it grows from
    Ref<Object> REQUIRED(target); // where it stands when it is open
    Ref<Object> REQUIRED(cluePopup);
    Ref<Object> REQUIRED(blackOverlay);
    bool FIELD(isAllowedToClick, true);

    void CluePopupOpen() { Move(true); }
    void CluePopupClose() { Move(false); }

private:
    void Move(bool opens);
    void ShowClue(bool shown);
};

} // namespace DQ_CH01_SC03_PP8_CoffeeCluePopup

namespace Quarrow::DQ::Ch_01 {

// A glow that a tap puts out for good.
class GiftBoxPhotoGlowScript : public Component {
public:
    Ref<SerializedSceneObject> REQUIRED(mParticleEffect);
    Ref<ClickableObject2D> FIELD(_PopupRoot);

private:
    void Enabled() override;
    void Disabled() override;
};

// Keeps labels in the active language.
class LocaleDataLanguageChangeBehaviour : public Component {
public:
    std::vector<LocaleString> FIELD(_LocaleStringsArray);
    std::vector<Ref<Label>> FIELD(_ScreenText); // one for each

private:
    void Enabled() override;
    void UpdateTexts();
    virtual bool ShowsTexts() const { return true; }
};

// Keeps a sign in the active language. Its picture has the words of the standard one, so then the labels are empty.
class LocaleDataLanguageChangeBehaviourForCrimeCaseSignBoard : public LocaleDataLanguageChangeBehaviour {
    bool ShowsTexts() const override;
};

// A hand and a ring that move up or down together; then the story goes on.
class PopupHandMovement : public Component {
public:
    Ref<Object> FIELD(m_HandTransform);
    Ref<Object> FIELD(m_RingTranform);
    Ref<Object> FIELD(m_HandFinalPos);
    Ref<Object> FIELD(m_RingFinalPos);
    float FIELD(m_Duration, 1);        // seconds
    Ref<GameScene> FIELD(m_GameScene); // its input is off meanwhile
    Ref<Flow::Block> FIELD(_ExecuteOnMovementDone);

    void MoveTo();

private:
    Routine Move();

    RoutineTicket mMoving;
};

// A crate that the player drags along a line to the next free place of a stack. If it is let go near the end of this line, it
// tells the story, which shows a stacked crate instead. Otherwise it jumps back.
class BoxDragScript : public Draggable {
public:
    int FIELD(mBoxIDOfMovingBox);
    std::vector<Ref<Object>> REQUIRED(mCratesStackingDone); // by place: active once it is filled
    Ref<Object> FIELD(mCrate02Stacked);                     // crate 3 waits until this is active

    void BroadcastFinalMessage();

private:
    void Started() override { mInitPosOfBox = Owner()->LocalPosition(); }
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
    float PartOfTheWay(Vec2 place) const;

    Vec2 mInitPosOfBox;
    size_t mFinalPlace = 0; // the place of this drag
};

} // namespace Quarrow::DQ::Ch_01

namespace com::quarrow::Dunmarra::CH5::SC2::ObjectsMovingAnim {

// Things that float to their places, once, as their scene starts.
class DQ_CH_05_S_02_script : public Component {
public:
    std::vector<Ref<Object>> FIELD(activeObj);
    std::vector<Ref<Object>> FIELD(DestinantionObj); // one for each: it takes that one's place, scale and angle

private:
    void Started() override { ObjectsMove(); }
    void ObjectsMove();
};

} // namespace com::quarrow::Dunmarra::CH5::SC2::ObjectsMovingAnim
