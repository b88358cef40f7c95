#include "combat/interaction/InteractionEvent.h"

namespace Morvik {

Params InteractionEvent::Write() const {
  Params data{static_cast<int32_t>(action)};
  if (action != InteractionAction::Complete) data.Add(actor);
  data.Add(interactive);
  if (action == InteractionAction::Start) data.Add(multiplier);
  return data;
}

InteractionEvent InteractionEvent::Read(const Params& data) {
  return {.action = static_cast<InteractionAction>(data.Get<int32_t>()),
          .actor = data.Get<int32_t>(1),
          .interactive = data.Get<std::string>(),
          .multiplier = data.Get<engine::Dictionary>()};
}

}  // namespace Morvik
