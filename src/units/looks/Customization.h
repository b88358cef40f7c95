#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "units/looks/CustomizeSkin.h"

namespace Morvik {

// Gives a character random looks at its start: a mesh for each renderer, and one variant of materials for
// all.
class Customization : public engine::Component {
 public:
  std::vector<CustomizeSkin> skin;
  int32_t materialVariants = 10;
  std::string meshesPath = "Custom/Meshes/";
  std::string materialsPath = "Custom/Materials/";

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
