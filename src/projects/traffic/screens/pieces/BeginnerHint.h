#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Group;
}  // namespace engine

namespace Morvik {

// A hint that nobody needs any more who has passed some tasks: challenges of the launch, or
// stages of the taxi. Others decide when it is active.
class BeginnerHint : public BehaviourBase {
 public:
  Ref<engine::Group> group;
  int64_t tasks = 8;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
};

}  // namespace Morvik
