#pragma once
// Four lamps, each with the sign of a calling, above many small things. The player taps two things: two that belong to one
// calling turn green and light its lamp. Solved when all four are lit.
// "Denver-shapematchpuzzle"
#include "Games/Base/Puzzle.h"

namespace ShapeMatchPuzzle {

class ShapeMatchHandler;

enum class MainTrait { Fishing, Pirate, Captain, Oxygen, None }; // None: it belongs to no lamp

class SmallTrait : public Piece<ShapeMatchHandler>, public PointerDownHandler, public PointerUpHandler {
public:
    MainTrait FIELD(mainTrait, MainTrait::Fishing);
    Ref<SpriteRenderer> FIELD(buzzer); // its glow, which begins unlit

    void SetGlow(Ref<Sprite> glow) { Show(glow, true); }
    void ResetGlow() { Show(mDefaultSprite, false); }
    bool IsGlowing() const { return mIsGlowing; }

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;

    void Show(Ref<Sprite> glow, bool isGlowing);

    Ref<Sprite> mDefaultSprite;
    bool mIsGlowing = false; // also true if content has no pictures for it
};

class ShapeMatchHandler : public Puzzle {
public:
    std::vector<Ref<SpriteRenderer>> REQUIRED(mainTraits); // the lamps, by MainTrait
    std::vector<Ref<SmallTrait>> FIELD(allSmallTraits);    // which a skip shows
    Ref<Sprite> FIELD(greenGlow), FIELD(redGlow);          // of a thing: matched, chosen
    Ref<Sprite> FIELD(blueGlow), FIELD(blueNormal);        // the lamp of a trait that is found, and of one that is not
    Ref<SoundClip> FIELD(correctFeedbackSound);            // heard at every second thing, whether it is right or wrong
    Ref<SoundClip> FIELD(wrongFeedbackSound);              // heard at every thing, as it is pressed

    Event<> onReset;

    ShapeMatchHandler() : Puzzle({.id = "Denver-shapematchpuzzle"}) {}

    void Press(Ref<SmallTrait> trait);
    void Release(bool forced);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    void CheckPair(Ref<SmallTrait> first, Ref<SmallTrait> second);
    void LightLamp(MainTrait trait);

    std::vector<Ref<SmallTrait>> mSelectedTraits; // at most two
    std::set<MainTrait> mFound;
};

} // namespace ShapeMatchPuzzle
