/*
 * Answers which toggles belong together and which is on. Toggle itself fills the list and keeps
 * the rule; here dead links are only skipped.
 */
#include "engine/ui/widgets/ToggleGroup.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Toggle.h"

namespace engine {

// Builds a new list, so a caller may change toggles while going through it.
std::vector<Toggle*> ToggleGroup::Toggles() const {
  std::vector<Toggle*> living;
  for (Toggle* toggle : toggles_) {
    if (toggle) living.push_back(toggle);
  }
  return living;
}

Toggle* ToggleGroup::Chosen() const {
  for (Toggle* toggle : toggles_) {
    if (toggle && toggle->Value()) return toggle;
  }
  return nullptr;
}

void ToggleGroup::Describe(engine::Type& type) { type.Field("allowsNone", &ToggleGroup::allowsNone); }
ENGINE_TYPE(ToggleGroup)

}  // namespace engine
