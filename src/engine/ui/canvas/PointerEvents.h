#pragma once

#include "engine/objects/Event.h"
#include "engine/scene/Component.h"
#include "engine/ui/canvas/Pointer.h"

namespace engine {

// The pointer events of its object as lists, for listeners from content and code. It handles those events
// that somebody listens to.
class PointerEvents : public Component {
 public:
  using List = engine::Event<const Pointer&>;

  List down;
  List up;
  List click;
  List enter;
  List exit;
  List beginDrag;
  List drag;
  List endDrag;
  List drop;

  static void Describe(engine::Type& type);
};

}  // namespace engine
