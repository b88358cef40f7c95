#pragma once

#include "projects/minor/wendrake/road/RoadLevel.h"

namespace Morvik::PELLOCK {

// A road for cars from blocks with traffic, as the animals have it.
class LevelPellock : public WENDRAKE::RoadLevel {};

}  // namespace Morvik::PELLOCK
