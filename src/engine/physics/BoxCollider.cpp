/*
 * Registers a box's middle and edge lengths as named fields of its type.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/objects/Type.h"

namespace engine {

void BoxCollider::Describe(engine::Type& type) {
  type.Field("center", &BoxCollider::center_);
  type.Field("size", &BoxCollider::size_);
}
ENGINE_TYPE(BoxCollider)

}  // namespace engine
