#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik {

// Lets events of a scene count a stat.
class StatValueChanger : public BehaviourBase {
 public:
  ReferenceGetter stat;
  float worth = 1;  // what a whole piece of work adds

  void Increment(const std::string& playerId, double delta);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
