#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Rectangle;
}

namespace Morvik {

// Shows a page smaller where its window would reach beyond a low screen. Its object fills the screen.
class WindowFit : public BehaviourBase {
 public:
  Ref<engine::Rectangle> window;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
};

}  // namespace Morvik
