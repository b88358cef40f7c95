/*
 * Makes the fields of the rules known to the engine by name, from the asset's single field down to
 * the items and currencies of a grant. A new member of these structs needs its line here too.
 */
#include "online/backend/cloud/CloudRules.h"

#include "engine/objects/Type.h"

namespace Morvik {

void CloudGrant::Describe(engine::Type& type) {
  type.Field("items", &CloudGrant::items);
  type.Field("currencies", &CloudGrant::currencies);
}

void CloudRules::Describe(engine::Type& type) {
  type.Field("newAccount", &CloudRules::newAccount);
  type.Field("newCharacters", &CloudRules::newCharacters);
  type.Field("containers", &CloudRules::containers);
  type.Field("teamStatistics", &CloudRules::teamStatistics);
  type.Field("currenciesPerPoint", &CloudRules::currenciesPerPoint);
  type.Field("cards", &CloudRules::cards);
  // The only rule with a default that isn't empty.
  type.Field("squadSize", &CloudRules::squadSize);
}

void BackendRules::Describe(engine::Type& type) { type.Field("rules", &BackendRules::rules); }
ENGINE_TYPE(BackendRules)

}  // namespace Morvik
