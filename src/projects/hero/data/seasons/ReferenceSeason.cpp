/*
 * Registers the fields of a season by name with the engine, and both the season and its collection
 * as types.
 */
#include "projects/hero/data/seasons/ReferenceSeason.h"

namespace Morvik {

void ReferenceSeason::Describe(engine::Type& type) {
  type.Field("requirement", &ReferenceSeason::requirement);
  type.Stored("galleryId", &ReferenceSeason::galleryId);
  type.Stored("isDefault", &ReferenceSeason::isDefault);
}
ENGINE_TYPE(ReferenceSeason)
ENGINE_TYPE(ReferenceSeasons)

}  // namespace Morvik
