/*
 * Declares a control that turns clicks of the pointer into an event to which other code can
 * listen.
 */
#pragma once

#include "engine/objects/Event.h"
#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

class Button : public Control, public HandlesClick {
 public:
  engine::Event<> clicked;

  void WhenClicked(const Pointer& pointer) override;

  static void Describe(engine::Type& type);
};

}  // namespace engine
