#include "projects/skelvane/map/escapes/ElevatorTerms.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/escapes/ElevatorManager.h"

namespace Morvik {

std::string ElevatorTerms::Lack() {
  auto* elevator = object->GetAbove<ElevatorManager>();
  if (!elevator) return "";
  if (elevator->IsComing()) return ".coming";
  return Wait() > 0 ? ".away" : ".idle";
}

float ElevatorTerms::Wait() {
  auto* elevator = object->GetAbove<ElevatorManager>();
  return elevator ? elevator->TimeLeft() : 0;
}

std::string ElevatorTerms::Fill(const std::string& text) {
  return engine::Text::Format(text, ExtensionMethods::ToTime(std::ceil(Wait())));
}

ENGINE_TYPE(ElevatorTerms)

}  // namespace Morvik
