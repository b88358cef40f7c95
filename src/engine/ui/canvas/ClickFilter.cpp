#include "engine/ui/canvas/ClickFilter.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

bool ClickFilter::PassAt(const Transform* place) {
  for (; place; place = place->Parent()) {
    const auto* filter = place->object->Get<ClickFilter>();
    if (filter && !filter->TakesClicks()) return false;
  }
  return true;
}

}  // namespace engine
