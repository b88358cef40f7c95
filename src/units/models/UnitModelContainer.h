#pragma once

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace Morvik {

// Names the object of a unit's model that is scaled to make the unit look larger or smaller.
class UnitModelContainer : public engine::Component {
 public:
  Ref<engine::SceneObject> modelGO;

  engine::SceneObject* ModelGO() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
