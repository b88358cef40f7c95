#pragma once

#include "engine/Ease.h"

namespace Morvik {

using engine::Ease;

}  // namespace Morvik
