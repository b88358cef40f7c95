#include "projects/minor/wendrake/screens/RoadPause.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/tweens/Tweens.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik::WENDRAKE {

void RoadPause::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void RoadPause::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage) Pause(std::ranges::count(pages, parameters.Get<Page>()) > 0);
}

// Game time all but stands still, and whatever moves a window goes as much faster.
void RoadPause::Pause(bool value) {
  constexpr float slowness = 10'000;
  if (std::exchange(isPaused_, value) == value) return;
  engine::Client& client = engine::Client::Current();
  client.clock.SetScale(value ? 1 / slowness : 1);
  client.Of<engine::Tweens>().SetTimeScale(value ? slowness : 1);
  for (engine::Animator* animator : client.scenes.All<engine::Animator>(true)) {
    if (As<engine::Rectangle>(animator->transform)) animator->speed = value ? slowness : 1;
  }
}

void RoadPause::Describe(engine::Type& type) { type.Field("pages", &RoadPause::pages); }
ENGINE_TYPE(RoadPause)

}  // namespace Morvik::WENDRAKE
