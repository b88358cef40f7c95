/*
 * Compares the account's current rank, counted from 0, with the required level, and shows that
 * level counted from 1.
 */
#include "data/requirements/RequirementUserLevel.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

bool RequirementUserLevel::Check(IPayer*) {
  IRankSystem* ranks = OptionalServices::RankSystem();
  IRank* rank = ranks ? ranks->Current() : nullptr;
  // Without a rank service the level is 0 too, so only a requirement of 0 or less passes then.
  return (rank ? rank->Level() : 0) >= level;
}

std::string RequirementUserLevel::Text(IPayer*, bool formated) {
  // A stored level of 1 is shown as 2.
  return engine::Text::Format(formated ? ExtensionMethods::Translate("label_require") : "{0}", level + 1);
}

void RequirementUserLevel::Describe(engine::Type& type) {
  type.Stored("level", &RequirementUserLevel::level);
}
ENGINE_TYPE(RequirementUserLevel)

}  // namespace Morvik
