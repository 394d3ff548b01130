#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// The base of a bar that shows progress. It grows to the left, with a pointer at its end.
class ProgressBar : public Component {
public:
    Ref<SpriteRenderer> FIELD(progressBar); // its drawn width tells the progress
    Ref<Object> FIELD(progressPointer);
    float FIELD(progressDuration, 0.5f);
    float FIELD(progressCompleteWidth); // when all is done

protected:
    void ResetProgress();
    // Moves the bar to a part of the full width. A pace of 2 takes half of progressDuration.
    Routine SmoothProgress(float part, float pace = 1);

private:
    void SetWidth(float width);

    float mWidth = 0;
};

} // namespace Games
