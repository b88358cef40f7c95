/*
 * Turns a hand in each frame by the room between its position and the lower edge of the outer
 * rectangle, so that it does not hang off the screen.
 */
#include "projects/merge/guide/PointingHand.h"

#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void PointingHand::EachFrame() {
  const engine::Rectangle* screen = As<engine::Rectangle>(transform)->Outer();
  if (!screen) return;
  // With the default of 140, a room of 100 gives a turn of 180 degrees, and exactly 140 gives
  // none.
  const float below = screen->PointToLocal(transform->Position()).y - screen->Area().y;
  transform->SetLocalEulerAngles({0, 0, below < leastRoom ? 180.0f : 0.0f});
}

void PointingHand::Describe(engine::Type& type) { type.Field("leastRoom", &PointingHand::leastRoom); }
ENGINE_TYPE(PointingHand)

}  // namespace Morvik
