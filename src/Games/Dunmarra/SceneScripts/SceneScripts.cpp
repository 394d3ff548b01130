/*
 * Taps, story calls and language changes set off short movements or text updates here. The scripts
 * share no state with each other; broadcast messages, or a block run at the end, carry the result
 * on to the story. The crate drag fixes its goal when it is gripped and uses it until the release,
 * so Grip has to come before Limit and LetGo.
 */
#include "SceneScripts.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Localization/LocalizationTable.h"
#include "Chapter/Props/Props.h"
#include "Chapter/Scene/TransformUtils.h"
#include "Flow/EventDispatcher.h"

namespace DQ_CH01_SC03_PP8_CoffeeCluePopup {

COMPONENT(CoffeeMachinePopupCoffeeCluePopup, CluePopupOpen, CluePopupClose)

void CoffeeMachinePopupCoffeeCluePopup::Move(bool opens) {
    // A call during a movement is dropped, not kept for later: the flag stays false until the
    // callback below.
    if (!isAllowedToClick || !Pointer::Current().HasSceneInput() || Flow::EventDispatcher::Current().pIsIgnored())
        return;
    Flow::Flowchart::BroadcastStoryMessage("DQ_CH_01_Disable_User_Input");
    isAllowedToClick = false;
    // An opening note has to be visible while it grows. A closing one stays visible while it
    // shrinks, and the callback hides it.
    if (opens)
        ShowClue(true);
    auto [from, to] = opens ? std::pair(start, target) : std::pair(target, start);
    TransformUtils::ScaleAroundParent(this, to, from, cluePopup, cluePopup->Scale().x, opens ? 1 : 0, 1, 0, [this, opens] {
        isAllowedToClick = true;
        ShowClue(opens);
        Flow::Flowchart::BroadcastStoryMessage("DQ_CH_01_Enable_User_Input");
    });
}

void CoffeeMachinePopupCoffeeCluePopup::ShowClue(bool shown) {
    cluePopup->SetActive(shown);
    blackOverlay->SetActive(shown);
}

} // namespace DQ_CH01_SC03_PP8_CoffeeCluePopup

