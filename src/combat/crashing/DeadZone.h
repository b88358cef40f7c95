#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "units/controllers/IPerformer.h"

namespace Morvik {

// Names what has killed a unit that touched its object. That needs a trigger and the tag "DeadZone".
class DeadZone : public BehaviourBase, public virtual IPerformer {
 public:
  std::string performerType = "water";

  std::string PerformerType() override { return performerType; }
  engine::SceneObject* GameObject() override { return object; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
