#pragma once

#include <cstdint>

#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

namespace engine {

class Rectangle;

enum class Axis : uint8_t { X, Y };

// The part of a vector that runs along an axis: size.*Along(Axis::X) is size.x.
constexpr float Vector2::*Along(Axis axis) { return axis == Axis::X ? &Vector2::x : &Vector2::y; }

// How long something wants to be along an axis, in canvas units.
struct Extent {
  float least = 0;
  float preferred = 0;
};

// A component that fills, measures or arranges the rectangle of its object. A class that overrides
// WhenEnabled or WhenDisabled calls the one of its base.
class Element : public Component {
 public:
  // None where the object has a plain transform, as labels in the 3D world may.
  Rectangle* const rectangle;

  // What it wants its rectangle to measure; false if it has no wish. The width is settled before heights are
  // asked for.
  virtual bool Measure(Axis, Extent&) { return false; }

 protected:
  Element();

  // What it measures or how it arranges is different now: its rectangle is laid out again in this frame.
  void LayoutChanged();
  // Writes a field on which the layout depends.
  template <class T>
  void Write(T& field, const T& value) {
    if (field == value) return;
    field = value;
    LayoutChanged();
  }

  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenFieldsChanged() override { LayoutChanged(); }
};

}  // namespace engine
