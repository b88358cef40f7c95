#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Morvik {

class IIKElement;
class IKElement;

// How a weapon that was picked up is held.
class SimpleModelWeapon : public engine::Component {
 public:
  std::vector<Ref<IKElement>> iKElements;  // the goals of the hands
  Ref<engine::Transform> point;            // its local pose becomes that of the weapon

  std::vector<Ref<IIKElement>> IKElements() const;
  engine::Transform* Point() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
