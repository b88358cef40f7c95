#pragma once

#include "engine/TextGraphic.h"

namespace engine {

// A plain text of the UI.
class Label : public TextGraphic {};

}  // namespace engine
