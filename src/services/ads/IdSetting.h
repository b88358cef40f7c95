#pragma once

#include <string>
#include <vector>

#include "engine/device/Device.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

struct IdPlatform {
  std::string name;
  engine::Platform platform = engine::Platform::Android;
  std::string id;

  static void Describe(engine::Type& type);
};

// An id that differs from platform to platform.
struct IdSetting {
  std::string name;
  std::vector<IdPlatform> idPlatforms;

  // Empty for a platform that it lacks.
  std::string GetId(engine::Platform platform) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
