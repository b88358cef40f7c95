/*
 * Lets a moving part disable the colliders that enter its trigger, but only those whose own object
 * carries this component too; anything unmarked is left alone.
 */
#include "projects/skelvane/map/escapes/FunicularProcessor.h"

#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void FunicularProcessor::WhenTriggerEntered(engine::Collider* other) {
  if (movingPart && other->object->Get<FunicularProcessor>()) other->SetEnabled(false);
}

void FunicularProcessor::Describe(engine::Type& type) {
  type.Field("movingPart", &FunicularProcessor::movingPart);
}
ENGINE_TYPE(FunicularProcessor)

}  // namespace Morvik
