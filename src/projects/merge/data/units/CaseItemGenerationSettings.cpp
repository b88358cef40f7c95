/*
 * Stores a row of a box table and labels it from its own values once it has been read.
 */
#include "projects/merge/data/units/CaseItemGenerationSettings.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void CaseItemGenerationSettings::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  if (!keys.IsReading()) return;
  name = engine::Text::Format("Unit {0} = {1}", level, weight);
  // Level 3 with weight 10 gives "Unit 3 = 10"; rows with equal values share an id.
  SetId(name);
}

void CaseItemGenerationSettings::Describe(engine::Type& type) {
  type.Stored("level", &CaseItemGenerationSettings::level);
  type.Stored("weight", &CaseItemGenerationSettings::weight);
}
ENGINE_TYPE(CaseItemGenerationSettings)

}  // namespace Morvik
