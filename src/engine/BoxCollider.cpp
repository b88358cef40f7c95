/*
 * Names the centre and size of a box collider as fields for content.
 */
#include "engine/BoxCollider.h"

#include "engine/Type.h"

namespace engine {

void BoxCollider::Describe(engine::Type& type) {
  type.Field("center", &BoxCollider::center_);
  type.Field("size", &BoxCollider::size_);
}
ENGINE_TYPE(BoxCollider)

}  // namespace engine
