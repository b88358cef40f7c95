/*
 * Joins two progress reports into one bar, and leaves all other messages to the base window.
 */
#include "projects/samples/hub/WindowLoadingHub.h"

#include <cmath>

#include "core/messages/Message.h"
#include "engine/objects/Type.h"

namespace Morvik::Samples {

void WindowLoadingHub::Reaction(Message message, const Params& parameters) {
  if (message != Message::LoadingProgress) return WindowLoadingScreen::Reaction(message, parameters);
  const float done = parameters.Get<float>();
  const bool isOfBackend = parameters.Get<bool>();
  // With a deviceShare of 0.3, device files that are half done show 0.15, and a backend that is
  // half done shows 0.3 + 0.7 * 0.5 = 0.65.
  LoadingProgress(isOfBackend ? std::lerp(deviceShare, 1.0f, done) : deviceShare * done);
}

void WindowLoadingHub::Describe(engine::Type& type) {
  type.Field("deviceShare", &WindowLoadingHub::deviceShare);
}
ENGINE_TYPE(WindowLoadingHub)

}  // namespace Morvik::Samples
