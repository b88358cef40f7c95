/*
 * Finds the id stored for a platform by a linear search, and registers the fields of both structs
 * with the engine's type description.
 */
#include "services/ads/IdSetting.h"

#include <algorithm>

#include "engine/objects/Type.h"

namespace Morvik {

std::string IdSetting::GetId(engine::Platform platform) const {
  // The first entry for a platform wins; a later duplicate is never returned.
  const auto found = std::ranges::find(idPlatforms, platform, &IdPlatform::platform);
  return found == idPlatforms.end() ? "" : found->id;
}

void IdPlatform::Describe(engine::Type& type) {
  type.Field("name", &IdPlatform::name);
  type.Field("platform", &IdPlatform::platform);
  type.Field("id", &IdPlatform::id);
}

void IdSetting::Describe(engine::Type& type) {
  type.Field("name", &IdSetting::name);
  type.Field("idPlatforms", &IdSetting::idPlatforms);
}

}  // namespace Morvik
