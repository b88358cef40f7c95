#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik::PELLOCK {

// A piece of the road: how many of a section's cars it takes in.
class SectionController : public BehaviourBase {
 public:
  int32_t count = 2;

  int32_t Count() const { return count; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::PELLOCK
