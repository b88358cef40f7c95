#pragma once

#include <string>

#include "combat/impacts/Impact.h"

namespace Morvik {

class Settings;

// Changes stats once and for good.
class PermanentChanger final : public Impact {
 public:
  explicit PermanentChanger(Settings* delta) : Impact(delta) { LogCreation(); }

  std::string ToString() override { return "{Permanent changer; delta::" + DeltaText() + "}"; }
};

}  // namespace Morvik
