#pragma once

#include "ui/pages/UIBase.h"

namespace Morvik {

// Marks a panel of players, so that it can be found by its class.
class PanelPlayers : public UIBase {};

}  // namespace Morvik
