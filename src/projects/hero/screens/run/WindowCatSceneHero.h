#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// Frames the picture while the hero walks to whom he has rescued. It does nothing else.
class WindowCatSceneHero : public Window {};

}  // namespace Morvik
