#include "projects/minor/wendrake/farm/ReferenceFarmResque.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceFarmResque::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("price", price);
}

void ReferenceFarmResque::Describe(engine::Type& type) { type.Field("price", &ReferenceFarmResque::price); }
ENGINE_TYPE(ReferenceFarmResque)
ENGINE_TYPE(ReferenceFarmsResque)

}  // namespace Morvik
