#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class IAI;
class Way;

// Gives the brain of its unit something to follow and a way to patrol.
class AISettings : public BehaviourBase {
 public:
  int32_t wayIndex = -1;  // among the ways of the level; -1: none
  Ref<engine::Transform> target;

  // From its nearest point on. Nothing happens without a brain or a way.
  void SetWay(Way* way);
  void SetWay(int32_t index);
  void SetRandomWay();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  IAI* Brain();

  Link<IAI> brain_;
};

}  // namespace Morvik
