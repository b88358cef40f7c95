#include "data/office/ReferenceUpgrade.h"

namespace Morvik {

void ReferenceUpgrade::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("settings", settings);
}

void ReferenceUpgrade::Describe(engine::Type& type) { type.Field("settings", &ReferenceUpgrade::settings); }
ENGINE_TYPE(ReferenceUpgrade)
ENGINE_TYPE(ReferenceUpgrades)

}  // namespace Morvik
