#include "projects/crowd/screens/notices/WindowZShadow.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "projects/crowd/data/objects/DataObjectCrowd.h"

namespace Morvik::CROWD {

void WindowZShadow::WhenStarted() {
  Window::WhenStarted();
  transform->SetSiblingIndex(INT32_MAX);
}

// The page of the notices also announces new looks, in the menu.
void WindowZShadow::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage && parameters.Get<DataObjectCrowd>()) return Show(false);
  Window::Reaction(message, parameters);
}
ENGINE_TYPE(WindowZShadow)

}  // namespace Morvik::CROWD
