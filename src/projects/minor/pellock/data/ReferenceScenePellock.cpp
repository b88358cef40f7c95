/*
 * Reads and writes the settings of a town, and turns a plain number of battles into a requirement.
 */
#include "projects/minor/pellock/data/ReferenceScenePellock.h"

#include "engine/objects/Type.h"

namespace Morvik::PELLOCK {

void ReferenceScenePellock::Keys(RecordKeys& keys) {
  ReferenceSceneBase::Keys(keys);
  double battles = Requirement() ? Requirement()->Target() : 0;
  keys("battles", battles);
  // Writing ends here, so it never creates or alters the requirement.
  if (!keys.IsReading()) return;
  if (!Requirement()) requirement = New<RequirementAmountValue>();
  // Built from the town's id: "a" gives "a.requirement".
  Requirement()->SetId(Id() + ".requirement");
  Requirement()->SetTarget(battles);
}

void ReferenceScenePellock::Describe(engine::Type& type) {
  type.Field("reward", &ReferenceScenePellock::reward);
  type.Field("difficult", &ReferenceScenePellock::difficult);
}
ENGINE_TYPE(ReferenceScenePellock)

void ReferenceScenesPellock::Describe(engine::Type& type) {
  type.Field("startCycle", &ReferenceScenesPellock::startCycle);
}
ENGINE_TYPE(ReferenceScenesPellock)

}  // namespace Morvik::PELLOCK
