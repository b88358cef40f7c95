/*
 * Packs an interaction event into room parameters and unpacks it again, so Write and Read must
 * agree on order and types.
 */
#include "combat/interaction/InteractionEvent.h"

namespace Morvik {

Params InteractionEvent::Write() const {
  Params data{static_cast<int32_t>(action)};
  // One slot serves both: a Complete carries its count where Start and Stop carry the actor.
  data.Add(action == InteractionAction::Complete ? completion : actor);
  data.Add(interactive);
  if (action == InteractionAction::Start) data.Add(multiplier);
  return data;
}

InteractionEvent InteractionEvent::Read(const Params& data) {
  const auto action = static_cast<InteractionAction>(data.Get<int32_t>());
  const bool completes = action == InteractionAction::Complete;
  return {.action = action,
          .actor = completes ? 0 : data.Get<int32_t>(1),
          .completion = completes ? data.Get<int32_t>(1) : 0,
          .interactive = data.Get<std::string>(),
          .multiplier = data.Get<engine::Dictionary>()};
}

}  // namespace Morvik
