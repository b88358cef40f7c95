/*
 * Switches two objects by the screen's orientation. It listens for turns only while it is enabled,
 * and therefore chooses once on being enabled, to catch up with turns it didn't hear of.
 */
#include "ui/pages/LyingEnabler.h"

#include "engine/device/Screen.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void LyingEnabler::WhenEnabled() {
  engine::Client::Current().Of<engine::Screen>().turned.Add(this, &LyingEnabler::Choose);
  Choose();
}

void LyingEnabler::WhenDisabled() { engine::Client::Current().Of<engine::Screen>().turned.RemoveAll(this); }

void LyingEnabler::Choose() {
  const bool isLying = engine::Client::Current().Of<engine::Screen>().IsLying();
  // Either object may be left out; the other is still switched.
  if (lying) lying->SetActive(isLying);
  if (upright) upright->SetActive(!isLying);
}

void LyingEnabler::Describe(engine::Type& type) {
  type.Field("lying", &LyingEnabler::lying);
  type.Field("upright", &LyingEnabler::upright);
}
ENGINE_TYPE(LyingEnabler)

}  // namespace Morvik
