#include "projects/hero/data/seasons/ReferenceSeason.h"

namespace Morvik {

void ReferenceSeason::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("galleryId", galleryId);
  keys("isDefault", isDefault);
}

void ReferenceSeason::Describe(engine::Type& type) {
  type.Field("requirement", &ReferenceSeason::requirement);
  type.Field("galleryId", &ReferenceSeason::galleryId);
  type.Field("isDefault", &ReferenceSeason::isDefault);
}
ENGINE_TYPE(ReferenceSeason)
ENGINE_TYPE(ReferenceSeasons)

}  // namespace Morvik
