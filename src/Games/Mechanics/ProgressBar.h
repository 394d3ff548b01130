#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// A bar that grows to the left by steps, with a pointer at its end. A puzzle's own bar derives from it.
class ProgressBar : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(progressBar); // its drawn width tells the progress
    Ref<Object> REQUIRED(progressPointer);
    float FIELD(progressDuration, 0.5f);
    float FIELD(progressCompleteWidth); // when all is done

protected:
    void ResetProgress();
    // Slowly at first. Pace is how much of progressDuration passes in a second.
    Routine SmoothProgress(float part, float pace = 1);

private:
    void SetWidth(float width);
};

} // namespace Games
