/*
 * Keeps a map's requirement in the record as one number, "battles", and builds the requirement
 * object around it again on reading.
 */
#include "projects/skelvane/data/profile/ReferenceSceneSkelvane.h"

#include "data/requirements/RequirementAmountValue.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceSceneSkelvane::Keys(RecordKeys& keys) {
  ReferenceSceneBase::Keys(keys);
  auto* battles = As<RequirementAmountValue>(requirement.Get());
  // No requirement, or one of another type, is written as 0.
  if (!keys.IsReading()) return keys.Write("battles", battles ? battles->target : 0.0);
  if (!battles) requirement = battles = New<RequirementAmountValue>();
  battles->SetType(ReferenceType::Requirement);
  battles->SetId(Id() + ".requirement");
  keys("battles", battles->target);
}
ENGINE_TYPE(ReferenceSceneSkelvane)
ENGINE_TYPE(ReferenceScenesSkelvane)

}  // namespace Morvik
