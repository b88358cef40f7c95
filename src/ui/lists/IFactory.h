#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Marks what makes other objects.
class IFactory : public virtual engine::Interface {};

}  // namespace Morvik
