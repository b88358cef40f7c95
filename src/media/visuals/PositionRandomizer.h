#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

// At its start it moves its object to one of several places in the world.
class PositionRandomizer : public BehaviourBase {
 public:
  std::vector<engine::Vector3> positions;
  std::vector<engine::Vector3> delta;  // for each of them: how far off it may be, either way

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
