#include "projects/farm/data/silos/ReferenceSilo.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceSilo::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("delta", delta);
  keys("period", period);
  keys("price", price);
  keys("levelUp", levelUp);
}

void ReferenceSilo::Describe(engine::Type& type) {
  type.Field("delta", &ReferenceSilo::delta);
  type.Field("period", &ReferenceSilo::period);
  type.Field("price", &ReferenceSilo::price);
  type.Field("levelUp", &ReferenceSilo::levelUp);
}

ENGINE_TYPE(ReferenceSilo)

void ReferenceSilos::Describe(engine::Type& type) {
  type.Field("siloIconsPath", &ReferenceSilos::siloIconsPath);
}

ENGINE_TYPE(ReferenceSilos)

}  // namespace Morvik
