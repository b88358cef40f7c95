/*
 * Registers the fields of a silo level and of the list of levels with the type system, the level's
 * as Stored, the list's as Field.
 */
#include "projects/farm/data/silos/ReferenceSilo.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceSilo::Describe(engine::Type& type) {
  type.Stored("delta", &ReferenceSilo::delta);
  type.Stored("period", &ReferenceSilo::period);
  type.Stored("price", &ReferenceSilo::price);
  type.Stored("levelUp", &ReferenceSilo::levelUp);
}

ENGINE_TYPE(ReferenceSilo)

void ReferenceSilos::Describe(engine::Type& type) {
  type.Field("siloIconsPath", &ReferenceSilos::siloIconsPath);
}

ENGINE_TYPE(ReferenceSilos)

}  // namespace Morvik
