/*
 * Creates the receiver on the unit's object and links it back to the unit, which must not be null.
 */
#include "units/animation/events/AnimatorEventsReceiver.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

AnimatorEventsReceiver* AnimatorEventsReceiver::Init(IUnitController* unit) {
  auto* receiver = unit->Transform()->object->Add<AnimatorEventsReceiver>();
  receiver->unit = unit;
  return receiver;
}

ENGINE_TYPE(AnimatorEventsReceiver)

}  // namespace Morvik
