#pragma once
// The scraps of a photo lie scattered and turned. The player drags them, and taps one to turn it by a quarter. A scrap that is
// upright snaps into its place as soon as it comes near it. When all are in place, the whole photo fades in over them.
// The board gives the id.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ4::Photo_Puzzle {

class PhotoPuzzleManager;

class PhotoPiece : public Piece<PhotoPuzzleManager, TapOrDrag> {
public:
    Vec2 FIELD(winPos);

    void Fix();
    void SetOrder(int order);

    bool snapped = false;

private:
    void Pressed() override;
    bool Grip() override;
    bool Follows() const override;
    Vec2 Limit(Vec2 place) const override { return Clamped(place, {{-6.5f, -3.5f}, {6.5f, 3}}); }
    void Dragged() override { CheckPosition(); }
    void LetGo(bool forced) override;
    void Tapped() override;
    Routine TurnAQuarter();
    void CheckPosition();

    Puzzle::Lock mButtonsHidden; // held while the piece is dragged
};

class PhotoManager : public Piece<PhotoPuzzleManager> {
public:
    enum class Sounds { Rotate, Snap, PickUp, Drop };

    std::vector<Ref<PhotoPiece>> REQUIRED(photoPieces);
    Ref<SpriteRenderer> FIELD(solved_photo);
    Ref<SoundClip> FIELD(m_snapSound);
    Ref<SoundClip> FIELD(m_rotationSound);
    Ref<SoundClip> FIELD(m_pickUpSound);
    Ref<SoundClip> FIELD(m_dropSound);
    int FIELD(presentTopLayer, 4); // the next order to give

    void ShowWholePhoto();
    void PlaySound(Sounds sound) const;
    void CheckCondition();
};

class PhotoPuzzleManager : public Puzzle {
public:
    Ref<MiniGameView> FIELD(_MiniGameView);

    PhotoPuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset}) {}

    Ref<PhotoManager> board;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Opened() override { UpdateScaleInOutDuration(0, 1); }
    void ShowSolved() override;
    void Solved() override;
    void UpdateScaleInOutDuration(float in, float out) { SetScaleTimes(_MiniGameView, {in, out}); }
};

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ4::Photo_Puzzle
