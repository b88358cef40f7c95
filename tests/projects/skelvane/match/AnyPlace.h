#pragma once

#include "engine/maths/Vector3.h"

namespace Morvik {

// Somewhere on the map from where a way leads there.
engine::Vector3 AnyPlace(const engine::Vector3& there);

}  // namespace Morvik
