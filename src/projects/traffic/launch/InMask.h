#pragma once

#include "engine/scene/SceneObject.h"

namespace Morvik {

// Whether the object is on one of the mask's layers.
inline bool InMask(int32_t mask, const engine::SceneObject* object) {
  return (mask >> object->Layer() & 1) != 0;
}

}  // namespace Morvik
