#pragma once

struct SDL_Window;

namespace engine {

// Xlib ends the process when the X server of a window has gone. With this it sets the flag instead, and the
// program can end by itself. Does nothing for windows of other desktops.
void OutliveServer(SDL_Window* window, bool* isLost);

}  // namespace engine
