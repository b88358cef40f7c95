#pragma once

#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

class Rectangle;

ENGINE_ENUM(SliderDirection, int32_t, Right, Left, Up, Down)

class Slider : public Control, public HandlesPointerDown, public HandlesDrag {
 public:
  SliderDirection direction = SliderDirection::Right;  // in which the value grows
  Ref<Rectangle> fill;                                 // stretched from the beginning to the value
  Ref<Rectangle> handle;                               // stands at the value
  engine::Event<float> changed;                        // inside the write that changed the value

  float Min() const { return min_; }
  void SetMin(float min);
  float Max() const { return max_; }
  void SetMax(float max);
  // Between the two. Writing something that is no number changes nothing.
  float Value() const { return value_; }
  void SetValue(float value);
  // 0 to 1.
  float Share() const;

  void WhenPressed(const Pointer& pointer) override;
  void WhenDragged(const Pointer& pointer) override { WhenPressed(pointer); }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenFieldsChanged() override { Show(); }

 private:
  void Show();

  float min_ = 0;
  float max_ = 1;
  float value_ = 0;
};

}  // namespace engine
