/*
 * Keeps a number between two limits and shows it by moving the anchors of a fill and a handle. A
 * press or a drag becomes a share of the track, then a value, which SetValue() clamps, stores,
 * shows and announces. Show() goes the other way, from value to anchors, so both must treat the
 * direction alike.
 */
#include "engine/ui/widgets/Slider.h"

#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

void Slider::SetMin(float min) {
  if (std::isnan(min)) return;
  min_ = min;
  // Clamps the value to the new limit, which may call `changed`. Show() is still needed when the
  // value stays, since its share moves: 5 stands at 0.5 between 0 and 10, but at 1/6 between 4 and
  // 10.
  SetValue(value_);
  Show();
}

void Slider::SetMax(float max) {
  if (std::isnan(max)) return;
  max_ = max;
  SetValue(value_);
  Show();
}

void Slider::SetValue(float value) {
  if (std::isnan(value)) return;
  value = Maths::Clamp(value, min_, max_);
  if (value_ == value) return;
  value_ = value;
  Show();
  // Last, so that a listener finds the new value stored and shown. Writing the same value back
  // ends at the comparison above.
  changed(value);
}

float Slider::Share() const {
  // Without a length between the limits, or with an endless one, the value stands at one of its ends.
  float share = (value_ - min_) / (max_ - min_);
  // Equal limits give 0 / 0 and so 0. With an endless max, 5 gives 0 and an endless value gives 1.
  return std::isnan(share) ? value_ >= max_ && max_ > min_ : Maths::Clamp01(share);
}

void Slider::Show() {
  bool isVertical = direction == SliderDirection::Up || direction == SliderDirection::Down;
  bool isTurned = direction == SliderDirection::Left || direction == SliderDirection::Down;
  float Vector2::*along = isVertical ? &Vector2::y : &Vector2::x;
  // Left and Down count from the far end: a share of 0.25 puts the handle at 0.75 and the fill
  // from 0.75 to 1.
  float share = isTurned ? 1 - Share() : Share();
  if (fill) {
    Vector2 min = fill->AnchorMin(), max = fill->AnchorMax();
    min.*along = isTurned ? share : 0;
    max.*along = isTurned ? 1 : share;
    fill->SetAnchors(min, max);
  }
  if (handle) {
    Vector2 min = handle->AnchorMin(), max = handle->AnchorMax();
    min.*along = max.*along = share;
    handle->SetAnchors(min, max);
  }
}

void Slider::WhenPressed(const Pointer& pointer) {
  auto* rectangle = As<Rectangle>(transform);
  if (!interactable || !rectangle) return;
  // The handle comes to the pointer, in the area that it has to itself.
  Rectangle* track = handle && handle->Outer() ? handle->Outer() : rectangle;
  Rect area = track->Area();
  Vector2 place = track->FromScreen(pointer.position) - area.Position();
  float share = direction == SliderDirection::Up || direction == SliderDirection::Down ? place.y / area.height
                                                                                       : place.x / area.width;
  // Undoes the mirroring of Show(): to the Left, a press at 0.25 of the width means 0.75, which is
  // 7.5 between 0 and 10.
  if (direction == SliderDirection::Left || direction == SliderDirection::Down) share = 1 - share;
  SetValue(Maths::Lerp(min_, max_, share));
}

void Slider::WhenCreated() { Show(); }

void Slider::Describe(engine::Type& type) {
  type.Field("min", &Slider::min_);
  type.Field("max", &Slider::max_);
  type.Field("value", &Slider::value_);
  type.Field("direction", &Slider::direction);
  type.Field("fill", &Slider::fill);
  type.Field("handle", &Slider::handle);
  type.Field("changed", &Slider::changed);
  type.Method("SetValue", &Slider::SetValue);
}
ENGINE_TYPE(Slider)

}  // namespace engine
