#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

// Lets a figure with a NavigationAgent walk from one place to the next, round and round.
class Stroller : public BehaviourBase {
 public:
  std::vector<engine::Vector3> places;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  size_t walked_ = 0;
};

}  // namespace Morvik
