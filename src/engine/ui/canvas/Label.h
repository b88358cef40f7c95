#pragma once

#include "engine/ui/canvas/TextGraphic.h"

namespace engine {

// A plain text of the UI.
class Label : public TextGraphic {};

}  // namespace engine
