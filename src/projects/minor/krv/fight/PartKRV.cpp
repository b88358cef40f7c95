/*
 * Registers the two points of a model whose places EnemyKRV reads when its aim begins to sway.
 */
#include "projects/minor/krv/fight/PartKRV.h"

#include "engine/objects/Type.h"

namespace Morvik::KRV {

void PartKRV::Describe(engine::Type& type) {
  type.Field("head", &PartKRV::head);
  type.Field("body", &PartKRV::body);
}
ENGINE_TYPE(PartKRV)

}  // namespace Morvik::KRV
