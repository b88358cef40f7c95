#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// A place for fake cages.
class SpecialPoint : public BehaviourBase {
 public:
  int32_t count = 1;  // how many it may hold, up to 3

  int32_t Count() const { return count; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
