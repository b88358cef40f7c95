/*
 * Looks up one setting of a timed bonus, and counts each change of the weather for the windows
 * that start it.
 */
#include "projects/farm/screens/sky/Weather.h"

#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/resources/DataResource.h"

namespace Morvik {

Clamper* Weather::Stat(DataTimeBonus* bonus, SettingName stat) {
  return bonus->Reference()->settings->Get(stat);
}

void Weather::Count(const std::string& resourceId) {
  // Each call raises two counters by one: the caller's own and the one that sun and rain share.
  for (const std::string& id : {resourceId, std::string("resources.weatherActivated")})
    ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id)->Increment(1);
}

}  // namespace Morvik
