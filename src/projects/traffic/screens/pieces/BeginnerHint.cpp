/*
 * Sets the hint opaque or invisible when it is enabled, by the progress read at that moment.
 * Progress made while it stays enabled shows only at the next enabling.
 */
#include "projects/traffic/screens/pieces/BeginnerHint.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"

namespace Morvik {

void BeginnerHint::WhenEnabled() {
  int64_t passed = 0;
  if (const auto* challenges = ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes))
    passed = challenges->Current();
  // Where both kinds of data exist, the stages overrule the challenges. With tasks at 8, 7 passed
  // still show the hint and 8 hide it.
  if (const auto* stages = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes))
    passed = stages->Current();
  ExtensionMethods::SafeSetAlpha(group, passed >= tasks ? 0 : 1);
}

void BeginnerHint::Describe(engine::Type& type) {
  type.Field("group", &BeginnerHint::group);
  type.Field("tasks", &BeginnerHint::tasks);
}
ENGINE_TYPE(BeginnerHint)

}  // namespace Morvik
