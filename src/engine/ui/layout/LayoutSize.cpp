/*
 * Overrides what an object's contents would ask for, one axis at a time: the setters store
 * lengths, and Measure writes those that aren't negative over the extent it is handed.
 */
#include "engine/ui/layout/LayoutSize.h"

#include <algorithm>

#include "engine/objects/Type.h"

namespace engine {

void LayoutSize::SetLeast(const Vector2& size) { Write(least_, size); }
void LayoutSize::SetPreferred(const Vector2& size) { Write(preferred_, size); }
void LayoutSize::SetIgnored(bool ignored) { Write(ignored_, ignored); }

bool LayoutSize::Measure(Axis axis, Extent& extent) {
  float least = least_.*Along(axis);
  float preferred = preferred_.*Along(axis);
  if (least >= 0) extent.least = least;
  if (preferred >= 0) extent.preferred = preferred;
  // A least of 80 with a preferred of 50 gives 80 for both, so preferred never ends below least.
  extent.preferred = std::max(extent.preferred, extent.least);
  return least >= 0 || preferred >= 0;
}

void LayoutSize::Describe(engine::Type& type) {
  type.Field("least", &LayoutSize::least_);
  type.Field("preferred", &LayoutSize::preferred_);
  type.Field("ignored", &LayoutSize::ignored_);
}
ENGINE_TYPE(LayoutSize)

}  // namespace engine
