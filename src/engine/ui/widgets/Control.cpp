/*
 * Names the flag that controls have in common to the type system.
 */
#include "engine/ui/widgets/Control.h"

#include "engine/objects/Type.h"

namespace engine {

void Control::Describe(engine::Type& type) { type.Field("interactable", &Control::interactable); }
ENGINE_TYPE(Control)

}  // namespace engine
