#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// Marks the window of the page Base, so that it can be found by its class.
class WindowBase : public Window {};

}  // namespace Morvik
