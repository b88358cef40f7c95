/*
 * Registers a group's name, limit and number. Its spawners stay out, since they add themselves at
 * their start.
 */
#include "combat/scenery/HideoutsGroup.h"

#include "engine/objects/Type.h"

namespace Morvik {

void HideoutsGroup::Describe(engine::Type& type) {
  type.Field("name", &HideoutsGroup::name);
  type.Field("setting", &HideoutsGroup::setting);
  type.Field("group", &HideoutsGroup::group);
}

}  // namespace Morvik
