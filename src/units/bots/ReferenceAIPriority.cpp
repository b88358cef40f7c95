/*
 * Registers the priorities of bots with the type system, checks that each has a fallback setting,
 * and picks out those of one team.
 */
#include "units/bots/ReferenceAIPriority.h"

#include "data/references/RecordKeys.h"

namespace Morvik {

void ReferenceAIPriority::Check(engine::Faults& faults) {
  // GetSetting falls back to this one for an id it can't find.
  if (!settings->Find("default")) faults.push_back("Priorities need a setting \"default\"");
}

void ReferenceAIPriority::Describe(engine::Type& type) {
  type.Field("team", &ReferenceAIPriority::team);
  type.Stored("settings", &ReferenceAIPriority::settings);
  type.Rule<&ReferenceAIPriority::Check>();
}
ENGINE_TYPE(ReferenceAIPriority)

std::vector<Ref<ReferenceAIPriority>> ReferenceAIPriorities::GetByTeam(int64_t team) const {
  std::vector<Ref<ReferenceAIPriority>> found;
  for (ReferenceAIPriority* priority : items) {
    // An exact match: -1 is no wildcard here. A team without priorities gets an empty list.
    if (priority->team == team) found.push_back(priority);
  }
  return found;
}
ENGINE_TYPE(ReferenceAIPriorities)

}  // namespace Morvik
