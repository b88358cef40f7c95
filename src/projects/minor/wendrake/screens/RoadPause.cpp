/*
 * Follows the page named by each SetPage message and holds a single world pause while that page is
 * in the list.
 */
#include "projects/minor/wendrake/screens/RoadPause.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "world/flow/WorldPause.h"

namespace Morvik::WENDRAKE {

void RoadPause::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void RoadPause::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage) Pause(std::ranges::count(pages, parameters.Get<Page>()) > 0);
}

void RoadPause::Pause(bool value) {
  // Lets only a change through, so Begin and End stay paired: a move from one listed page to
  // another calls neither.
  if (std::exchange(isPaused_, value) == value) return;
  value ? WorldPause::Begin() : WorldPause::End();
}

void RoadPause::Describe(engine::Type& type) { type.Field("pages", &RoadPause::pages); }
ENGINE_TYPE(RoadPause)

}  // namespace Morvik::WENDRAKE
