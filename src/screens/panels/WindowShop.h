#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// Marks the window of the shop, so that it can be found by its class.
class WindowShop : public Window {};

}  // namespace Morvik
