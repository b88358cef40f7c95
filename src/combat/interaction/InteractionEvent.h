#pragma once

#include <cstdint>
#include <string>

#include "combat/interaction/InteractionAction.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Params.h"

namespace Morvik {

// The payload of the room event InteractiveAction.
struct InteractionEvent {
  InteractionAction action = {};
  int32_t actor = 0;                        // the view id of who starts or stops
  int32_t completion = 0;                   // of a completion: which one of the object it is, from 1
  std::string interactive;                  // the object's id
  Ref<engine::Dictionary> multiplier = {};  // of a start: how fast he works

  Params Write() const;
  static InteractionEvent Read(const Params& data);
};

}  // namespace Morvik
