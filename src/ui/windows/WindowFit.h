#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector2.h"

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

 private:
  // As long as the window fits, nothing is touched.
  float scale_ = 1;
  engine::Vector2 extraSize_;  // with which the smaller page still fills the screen
};

}  // namespace Morvik
