#pragma once

#include "engine/Tween.h"

namespace Morvik {

using engine::LoopType;

}  // namespace Morvik
