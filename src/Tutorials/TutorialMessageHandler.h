#pragma once
#include "App/Localization/LocaleString.h"

namespace Tutorials {
using namespace Quarrow;

// clang-format off
enum class AnchorPreset {
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
};

// What the tutorials say. Each game's bubble has a field with the words of its own, by the same name.
enum class TutorialTextItems {
    invalid = -1,
    Tap_StoreButton, Tap_In_StoreButton, Tap_PuzzleHint, Tap_SkipButton, Tap_LoadPuzzle, Tut_Complete,
    // Ostrevel
    Select_DoorKey_Inv, Use_DoorKey_Inv, Tap_StoneToBreak,
    // Beltrava
    Tap_CarDoor, Tap_Lockpicker, Tap_MoveToNextView, Select_Lockpicker_Inv, Use_Lockpicker_Inv, Tap_GameHintButton, Tap_CluePopup,
    // Korvanth
    Tap_FlintStones, Tap_DryLeaves, Tap_StickWithoutFire, Select_DryLeaves_Inv, Select_FlintStones_Inv,
    Select_StickWithoutFire_Inv, Drop_Leaves_Inv, Use_StickWithFire, Tap_HintButton,
    // Tavrenne
    Tap_GameHintButton_01, Tap_GameHintButton_02, Tap_GameHintButton_03, Tap_ClueNote, Tap_ExpandedClueNote, OnPosterOpens,
    Tap_PuzzleBack, Tap_CloseStore, Select_CarJack_Inv, Tap_Door, Use_CarJack_Inv,
    // Dunmarra
    Collect_Napkin_Inv, Select_Napkin_Inv, Use_Napkin_Inv,
};
// clang-format on

// A text, and where its bubble stands. Without a text there is no bubble.
struct TutorialMessage {
    TutorialTextItems text = TutorialTextItems::invalid;
    AnchorPreset anchor = AnchorPreset::MiddleCenter;
    bool isWider = false;   // its margin
    bool switchPos = false; // mirrored from left to right
    bool isInStore = false; // which has a look of its own for the hand, and a place for the bubble
};

namespace RectTransformPresetApplyUtils {
Vec2 ToViewportCoords(AnchorPreset preset);
// The local position that a preset gives a rectangle within its parent's box.
Vec2 PositionRelativeToParent(const UIRect& rect, Box parent, AnchorPreset preset, bool isWider);
} // namespace RectTransformPresetApplyUtils

// The bubble beside the tutorial's hand. It stands where its message says, unless it would cover the hand or its target.
class TutorialMessageHandler : public Component {
public:
    Ref<UIRect> REQUIRED(rectRef); // its parent is the area in which it is placed
    Ref<Label> REQUIRED(messageText);
    std::map<TutorialTextItems, Ref<Object>> FIELD(places); // siblings at which it stands for these texts, whatever the preset

    void SetData(const TutorialMessage& message); // also shows the message
    void DisableMessage(bool hidden);
    void SetSeen(bool seen); // hides it for a while, unless it is disabled
    std::string GetMessageText(TutorialTextItems item) const;
    // The text of this name, or of this number in its game, as an editor writes it. The fields of each game have that order.
    TutorialTextItems ItemOf(const std::string& nameOrNumber) const;
    void KeepClearOf(Box box); // the box is in the world's units

private:
    Box Area() const;
    Vec2 Place() const;

    TutorialMessage mMessage;
    bool mIsDisabled = true;
    std::optional<float> mFirstX; // where the scene has put it
    TutorialTextItems Says() const { return mMessage.text; }
    SHOWN(Says);
};

} // namespace Tutorials
