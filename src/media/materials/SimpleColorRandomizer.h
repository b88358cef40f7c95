#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Color.h"

namespace engine {
class Material;
}  // namespace engine

namespace Morvik {

class SimpleColorRandomizer : public BehaviourBase {
 public:
  std::vector<engine::Color> colors;
  Ref<engine::Material> material;

  // Gives the material one of the colours, and returns that.
  engine::Color Do();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
