#pragma once

#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class Renderer;
class Type;
}  // namespace engine

namespace Morvik {

// What a unit carries at one grade.
class GradeSettings : public engine::Object {
 public:
  std::string name;
  std::vector<Ref<engine::Renderer>> models;

  const std::vector<Ref<engine::Renderer>>& Models() const { return models; }
  void SetActive(bool active);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
