#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Each time it is switched on, gives its mass to the first body of the whole tree in which it stands.
class MassSetter : public BehaviourBase {
 public:
  float mass = 100;  // kilograms

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
};

}  // namespace Morvik
