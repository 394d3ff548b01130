#pragma once
#include "App/Base/SharedValues.h"
#include "App/Base/Singleton.h"

namespace Quarrow::Common {

class HintUI;

// Shows a player who is stuck what to do next in the scene. Each hint is paid for once, and only when it can be shown.
//
// A target is the name of a pointer location, or else of an active object of the current view. A hint without a text has no
// box; a localeID such as "[2040]" names the text's translation.
class HintSystem : public SceneSingleton<HintSystem> {
public:
    struct PointerLocation {
        std::string FIELD(location_name);
        Ref<Object> FIELD(marker);
    };
    using Text = const std::string&;

    std::vector<PointerLocation> FIELD(_PointerLocations);
    float FIELD(hintParticleMoveDuration, 1); // seconds
    float FIELD(m_ScaleValue, 0.85f);         // the scale of the pointer in a slot, at rest
    IntegerReference FIELD(consumeStarPopupScreenId);
    bool FIELD(_ShowsPrice, true); // off for a scene whose story answers the hint button for nothing

    Ref<Object> CurrentView; // the scene keeps it up to date

    void Initialize();
    int GetID(int sceneIndex, int hintId) const;
    void ShowPriceIn(const Object& panel, int hintId) const; // the price on the tags there. 0 once it is paid
    bool CanPlayerAccesGameHint(int hintId);                 // buys it, or offers the player stars

    void PointToObject(int hintID, Text targetname, Text text, Text localeID);
    void ShowGlowHint(int hintID, Text targetname, const std::vector<std::string>& glowpointernames, Text text, Text localeID);
    // Type 0 points at a target, 1 at the item of that id, any other at nothing.
    void ShowGlowHint(int hintID, Text targetname, Text glowpointername, Text text, int hintType, Text localeID);
    void PointInventoryToScene(int hintID, Text targetname, Text itemId, Text text, Text localeID);
    void PointToInventoryItem(int hintID, Text itemId, Text text, Text localeID);
    void HighlightInventoryItem(int hintID, Text itemId, Text text, Text localeID); // points with the scene's pointer
    void PointToBackButton(int hintID, Text text, Text localeID);
    void HighlightAllOjects(int hintID) { CanPlayerAccesGameHint(hintID); } // only sells the hint

    void HideHint();
    static void HideAll(); // also works where a scene has no hints
    void HintBackButton() { HideHint(); }
    void Clicked() { HideHint(); }

    void ShowHintPointer();
    void ShowInventoryHintPointer(int slotIndex);
    void HideInventoryHintPointer(int slot = -1);
    void PlayInventoryHintPointerAnimation(bool play);
    void UpdateGameHintButtonState(bool isInteractive);

    const std::string& GetCurrentMiniGame() const { return mCurrentActiveMiniGame; }
    const std::string& GetPreviousMiniGame() const { return mCurrentPreviousMiniGame; }
    void LogSceneHintEvent() const;
    static std::string GetLocalizedText(Text localizationId, Text defaultText);

private:
    void Enabled() override;
    void Disabled() override;
    void MiniGameLoading(const std::string& id) { mCurrentActiveMiniGame = id; }
    void MiniGameClosed() { mCurrentPreviousMiniGame = std::exchange(mCurrentActiveMiniGame, ""); }

    Ref<Object> FindMarker(Text name) const;
    Ref<Object> Target(Text name) const;   // FindMarker, with an error in the log when there is none
    Ref<Object> SlotOf(Text itemId) const; // logs a warning if the player doesn't have the item
    // Both sell the hint and point. They return false when there is nothing to point at, or the player lacks the stars.
    bool PointAtTarget(int hintID, Text targetname);
    bool PointAtItem(int hintID, Text itemId);
    void PointAt(Vec2 onHUD);
    Routine PointAtSlot(Ref<Object> slot);
    void PointIntoSlot(Ref<Object> slot);
    void Glow(Ref<Object> spot, Ref<Particles> particles, Text name);
    Routine FlyTrail(Vec2 from, Vec2 to);
    void Say(Text text, Text localeID);

    Ref<HintUI> mHintUI;
    int mCurrentChapterIndex = 0;
    std::string mCurrentActiveMiniGame, mCurrentPreviousMiniGame;
    RoutineTicket mTrail, mPointing;
    TweenTicket mPulse;
    bool m_AnimComplete = false;
};

} // namespace Quarrow::Common
