#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// What the host asks of a puzzle. The component that implements it sits on the board's root object, beside a MiniGameView.
class IMiniGame {
public:
    virtual std::string pId() const = 0; // this is also asked while the board has never been active

    virtual void Show() = 0;       // called at every opening, with the board at its final scale
    virtual void Initialize() = 0; // called at the first opening, after Show
    virtual void ResetGame() = 0;
    virtual void Skip() = 0;      // shows the board solved. It then completes, in some puzzles only after a last move
    virtual void Completed() = 0; // posts key_MiniGame_Completed_After_Delay or key_MiniGame_Completed with the id
    virtual void OnBack() = 0;    // the board begins to close; no press is under way any more
    virtual void OnPuzzleHint() = 0;
    virtual bool HasPuzzleHint() const { return true; } // false if there is none now, so that the player can't pay for one

protected:
    ~IMiniGame() = default;
};

} // namespace Quarrow::Common
