/*
 * Passes a click on as the clicked event, but only while the button is interactable.
 */
#include "engine/ui/widgets/Button.h"

#include "engine/objects/Type.h"

namespace engine {

void Button::WhenClicked(const Pointer&) {
  if (interactable) clicked();
}

void Button::Describe(engine::Type& type) { type.Field("clicked", &Button::clicked); }
ENGINE_TYPE(Button)

}  // namespace engine
