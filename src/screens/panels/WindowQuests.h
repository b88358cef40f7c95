#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// Marks the window of the quests, so that it can be found by its class.
class WindowQuests : public Window {};

}  // namespace Morvik
