/*
 * Maps two loadings onto one bar: the files fill the first 0.3 and the map the rest. Other
 * messages go to the base class.
 */
#include "projects/crowd/screens/menu/WindowLoadingCrowd.h"

#include <cmath>

#include "core/messages/Message.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WindowLoadingCrowd::Reaction(Message message, const Params& parameters) {
  constexpr float shareOfFiles = 0.3f;
  const auto done = parameters.Get<float>();
  const auto isOfBackend = parameters.Get<bool>();
  // Half of the map gives 0.65.
  if (message == Message::LevelLoading) return LoadingProgress(std::lerp(shareOfFiles, 1.0f, done));
  if (message != Message::LoadingProgress) return WindowLoadingScreen::Reaction(message, parameters);
  // Half of the files gives 0.15; progress of the backend doesn't move the bar.
  if (!isOfBackend) LoadingProgress(shareOfFiles * done);
}

void WindowLoadingCrowd::Describe(engine::Type&) {}
ENGINE_TYPE(WindowLoadingCrowd)

}  // namespace Morvik
