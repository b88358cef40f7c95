/*
 * Looks up the colour for a state and paints it on whatever `Target` of the derived class returns;
 * without a target nothing happens. A state that isn't in the list falls back to the default
 * colour, if that is in use.
 */
#include "ui/displays/ColorStateSwitcherBase.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Graphic.h"

namespace Morvik {

void ColorStateSwitcherBase::WhenCreated() {
  Target();
  // With the prefix "object-" and an object named "Star" the id becomes "object-Star".
  if (id.empty()) id = IdPrefix() + object->name;
}

const engine::Map<ObjectState, engine::Color>& ColorStateSwitcherBase::StateColors() {
  // Filled on first use and then kept, so later changes to `states` or their colours aren't seen.
  if (stateColors_.empty()) {
    for (const StateColor* entry : states) {
      if (entry) stateColors_.set(entry->state, entry->Color());
    }
  }
  return stateColors_;
}

void ColorStateSwitcherBase::SetState(ObjectState state) {
  if (!Target()) return;
  if (const engine::Color* color = StateColors().find(state)) {
    Target()->color = *color;
  } else {
    // The qualified name goes past an override of `ResetState` in a derived class.
    ColorStateSwitcherBase::ResetState();
  }
}

void ColorStateSwitcherBase::ResetState() {
  if (useDefaultState && defaultState && Target()) Target()->color = defaultState->Color();
}

void ColorStateSwitcherBase::Describe(engine::Type& type) {
  type.Field("id", &ColorStateSwitcherBase::id);
  type.Field("goSwitch", &ColorStateSwitcherBase::goSwitch);
  type.Field("states", &ColorStateSwitcherBase::states);
  type.Field("useDefaultState", &ColorStateSwitcherBase::useDefaultState);
  type.Field("defaultState", &ColorStateSwitcherBase::defaultState);
  type.Method("SetState", &ColorStateSwitcherBase::SetState);
  type.Method("ResetState", &ColorStateSwitcherBase::ResetState);
}
ENGINE_TYPE(ColorStateSwitcherBase)

}  // namespace Morvik
