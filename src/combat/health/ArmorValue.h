#pragma once

#include "engine/scene/Component.h"

namespace Morvik {

// The thickness of an object's armour.
class ArmorValue : public engine::Component {
 public:
  float armorValue = 0;

  float Value() const { return armorValue; }
  void SetValue(float value) { armorValue = value; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
