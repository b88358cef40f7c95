/*
 * Describes the event lists to the type system by name, one for each kind that Pointers sends
 * through them. Turns of the wheel have no list here.
 */
#include "engine/ui/canvas/PointerEvents.h"

#include "engine/objects/Type.h"

namespace engine {

void PointerEvents::Describe(engine::Type& type) {
  type.Field("down", &PointerEvents::down);
  type.Field("up", &PointerEvents::up);
  type.Field("click", &PointerEvents::click);
  type.Field("enter", &PointerEvents::enter);
  type.Field("exit", &PointerEvents::exit);
  type.Field("beginDrag", &PointerEvents::beginDrag);
  type.Field("drag", &PointerEvents::drag);
  type.Field("endDrag", &PointerEvents::endDrag);
  type.Field("drop", &PointerEvents::drop);
}
ENGINE_TYPE(PointerEvents)

}  // namespace engine
