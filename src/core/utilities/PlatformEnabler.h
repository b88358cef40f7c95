#pragma once

#include <vector>

#include "core/debug/PlatformType.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

// Switches its object off at the start, except on these platforms.
class PlatformEnabler : public BehaviourBase {
 public:
  std::vector<PlatformType> platforms;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
