/*
 * Describes what content may say of a department, each member through Field, and registers the
 * department and its collection as engine types.
 */
#include "data/office/ReferenceDepartment.h"

namespace Morvik {

void ReferenceDepartment::Describe(engine::Type& type) {
  type.Field("departmentType", &ReferenceDepartment::departmentType);
  type.Field("settings", &ReferenceDepartment::settings);
  type.Field("upgrades", &ReferenceDepartment::upgrades);
  type.Field("roomReference", &ReferenceDepartment::roomReference);
}
ENGINE_TYPE(ReferenceDepartment)
ENGINE_TYPE(ReferenceDepartments)

}  // namespace Morvik
