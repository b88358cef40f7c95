/*
 * Reads a kind of car and lists its stored fields.
 */
#include "projects/minor/pellock/data/ReferenceUnitPellock.h"

#include "engine/objects/Type.h"

namespace Morvik::PELLOCK {

void ReferenceUnitPellock::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  // A name in the record wins; without one, id "a" gives "a.name".
  if (keys.IsReading() && name.empty()) name = Id() + ".name";
}

void ReferenceUnitPellock::Describe(engine::Type& type) {
  type.Field("vehPath", &ReferenceUnitPellock::vehPath);
  type.Field("level", &ReferenceUnitPellock::level_);
}
ENGINE_TYPE(ReferenceUnitPellock)
ENGINE_TYPE(ReferenceUnitsPellock)

}  // namespace Morvik::PELLOCK
