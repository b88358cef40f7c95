#pragma once

#include <string>

#include "engine/maths/Vector3.h"
#include "units/models/ModelPointType.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

// How a model sits in its parent in one view.
struct ModelPointSettings {
  std::string name = "ThirdPerson";  // for authors only
  ModelPointType type = ModelPointType::ThirdPerson;
  engine::Vector3 localPosition;
  engine::Vector3 localEuler;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
