#pragma once

namespace Engine {

// From now on the window's mouse, fingers and back key reach the pointer and its fellows.
void FollowWindowInput();

} // namespace Engine
