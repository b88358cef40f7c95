#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Of each pair of objects it switches one off, by the toss of a coin.
class CameraPointsManager : public BehaviourBase {
 public:
  std::vector<Ref<engine::SceneObject>> excludePairs;  // the first with the second, the third with the fourth

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

}  // namespace Morvik
