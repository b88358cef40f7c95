/*
 * Decides from the map's power and the actor's distance whether the timed action is offered, and
 * leaves the countdown to the base class.
 */
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimerJump.h"

#include "combat/interaction/IActor.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/escapes/SwitcherManager.h"

namespace Morvik {

void InteractiveSimpleProcessorTimerJump::WhenStarted() {
  InteractiveSimpleProcessorTimer::WhenStarted();
  manager = engine::Client::Current().scenes.First<SwitcherManager>();
}

bool InteractiveSimpleProcessorTimerJump::GetAvailable(IActor* actor) {
  constexpr float reachWithoutPower = 10;  // metres
  // A map without a manager counts as one without power, and then an actor is needed to measure
  // from.
  if (manager && manager->PowerOn()) return true;
  engine::Transform* place = actor ? actor->Transform() : nullptr;
  return place && place->Position().DistanceTo(transform->Position()) < reachWithoutPower;
}

ENGINE_TYPE(InteractiveSimpleProcessorTimerJump)

}  // namespace Morvik
