/*
 * Describes the group's fields to the type system by name.
 */
#include "engine/ui/canvas/Group.h"

#include "engine/objects/Type.h"

namespace engine {

void Group::Describe(engine::Type& type) {
  type.Field("alpha", &Group::alpha);
  type.Field("blocksPointer", &Group::blocksPointer);
}
ENGINE_TYPE(Group)

}  // namespace engine
