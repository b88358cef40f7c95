#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What raised an alert.
ENGINE_ENUM(AlertSource, int32_t, None = 0, Fear = 1, Pain = 2, Explosion = 3, Man = 4, Position = 5)

// Somebody who has the ability may answer it with a tap on its marker.
constexpr bool IsCry(AlertSource source) {
  return source == AlertSource::Fear || source == AlertSource::Pain || source == AlertSource::Explosion;
}

}  // namespace Morvik