namespace Quarrow::DQ::Ch_01 {

COMPONENT(GiftBoxPhotoGlowScript)
COMPONENT(LocaleDataLanguageChangeBehaviour)
COMPONENT(LocaleDataLanguageChangeBehaviourForCrimeCaseSignBoard)
COMPONENT(PopupHandMovement, MoveTo)
COMPONENT(BoxDragScript, BroadcastFinalMessage)

// ---- The glow ----

void GiftBoxPhotoGlowScript::Enabled() {
    if (_PopupRoot)
        _PopupRoot->OnClicked.Listen(this, [this](Vec2) {
            mParticleEffect->UpdateState(SerializedSceneObject::Operation::ObjectDeActive, ExecutionMode::Execute);
        });
}

void GiftBoxPhotoGlowScript::Disabled() {
    if (_PopupRoot)
        _PopupRoot->OnClicked.Forget(this);
}

// ---- Texts ----

void LocaleDataLanguageChangeBehaviour::Enabled() {
    // Checked before observing, since UpdateTexts takes a label for each string by index: three
    // strings with two labels would read past the end. Extra labels are left alone.
    if (_ScreenText.size() < _LocaleStringsArray.size())
        return LogError("{}: _ScreenText needs a label for each of _LocaleStringsArray", Who());
    Observe(key_LanguageSet, &LocaleDataLanguageChangeBehaviour::UpdateTexts);
    UpdateTexts();
}

void LocaleDataLanguageChangeBehaviour::UpdateTexts() {
    for (int i = 0; const LocaleString& text : _LocaleStringsArray)
        SetText(_ScreenText[i++], ShowsTexts() ? text.GetLocalized() : "");
}

bool LocaleDataLanguageChangeBehaviourForCrimeCaseSignBoard::ShowsTexts() const {
    Ref<LocalizationTable> table = LocalizationTable::Instance();
    return table && table->ActiveLanguage != SystemLanguage::English; // the standard one, under whichever code it is listed
}

// ---- Hand and ring ----

void PopupHandMovement::MoveTo() {
    if (!mMoving.IsRunning())
        mMoving = Schedule(Move());
}

Routine PopupHandMovement::Move() {
    // If one of the four objects is not set, nothing moves and input is not touched, but the block
    // below still runs.
    if (m_HandTransform && m_RingTranform && m_HandFinalPos && m_RingFinalPos) {
        if (m_GameScene)
            m_GameScene->SetUserInput(false);
        // The hand is not awaited. Both movements start together and take m_Duration, so waiting
        // for the ring covers both.
        Play(LocalMoveYTo(m_HandTransform, m_HandFinalPos->LocalPosition().y, m_Duration, {.ease = Ease::Linear}));
        co_await Play(LocalMoveYTo(m_RingTranform, m_RingFinalPos->LocalPosition().y, m_Duration, {.ease = Ease::Linear}));
        if (m_GameScene)
            m_GameScene->SetUserInput(true);
    }
    RunBlock(_ExecuteOnMovementDone);
}

// ---- Crates ----

// These are in the units of their parent.
static constexpr Vec2 cStackingPlaces[] = {{1.43f, -2.71f}, {2.82f, -2.82f}, {2.23f, -1.78f}, {2.23f, -0.99f}};
static constexpr float cFarEnough = 0.8f;

bool BoxDragScript::Grip() {
    CloseHint();
    // The first inactive crate marks the free place: after two active ones the index is 2 and the
    // goal (2.23, -1.78). After four it is 4, and the size check below refuses the drag, because
    // PartOfTheWay and Limit use the index unchecked.
    mFinalPlace = std::ranges::find_if_not(mCratesStackingDone, &Object::IsActiveSelf) - mCratesStackingDone.begin();
    bool isBuried = mBoxIDOfMovingBox == 3 && mCrate02Stacked && !mCrate02Stacked->IsActiveSelf();
    return !isBuried && mFinalPlace < std::size(cStackingPlaces);
}

float BoxDragScript::PartOfTheWay(Vec2 place) const {
    // The drag is projected onto the line, so moving across it does not count. From (0.23, -2.99)
    // to (2.23, -0.99) the way is (2, 2); a pointer at (2.23, -2.99) gives 4 / 8 = 0.5, and Limit
    // puts the crate at (1.23, -1.99).
    Vec2 way = cStackingPlaces[mFinalPlace] - mInitPosOfBox;
    return std::clamp(Ratio((place - mInitPosOfBox).Dot(way), way.Dot(way)), 0.0f, 1.0f);
}

Vec2 BoxDragScript::Limit(Vec2 place) const { return Lerp(mInitPosOfBox, cStackingPlaces[mFinalPlace], PartOfTheWay(place)); }

void BoxDragScript::LetGo(bool forced) {
    if (forced || PartOfTheWay(Owner()->LocalPosition()) < cFarEnough)
        return Owner()->SetLocalPosition(mInitPosOfBox);
    Flow::Flowchart::BroadcastStoryMessage(fmt::format("Box_Stacked_{}", mBoxIDOfMovingBox));
    // True for index 3, the last of the four places.
    if (mFinalPlace + 1 == std::size(cStackingPlaces))
        After(1, [this] { BroadcastFinalMessage(); });
}

void BoxDragScript::BroadcastFinalMessage() { Flow::Flowchart::BroadcastStoryMessage("Boxes_Stacked_Done"); }

} // namespace Quarrow::DQ::Ch_01

namespace com::quarrow::Dunmarra::CH5::SC2::ObjectsMovingAnim {

COMPONENT(DQ_CH_05_S_02_script)

void DQ_CH_05_S_02_script::ObjectsMove() {
    static constexpr float cSeconds = 2;
    // The longer list's surplus is ignored, and a thing without a goal stays where it is. None of
    // the three tweens is awaited, so they run together.
    for (size_t i = 0; i < std::min(activeObj.size(), DestinantionObj.size()); i++)
        if (const Ref<Object>&thing = activeObj[i], &goal = DestinantionObj[i]; goal) {
            Play(MoveTo(thing, goal->Position(), cSeconds));
            Play(ScaleTo(thing, goal->Scale(), cSeconds));
            Play(TurnTo(thing, goal->Angle(), cSeconds));
        }
}

} // namespace com::quarrow::Dunmarra::CH5::SC2::ObjectsMovingAnim
