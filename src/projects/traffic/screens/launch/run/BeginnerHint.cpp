/*
 * Hides the group by its alpha once the current challenge count has reached tasks, which is
 * checked each time the object is enabled.
 */
#include "projects/traffic/screens/launch/run/BeginnerHint.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"

namespace Morvik {

void BeginnerHint::WhenEnabled() {
  const auto* challenges = ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
  // Without the data the group is shown; with tasks at 3, a count of 2 shows it and 3 hides it.
  ExtensionMethods::SafeSetAlpha(group, challenges && challenges->Current() >= tasks ? 0 : 1);
}

void BeginnerHint::Describe(engine::Type& type) {
  type.Field("group", &BeginnerHint::group);
  type.Field("tasks", &BeginnerHint::tasks);
}
ENGINE_TYPE(BeginnerHint)

}  // namespace Morvik
