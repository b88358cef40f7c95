#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

// Places children one after another: what Row and Column have in common.
class Line : public LayoutGroup {
 public:
  float Spacing() const { return spacing_; }
  void SetSpacing(float spacing);
  // Whether the children take all the room there is, along each axis: in the line's own direction they share
  // what is left over.
  bool FillsWidth() const { return fillWidth_; }
  bool FillsHeight() const { return fillHeight_; }
  void SetFill(bool width, bool height);

  bool Measure(Axis axis, Extent& extent) override;
  void Arrange(Axis axis) override;

  static void Describe(engine::Type& type);

 protected:
  explicit Line(Axis direction) : direction_(direction) {}

 private:
  bool Fills(Axis axis) const { return axis == Axis::X ? fillWidth_ : fillHeight_; }

  const Axis direction_;
  float spacing_ = 0;
  bool fillWidth_ = false;
  bool fillHeight_ = false;
};

}  // namespace engine
