#pragma once

#include "engine/scene/Component.h"

namespace Morvik {

// Marks an object as a hideout.
class HideoutMono : public engine::Component {};

}  // namespace Morvik
