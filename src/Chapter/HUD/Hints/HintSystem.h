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

    void PointToObject(int hintID, const std::string& targetname, const std::string& text, const std::string& localeID);
    void ShowGlowHint(int hintID, const std::string& targetname, const std::vector<std::string>& glowpointernames,
                      const std::string& text, const std::string& localeID);
    // Type 0 points at a target, 1 at the item of that id, any other at nothing.
    void ShowGlowHint(int hintID, const std::string& targetname, const std::string& glowpointername, const std::string& text,
                      int hintType, const std::string& localeID);
    void PointInventoryToScene(int hintID, const std::string& targetname, const std::string& itemId, const std::string& text,
                               const std::string& localeID);
    void PointToInventoryItem(int hintID, const std::string& itemId, const std::string& text, const std::string& localeID);
    // Like PointToInventoryItem, but with the scene's pointer.
    void HighlightInventoryItem(int hintID, const std::string& itemId, const std::string& text, const std::string& localeID);
    void PointToBackButton(int hintID, const std::string& text, const std::string& localeID);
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

    const std::string& GetCurrentMiniGame() const { return mCurrentMiniGame; }
    const std::string& GetPreviousMiniGame() const { return mPreviousMiniGame; }
    void LogSceneHintEvent() const;
    static std::string GetLocalizedText(const std::string& localizationId, const std::string& defaultText);

private:
    void Enabled() override;
    void Disabled() override;
    void MiniGameLoading(const std::string& id) { mCurrentMiniGame = id; }
    void MiniGameClosed() { mPreviousMiniGame = std::exchange(mCurrentMiniGame, ""); }

    Ref<Object> FindMarker(const std::string& name) const;
    Ref<Object> Target(const std::string& name) const;   // FindMarker, with an error in the log when there is none
    Ref<Object> SlotOf(const std::string& itemId) const; // logs a warning if the player doesn't have the item
    // Both sell the hint and point. They return false when there is nothing to point at, or the player lacks the stars.
    bool PointAtTarget(int hintID, const std::string& targetname);
    bool PointAtItem(int hintID, const std::string& itemId);
    void PointAt(Vec2 onHUD);
    Routine PointAtSlot(Ref<Object> slot);
    void PointIntoSlot(Ref<Object> slot);
    void Glow(Ref<Object> spot, Ref<Particles> particles, const std::string& name);
    Routine FlyTrail(Vec2 from, Vec2 to);
    void Say(const std::string& text, const std::string& localeID);

    Ref<HintUI> mHintUI;
    int mCurrentChapterIndex = 0;
    std::string mCurrentMiniGame, mPreviousMiniGame;
    RoutineTicket mTrail, mPointing;
    TweenTicket mPulse;
    bool mIsAnimationComplete = false;
};

} // namespace Quarrow::Common
