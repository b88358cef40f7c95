/*
 * Shows or hides its object by the flag that ShowWindowRequest carries, after the base class has
 * reacted.
 */
#include "ui/common/plates/WindowCamera.h"

#include "engine/objects/Type.h"

namespace Morvik {

void WindowCamera::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::ShowWindowRequest) object->SetActive(parameters.Get<bool>());
}

ENGINE_TYPE(WindowCamera)

}  // namespace Morvik
