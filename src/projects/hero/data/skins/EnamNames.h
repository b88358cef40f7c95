#pragma once

#include <string>

#include "projects/hero/data/skins/SkinGroupHero.h"

namespace engine {
class Type;
}

namespace Morvik {

// The title of a group of skins.
class EnamNames {
 public:
  SkinGroupHero group = SkinGroupHero::None;
  std::string nameKey;

  SkinGroupHero Group() const { return group; }
  const std::string& Name() const { return nameKey; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
