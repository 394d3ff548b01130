#pragma once
// A ghost haunts a hall, and is seen only through an old camera. The player drags the camera onto it and lets go: a pointer
// swings along a bar. A tap while it stands in the green captures one of the ghost's five signs; any other spoils the photo, and
// the ghost flees. Solved with all five, which open a door. "DQ_CH6_SC2_PZ8_Camera_MiniGame"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::dq::ch6::cameraminigame {

enum class CameraState { Searching, InsideTarget, CapturedCorrect, CapturedWrong };
enum class TappedColors { NONE, GREEN, YELLOW, RED };

// A place where the ghost can stand, and the sign that it carries there.
struct CameraminigameLevelData {
    Ref<Object> FIELD(ghost);
    Ref<SpriteRenderer> FIELD(doorrenderer);
    Ref<SpriteRenderer> FIELD(camerasymbol); // its symbol in the row of captured ones
    bool FIELD(issolved, false);             // the ghost comes here only with its last sign
    Ref<Object> FIELD(targettocapture);      // if it isn't set, the ghost never comes here
    Ref<SpriteRenderer> FIELD(ghostrenderer);
    float FIELD(radius, 0.5f); // the distance on the board from there to the middle of the camera
};

// A layout of the bar. The zones are given by markers at their ends. Where zones overlap, green counts before yellow, and yellow
// before red.
struct BarLevelData {
    Ref<Sprite> FIELD(bar);
    Ref<Object> FIELD(startplaceforgreenbar);
    Ref<Object> FIELD(endplaceforgreenbar);
    std::vector<Ref<Object>> FIELD(startplaceforredbar);
    std::vector<Ref<Object>> FIELD(endplaceforredbar);
    std::vector<Ref<Object>> FIELD(startplaceforyellowbar);
    std::vector<Ref<Object>> FIELD(endplaceforyellowbar);
    Ref<Object> FIELD(startplaceforpointer);
    int FIELD(startpoint); // the pointer's two turning points, among the camera's start_end_points
    int FIELD(endpoint);

    TappedColors ZoneAt(float x) const; // x is on the board
};

class CameraHandler;

class CameraMiniGameManager : public Puzzle {
public:
    std::vector<CameraminigameLevelData> FIELD(cameraminigameLevelDatas); // five or more
    std::vector<BarLevelData> FIELD(barLevelDatas);                       // one for each photo that succeeds
    int FIELD(barlevel, 0);                                               // the first of them
    Ref<Object> FIELD(doorsymbolparent);
    std::vector<Ref<Object>> FIELD(trailParticle); // fly from the photo to the row of signs
    Ref<Object> FIELD(door);                       // where the camera flies in the end
    Ref<SpriteRenderer> FIELD(halfdoorrender);
    Ref<SpriteRenderer> FIELD(dooropenrenderer);
    Ref<SpriteRenderer> FIELD(closedrendere);
    LocaleString FIELD(tutorialfeedback);
    LocaleString FIELD(tapfeedback);
    LocaleString FIELD(greenfeedback);
    LocaleString FIELD(redfeedback);
    std::vector<LocaleString> FIELD(yellowfeedback); // one of them
    Ref<Object> FIELD(tutorialpopup);                // if it isn't set, the first photo is taken without it
    bool FIELD(isboxtutorialcompleted, false);

    CameraMiniGameManager();

    void OnClickPopupClose();

    // ---- The ghost ----
    void Capture(); // the ghost loses its sign
    void Flee();
    const CameraminigameLevelData& currentleveldata() const { return cameraminigameLevelDatas.at(mPlace); }
    const CameraminigameLevelData& CarriedSign() const { return cameraminigameLevelDatas.at(mSign); }
    const BarLevelData& currentBardata() const { return barLevelDatas.at(barlevel + Captured()); }

    int Captured() const { return static_cast<int>(mCapturedSigns.size()); }
    bool HasAllSigns() const { return Captured() == cSigns; }
    std::string FeedbackToMiss(TappedColors zone) const; // nothing if the pointer has just left the green zone
    SHOWN(Captured);

    bool istutorialcompleted = false; // the first photo completes it, whatever comes of it

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void Ready() override;
    void ShowSolved() override;
    void Solved() override;
    void Oninit();                        // the ghost goes to another place, and carries the sign of that place
    std::vector<int> OtherPlaces() const; // than where the ghost is
    void MoveGhostTo(int place);

    static constexpr int cSigns = 5;

    Ref<CameraHandler> mCamera;
    std::vector<int> mCapturedSigns; // by their places
    int mPlace = -1, mSign = -1;
};

} // namespace com::quarrow::dq::ch6::cameraminigame
