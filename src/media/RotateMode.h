#pragma once

#include "engine/Tweens.h"

namespace Morvik {

using engine::RotateMode;

}  // namespace Morvik
