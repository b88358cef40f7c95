/*
 * Registers CloseWindow with the engine's type data, so it can be found by name.
 */
#include "ui/common/menus/WindowCloakroom.h"

#include "engine/objects/Type.h"

namespace Morvik {

void WindowCloakroom::Describe(engine::Type& type) {
  type.Method("CloseWindow", &WindowCloakroom::CloseWindow);
}
ENGINE_TYPE(WindowCloakroom)

}  // namespace Morvik
