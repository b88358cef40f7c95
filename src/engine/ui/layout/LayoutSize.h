#pragma once

#include "engine/maths/Vector2.h"
#include "engine/ui/layout/Element.h"

namespace engine {

// Says how large its object is within a layout group, in place of the object's contents. A negative length
// says nothing.
class LayoutSize : public Element {
 public:
  const Vector2& Least() const { return least_; }
  void SetLeast(const Vector2& size);
  const Vector2& Preferred() const { return preferred_; }
  void SetPreferred(const Vector2& size);
  // Layout groups leave the object where it is.
  bool IsIgnored() const { return ignored_; }
  void SetIgnored(bool ignored);

  bool Measure(Axis axis, Extent& extent) override;

  static void Describe(engine::Type& type);

 private:
  Vector2 least_ = {-1, -1};
  Vector2 preferred_ = {-1, -1};
  bool ignored_ = false;
};

}  // namespace engine
