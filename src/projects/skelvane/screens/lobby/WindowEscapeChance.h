#pragma once

#include <cstdint>

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Plays out a roll: a bar fills, and the player wins if it reaches the mark. Its request has the chance and
// the roll, both in percent.
class WindowEscapeChance : public Window {
 public:
  Ref<UTView> viewPanel;
  Ref<engine::Image> fillBgr, fill;
  Ref<engine::TextGraphic> val;   // the chance
  Ref<engine::Rectangle> target;  // the mark; its anchors are at the start of the bar

  static void Describe(engine::Type& type);

 protected:
  void Initialize() override;
  void AfterShow(const Params& parameters) override;

 private:
  Routine Roll();

  int32_t chance_ = 0;
  int32_t rnd_ = 0;
};

}  // namespace Morvik
