#pragma once

#include "engine/scene/Component.h"

namespace Morvik::PELLOCK {

// Marks the pieces of a level.
class LevelPartPellock : public engine::Component {};

}  // namespace Morvik::PELLOCK
