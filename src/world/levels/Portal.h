#pragma once

#include <string>

#include "core/services/BehaviourBase.h"

namespace Morvik {

// A trigger that takes the local player into another scene of the bundle, once.
class Portal : public BehaviourBase {
 public:
  std::string sceneName;  // empty: the name of its object

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenTriggerEntered(engine::Collider* other) override;
};

}  // namespace Morvik
