#include "projects/minor/wendrake/screens/RoadPause.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "world/flow/WorldPause.h"

namespace Morvik::WENDRAKE {

void RoadPause::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void RoadPause::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage) Pause(std::ranges::count(pages, parameters.Get<Page>()) > 0);
}

// Whatever moves a window goes as much faster as the world goes slower.
void RoadPause::Pause(bool value) {
  if (std::exchange(isPaused_, value) == value) return;
  value ? WorldPause::Begin() : WorldPause::End();
  for (engine::Animator* animator : engine::Client::Current().scenes.All<engine::Animator>(true)) {
    if (As<engine::Rectangle>(animator->transform)) animator->speed = value ? WorldPause::slowness : 1;
  }
}

void RoadPause::Describe(engine::Type& type) { type.Field("pages", &RoadPause::pages); }
ENGINE_TYPE(RoadPause)

}  // namespace Morvik::WENDRAKE
