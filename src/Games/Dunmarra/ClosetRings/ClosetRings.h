#pragma once
// The round lock of a closet, with three rings of slots. Its wheel carries the inner ring, and the outer pieces that stand in the
// middle one; all else stands still. A tap moves a piece one ring in or out, and a handle turns the wheel by one slot. Solved
// when all pieces are on the wheel, each at its own slot, and the wheel is back where it began. The id is the board's.
#include "Games/Base/Puzzle.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ3::ClosetPuzzle {

class WheelManager;

enum class TileType { RightHandle, LeftHandle, OuterPieces, innerPieces };
enum class Sounds { Handle, PieceMovement, HandleStuck };

// A piece or a handle.
class TileMovement : public Piece<WheelManager>, public PointerDownHandler {
public:
    TileType FIELD(tileType, TileType::RightHandle);
    Ref<Object> FIELD(handle);    // the part of a handle that turns
    Ref<Object> FIELD(fadeImage); // shown on a piece while its way is barred
    int FIELD(winPos, 0);         // the slot where it belongs

    bool IsHandle() const { return tileType == TileType::LeftHandle || tileType == TileType::RightHandle; }
    bool IsOuter() const { return tileType == TileType::OuterPieces; }
    void Dim(bool dim);

private:
    void OnPointerDown(PointerEvent&) override;
};

class PositionData : public Component { // a slot
public:
    Ref<TileMovement> FIELD(piece); // the piece that stands on this slot, or is on its way to it
};

class ClosetPuzzleManager : public Puzzle {
public:
    Ref<Object> REQUIRED(mainObj);          // what is played on
    Ref<Object> FIELD(mainTemplate);        // each further game gets a copy of it. If it isn't set, a copy of the first game
    Ref<Object> FIELD(root);                // the parent of the copies
    Ref<MiniGameView> FIELD(_MiniGameView); // not read. If it were unknown, it would pass for a misspelt _MinigameView

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    bool mWasPlayed = false;
};

// Sits on the mainObj, or below it.
class WheelManager : public Piece<ClosetPuzzleManager> {
public:
    std::vector<Ref<PositionData>> REQUIRED(innerPos); // counter-clockwise, and side by side with those of the other rings
    std::vector<Ref<PositionData>> REQUIRED(midPos);
    std::vector<Ref<PositionData>> REQUIRED(outerPos);
    Ref<Object> REQUIRED(centre);      // the wheel, and the parent of all that turns with it
    Ref<Object> REQUIRED(midParent);   // the parent of inner pieces in the middle ring
    Ref<Object> REQUIRED(outerParent); // the parent of outer pieces in the outer ring
    Ref<Object> FIELD(finalArt);       // shown by a skip
    Ref<SoundClip> FIELD(m_handleSound);
    Ref<SoundClip> FIELD(m_handleStuckSound);
    Ref<SoundClip> FIELD(m_PieceMovementSound);

    bool HasPlacesFor(const std::vector<Ref<TileMovement>>& pieces);
    bool TakesInput() const { return Game()->TakesInput(); }
    Routine MovePiece(Ref<TileMovement> piece);
    Routine OnHandleClick(Ref<TileMovement> tile);
    void SkipGame() { SetShown(finalArt, true); }

private:
    using Ring = std::vector<Ref<PositionData>>;

    bool IsOnWheel(Ref<TileMovement> piece) const { return piece && piece->Owner()->Parent() == centre; }
    Ring& RingOf(Ref<TileMovement> piece, bool onWheel);
    void CheckFades();
    bool CheckPosition(int step) const; // whether a turn is barred
    void ChangePositionData(Ring& ring, int step);
    void CheckWinCondition();
    void PlaySound(Sounds sound);

    int mPosition = 0; // in slots, from 0 to 7
};

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ3::ClosetPuzzle
