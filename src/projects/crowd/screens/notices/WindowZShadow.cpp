#include "projects/crowd/screens/notices/WindowZShadow.h"

#include "engine/objects/Type.h"

namespace Morvik::CROWD {

void WindowZShadow::WhenStarted() {
  Window::WhenStarted();
  transform->SetSiblingIndex(INT32_MAX);
}
ENGINE_TYPE(WindowZShadow)

}  // namespace Morvik::CROWD
