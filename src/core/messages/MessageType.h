#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// First value of messages that ask and answer under one name. Receivers ignore the form they don't serve, so
// that nobody takes a question for its answer.
ENGINE_ENUM(MessageType, int32_t, Request = 0, Answer = 1, Simple = 2)

}  // namespace Morvik
