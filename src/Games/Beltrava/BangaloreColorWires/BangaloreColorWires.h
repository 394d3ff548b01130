#pragma once
// Four coloured wires and four sockets. The player taps a wire and then a free socket to plug it in, and a taken socket to pull
// its wire out; a light at the socket tells right from wrong. Solved when all four are right.
// The Beltrava tutorial guides it.
// "Bangalore-ColorMatching"
#include "Games/Mechanics/GuidedPuzzle.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::BX::Puzzles::BangaloreColorMatchingPuzzle {

class BangalorePuzzleManager;

class DropPoint : public Piece<BangalorePuzzleManager>, public PointerClickHandler {
public:
    int FIELD(_DropIndex); // its holder's

private:
    void OnPointerClick(PointerEvent&) override;
};

class WireEntity : public Piece<BangalorePuzzleManager>, public PointerClickHandler {
public:
    int FIELD(_WireIndex);                                // its holder's
    std::vector<Ref<SpriteRenderer>> FIELD(_SubWiresSpR); // its route to each socket, with the plug as first child
    Ref<Object> FIELD(_SelectedMark);

    bool HasRoutes(size_t count) const;
    void AssignColorToWires(Color color);
    void RecordRest();
    void PlugInto(int drop, float length);
    void ResetWireEntity();
    void FeedbackOnSelection();

    std::optional<int> _ConnectedDropPoint;

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowRoute(int route, float length, float plugY, int order);

    float mRestLength = 0, mRestPlugY = 0; // used at rest, when it hangs along the route of its own index
};

class Holder : public Component {
public:
    Color FIELD(wireColor);
    Ref<SpriteRenderer> FIELD(feedbackLight); // the light of its socket
    Ref<DropPoint> REQUIRED(_DropPoint);
    Ref<WireEntity> REQUIRED(_MainWireEntity);
    Ref<Particles> FIELD(_SparksParticle);

    void InitializeEntities();
    void ShowFeedbackLight(Ref<Sprite> light);
    void ResetFeedbackLight() { ShowFeedbackLight(nullptr); }
    void ShowSparksParticle();
    void SetParticlesState(bool shown);

private:
    RoutineTicket mSparksEnd;
};

class BangalorePuzzleManager : public GuidedPuzzle {
public:
    Ref<Object> FIELD(puzzleArea);
    Ref<Object> FIELD(puzzleSkip);          // the picture that takes its place at a skip
    std::vector<int> FIELD(_FinalIndexes);  // by wire: its socket
    std::vector<float> FIELD(_SpriteSizeY); // by socket: the length of a route that is plugged in
    std::vector<Ref<Holder>> FIELD(_AllHolders);
    std::array<Ref<Sprite>, 2> FIELD(_FeedbackLights); // right, wrong
    Ref<SoundClip> FIELD(_CorrectConnection);
    Ref<SoundClip> FIELD(_WireClick);
    Ref<SoundClip> FIELD(_WireTouch); // one is chosen, or pulled out

    BangalorePuzzleManager();

    void TapWire(Ref<WireEntity> wire);
    void TapSocket(int drop);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override { ShowSolvedPicture(puzzleArea, puzzleSkip, true); }

    void Select(Ref<WireEntity> wire);
    void Connect(WireEntity& wire, int drop);
    void Release(WireEntity& wire);

    auto Wires() const { return _AllHolders | std::views::transform(&Holder::_MainWireEntity); }
    bool CheckIfValidConnection(const WireEntity& wire) const;

    Ref<WireEntity> mSelectedWire;
};

} // namespace Quarrow::BX::Puzzles::BangaloreColorMatchingPuzzle
