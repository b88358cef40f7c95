/*
 * A control that can be clicked: WhenClicked takes the click, and whoever wants it listens to
 * clicked.
 */
#pragma once

#include "engine/Control.h"
#include "engine/Event.h"
#include "engine/Pointer.h"

namespace engine {

class Button : public Control, public HandlesClick {
 public:
  engine::Event<> clicked;

  void WhenClicked(const Pointer& pointer) override;

  static void Describe(engine::Type& type);
};

}  // namespace engine
