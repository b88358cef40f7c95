/*
 * Sends the agent on to its next place whenever it is not walking, and passes its speed to the
 * animator each frame.
 */
#include "projects/samples/motion/Stroller.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Type.h"

namespace Morvik {

void Stroller::EachFrame() {
  auto* agent = object->Get<engine::NavigationAgent>();
  auto* animator = object->Get<engine::Animator>();
  if (!agent || !animator || places.empty()) return;
  // The remainder wraps the counter: with three places the fourth walk leads to place 0 again. It
  // needs a list that is not empty, which the check above ensures.
  if (!agent->IsWalking()) agent->SetDestination(places[walked_++ % places.size()]);
  animator->SetFloat("Speed", agent->Velocity().Length());
}

void Stroller::Describe(engine::Type& type) { type.Field("places", &Stroller::places); }
ENGINE_TYPE(Stroller)

}  // namespace Morvik
