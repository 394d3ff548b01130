#pragma once

namespace Engine {

// From now on, the window's mouse and fingers control the Pointer, and the escape key or the phone's back key is the BackKey.
void FollowWindowInput();

} // namespace Engine
