#pragma once

#include "engine/tweens/Tweens.h"

namespace Morvik {

using engine::RotateMode;

}  // namespace Morvik
