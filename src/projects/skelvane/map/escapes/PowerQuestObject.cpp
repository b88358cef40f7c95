/*
 * Narrows a quest object's availability by the state of the lever above it. With needsPower set,
 * it is available while the power is off; without a lever, never.
 */
#include "projects/skelvane/map/escapes/PowerQuestObject.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/escapes/SwitcherManager.h"

namespace Morvik {

bool PowerQuestObject::Available() {
  const auto* lever = object->GetAbove<SwitcherManager>();
  return QuestObject::Available() && lever && lever->PowerOn() != needsPower;
}

void PowerQuestObject::Describe(engine::Type& type) {
  type.Field("needsPower", &PowerQuestObject::needsPower);
}
ENGINE_TYPE(PowerQuestObject)

}  // namespace Morvik
