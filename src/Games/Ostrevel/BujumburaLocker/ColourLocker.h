#pragma once
// What the two colour lockers have in common. Each press of a button lights the next of five lamps in its colour. After the
// fifth, a screen tells how many colours are right and how many stand in their places. A wrong guess stays for 3 s, and no
// reset cuts that short. Solved by the right guess.
#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/TypedCode.h"

namespace Games {

struct GuessScore {
    int right = 0;   // how many colours are in the code, at any place. One that the code contains once counts once
    int inPlace = 0; // how many of them are at the right place

    bool operator==(const GuessScore&) const = default;
};
GuessScore ScoreOf(const std::vector<int>& guess, const std::vector<int>& code);

class ColourLocker;

class LockerButton : public Piece<ColourLocker>, public PointerDownHandler {
public:
    int FIELD(myColorID);
    Ref<Collider> FIELD(myCollider);
    Ref<SoundClip> FIELD(pressingButtonSound);

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    void SetColliderStatus(bool on) { SetTouchable(myCollider, on); }
};

class LockerLight : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer);

    virtual Ref<Sprite> Unlit() const = 0;
};

class ColourLocker : public Puzzle {
public:
    std::vector<Ref<LockerLight>> REQUIRED(lightObjects);
    Ref<Label> FIELD(screenText);
    Ref<SpriteRenderer> FIELD(feedbackBox);  // turns green at a win, but not at a skip
    std::vector<int> FIELD(randomOutputIDs); // the code, as colour ids
    Ref<SoundClip> FIELD(wrongFeedbackSound);
    Ref<Object> FIELD(greenPanel);
    LocaleString FIELD(_ScreenLocaleText); // {0} colours are right, {1} in their places
    Event<bool> NeedToSetButtonColliders;

    void ResetPuzzle() { ResetGame(); }
    void SetSpriteForLight(int colour);

protected:
    explicit ColourLocker(PuzzleRules rules);

private:
    virtual Ref<Sprite> LitSprite(int colour) const = 0;

    bool SetUp() override;
    void LayOut() override { mEntry.Clear(); }
    void ShowTexts() override;
    void ShowSolved() override { mEntry.Accept(); }

    void ShowEntry(TypedCode::Look look);

    TypedCode mEntry;
};

} // namespace Games
