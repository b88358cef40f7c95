#pragma once

#include "ui/framework/windows/Window.h"

namespace Morvik {

// The page while a scene loads.
class WindowLoadingScene : public Window {};

}  // namespace Morvik
