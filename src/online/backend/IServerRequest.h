#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// One operation on the backend.
class IServerRequest : public virtual engine::Interface {};

}  // namespace Morvik
