// In a folder of its own, since the headers of X define macros like None.
#include "engine/drawing/x11/ServerLoss.h"

#include <SDL2/SDL_syswm.h>

namespace engine {

void OutliveServer(SDL_Window* window, bool* isLost) {
  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
  XSetIOErrorHandler([](::Display*) { return 0; });  // the usual one would end the process as well
  const auto note = [](::Display*, void* flag) { *static_cast<bool*>(flag) = true; };
  XSetIOErrorExitHandler(info.info.x11.display, note, isLost);
}

}  // namespace engine
