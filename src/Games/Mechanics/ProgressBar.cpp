/*
 * Sets the width of a bar and moves its pointer with it, at once or over several frames. A new
 * move starts from the last width set.
 */
#include "Games/Mechanics/ProgressBar.h"

namespace Games {

void ProgressBar::ResetProgress() { SetWidth(0); }

Routine ProgressBar::SmoothProgress(float part, float pace) {
    float width = part * progressCompleteWidth;
    for (double time = 0; time < progressDuration; co_await NextFrame()) {
        time += World::Current().FrameTime() * pace;
        SetWidth(Approach(mWidth, width, SmoothStep(static_cast<float>(time))));
    }
    // The loop can end short of the goal, so this makes the width exact.
    SetWidth(width);
}

void ProgressBar::SetWidth(float width) {
    mWidth = width;
    if (progressBar)
        progressBar->_Size = {width, progressBar->DrawnSize().y};
    if (progressPointer)
        progressPointer->SetLocalPosition({-width, progressPointer->LocalPosition().y});
}

} // namespace Games
