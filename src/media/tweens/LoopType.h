#pragma once

#include "engine/tweens/Tween.h"

namespace Morvik {

using engine::LoopType;

}  // namespace Morvik
