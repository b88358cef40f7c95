/*
 * Finds a place on a model by comparing object names with the text of the wanted kind. The match
 * is exact, the first one counts, empty entries are skipped, and null means no such place.
 */
#include "media/effects/EffectsHelper.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/ObjectControllerType.h"

namespace Morvik {

engine::Transform* EffectsHelper::GetEffectPoint(ObjectControllerType type) const {
  for (engine::Transform* point : points) {
    if (point && point->object->name == engine::ToText(type)) return point;
  }
  return nullptr;
}

void EffectsHelper::Describe(engine::Type& type) { type.Field("points", &EffectsHelper::points); }
ENGINE_TYPE(EffectsHelper)

}  // namespace Morvik
