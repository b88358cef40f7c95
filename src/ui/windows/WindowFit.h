#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector2.h"

namespace engine {
class LayoutSize;
class Rectangle;
}  // namespace engine

namespace Morvik {

// Shows a page smaller where its window would reach beyond a low or narrow screen. Its object fills the
// screen.
class WindowFit : public BehaviourBase {
 public:
  Ref<engine::Rectangle> window;
  // A list in the window, if it has one: that gets lower first.
  Ref<engine::LayoutSize> list;
  // The distance from one row of the list to the next. With it, the list never ends within a row.
  float rowStep = 0;
  // Its canvas keeps the proportions of an upright screen. On one that lies, the page is shown larger.
  bool isForUpright = false;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void EachFrame() override;

 private:
  // The window's height with the list as low as it has to be for this room.
  float FitList(float room);

  // As long as the window fits, nothing is touched.
  float scale_ = 1;
  engine::Vector2 extraSize_;  // with which the scaled page still fills the screen
  float highestList_ = 0;
};

}  // namespace Morvik
