#pragma once

#include "engine/tweens/Ease.h"

namespace Morvik {

using engine::Ease;

}  // namespace Morvik
