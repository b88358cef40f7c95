#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"

namespace engine {
class Material;
}  // namespace engine

namespace Morvik {

// A value that other materials take when a certain one was drawn: snow on the trees for a white ground.
struct MaterialSettings {
  std::string materialToSet;  // the name of the drawn one, or "default"
  std::vector<Ref<engine::Material>> materialsToChange;
  float floatValue = 0;
  std::string floatName = "_SnowAmount";

  void Set() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
