#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// The page while a scene loads.
class WindowLoadingScene : public Window {};

}  // namespace Morvik
