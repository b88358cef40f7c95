#include "engine/ui/canvas/ClickFilter.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

template <class Condition>
bool AllFilters(const Transform* place, const Condition& condition) {
  for (; place; place = place->Parent()) {
    const auto* filter = place->object->Get<ClickFilter>();
    if (filter && !condition(filter)) return false;
  }
  return true;
}

}  // namespace

bool ClickFilter::PassAt(const Transform* place) {
  return AllFilters(place, [](const ClickFilter* filter) { return filter->TakesClicks(); });
}

bool ClickFilter::AnyClosedSince(int64_t frame, const Transform* place) {
  return !AllFilters(place, [=](const ClickFilter* filter) { return !filter->HasClosedSince(frame); });
}

}  // namespace engine
