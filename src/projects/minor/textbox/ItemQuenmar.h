#pragma once

#include <cstdint>

#include "engine/objects/Event.h"
#include "engine/scene/Routine.h"
#include "ui/lists/IUIItemRect.h"
#include "ui/lists/IUIItemView.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Rectangle;
}

namespace Morvik::UI::QUENMAR {

// Base of items that are shown by one view and get their size from whoever makes them.
class ItemQuenmar : public UIBase, public virtual IUIItemView, public virtual IUIItemRect {
 public:
  using CustomAction = engine::Event<int32_t, int32_t, float>;  // counter, count, interval

  Ref<engine::Rectangle> frame;  // takes the item's size
  int32_t soundClick = -1;

  RUDevuz::UTView* View() override;
  engine::Rectangle* Rect() override;
  void DestroySelf() override;
  // From the first whole number its place, from the first Vector2 its size.
  void Initialize(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  // Calls RepeatedAction `count` times, from now on in this interval; 0 means once a frame.
  void RepeatAction(int32_t count, float interval);
  void RepeatCustomAction(const CustomAction& action, int32_t count, float interval);
  virtual void RepeatedAction(int32_t /*counter*/, int32_t /*count*/, float /*interval*/) {}
  virtual void OnRepeatedActionComplete() {}

 private:
  Routine Repeat(CustomAction action, int32_t count, float interval);

  Ref<RUDevuz::UTView> view_;
  Ref<engine::Rectangle> rect_;
  bool first_ = true;
};

}  // namespace Morvik::UI::QUENMAR
