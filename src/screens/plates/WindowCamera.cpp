#include "screens/plates/WindowCamera.h"

#include "engine/objects/Type.h"

namespace Morvik {

void WindowCamera::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::ShowWindowRequest) return;
  onScreen = parameters.Get<bool>();  // or the next page would leave it standing
  object->SetActive(onScreen);
}

ENGINE_TYPE(WindowCamera)

}  // namespace Morvik
