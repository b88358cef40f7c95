#pragma once

#include "engine/ui/canvas/Pointer.h"

namespace engine {

// A component that also takes a pointer that is held already when it comes there, unless something else has
// taken its press and is still there.
class TakesHeldPointer : public HandlesPointerDown {};

}  // namespace engine
