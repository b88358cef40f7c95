/*
 * Answers questions about the click filters on an object and its ancestors. Both go through one
 * walk upward, which ends at the first filter that meets the condition.
 */
#include "engine/ui/canvas/ClickFilter.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

template <class Condition>
bool AnyFilter(const Transform* place, const Condition& condition) {
  for (; place; place = place->Parent()) {
    const auto* filter = place->object->Get<ClickFilter>();
    if (filter && condition(filter)) return true;
  }
  return false;
}

}  // namespace

// Where no filter is found, or the place is null, the click passes.
bool ClickFilter::PassAt(const Transform* place) {
  return !AnyFilter(place, [](const ClickFilter* filter) { return !filter->TakesClicks(); });
}

bool ClickFilter::AnyClosedSince(int64_t frame, const Transform* place) {
  return AnyFilter(place, [=](const ClickFilter* filter) { return filter->HasClosedSince(frame); });
}

}  // namespace engine
