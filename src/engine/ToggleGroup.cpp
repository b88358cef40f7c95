/*
 * Answers which toggles belong to a group and which one is on.
 */
#include "engine/ToggleGroup.h"

#include "engine/Toggle.h"
#include "engine/Type.h"

namespace engine {

std::vector<Toggle*> ToggleGroup::Toggles() const {
  std::vector<Toggle*> living;
  for (Toggle* toggle : toggles_) {
    // Entries can be null, so they are skipped.
    if (toggle) living.push_back(toggle);
  }
  return living;
}

// The first that is on, in the order of the list, or null if none is.
Toggle* ToggleGroup::Chosen() const {
  for (Toggle* toggle : toggles_) {
    if (toggle && toggle->Value()) return toggle;
  }
  return nullptr;
}

void ToggleGroup::Describe(engine::Type& type) { type.Field("allowsNone", &ToggleGroup::allowsNone); }
ENGINE_TYPE(ToggleGroup)

}  // namespace engine
