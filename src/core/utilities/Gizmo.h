#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Color.h"

namespace Morvik {

// Marks a place with a sphere, for tools that show a scene to its author. Players never see it.
class Gizmo : public BehaviourBase {
 public:
  engine::Color color = engine::Color::White();
  float radius = 1;  // metres

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
