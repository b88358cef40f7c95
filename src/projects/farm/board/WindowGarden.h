#pragma once

#include <vector>

#include "projects/farm/board/IItemSlot.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

// The plots on the board.
class WindowGarden : public Window {
 public:
  Ref<engine::Rectangle> slotsParent;
  Ref<engine::Image> plantBgr;  // shown while taps add seeds

  void Reaction(Message message, const Params& parameters) override;
  const std::vector<Ref<IItemSlot>>& Slots() const { return slots_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  std::vector<Ref<IItemSlot>> slots_;
};

}  // namespace Morvik
