#include "ui/pages/LyingEnabler.h"

#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void LyingEnabler::WhenEnabled() {
  BehaviourBase::WhenEnabled();
  EachFrame();
}

void LyingEnabler::EachFrame() {
  const auto& screen = engine::Client::Current().Of<engine::Screen>();
  const bool isLying = screen.width > screen.height;
  if (lying) lying->SetActive(isLying);
  if (upright) upright->SetActive(!isLying);
}

void LyingEnabler::Describe(engine::Type& type) {
  type.Field("lying", &LyingEnabler::lying);
  type.Field("upright", &LyingEnabler::upright);
}
ENGINE_TYPE(LyingEnabler)

}  // namespace Morvik
