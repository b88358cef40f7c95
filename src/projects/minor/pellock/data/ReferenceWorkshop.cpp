/*
 * Reads a workshop and lists its price, default flag and last grade as fields.
 */
#include "projects/minor/pellock/data/ReferenceWorkshop.h"

#include "engine/objects/Type.h"

namespace Morvik::PELLOCK {

void ReferenceWorkshop::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  // Needs the id, so the base reads its keys first.
  if (keys.IsReading() && name.empty()) name = Id() + ".name";
}

void ReferenceWorkshop::Describe(engine::Type& type) {
  type.Stored("price", &ReferenceWorkshop::price);
  type.Field("isDefault", &ReferenceWorkshop::isDefault);
  type.Field("maxGrade", &ReferenceWorkshop::maxGrade);
}
ENGINE_TYPE(ReferenceWorkshop)
ENGINE_TYPE(ReferenceWorkshops)

}  // namespace Morvik::PELLOCK
