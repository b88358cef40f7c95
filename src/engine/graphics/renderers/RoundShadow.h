#pragma once

#include "engine/graphics/renderers/Renderer.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace engine {

// A soft dark spot on the ground below its object, which keeps a figure or a vehicle from seeming to float.
// It is fainter where the picture has real shadows too.
class RoundShadow : public Renderer {
 public:
  Vector2 size = {1.1f, 1.1f};  // metres across and along its object, at scale 1
  float darkness = 0.55f;       // in its middle, 0 to 1
  float lift = 0.025f;  // metres above the collider of the ground: more where a road or a pavement lies on it

  // From so many metres above the ground on, there is no shadow.
  static constexpr float maxHeight = 4;

  // Metres from its object down to the nearest solid collider, such as in a jump; 0 where there is none at
  // all. Only pictures need it.
  float Height() const { return height_; }
  // Before each picture, for all that are on. While it is drawn, bodies stand where physics mustn't find
  // them.
  static void MeasureAll();

  static void Describe(engine::Type& type);

 protected:
  float Reach() const override { return size.Length() / 2; }
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void Measure();

  float height_ = 0;
  Vector3 measuredAt_ = {0, -1e9f, 0};
};

}  // namespace engine
