/*
 * Makes interactable a field that content can set on controls.
 */
#include "engine/Control.h"

#include "engine/Type.h"

namespace engine {

void Control::Describe(engine::Type& type) { type.Field("interactable", &Control::interactable); }
ENGINE_TYPE(Control)

}  // namespace engine
