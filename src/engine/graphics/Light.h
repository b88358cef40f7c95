#pragma once

#include <cstdint>

#include "engine/maths/Color.h"
#include "engine/objects/Enum.h"
#include "engine/scene/Component.h"

namespace engine {

// A sun shines on everything along its object's forward direction. The other two are lamps: a point light
// shines all around its object, a spot light in a cone along the forward direction.
ENGINE_ENUM(LightKind, int32_t, Sun, Point, Spot)

// A source of light. Lamps cast no shadows, so they shine through walls as far as they reach.
class Light : public Component {
 public:
  LightKind kind = LightKind::Sun;
  Color color = Color::White();
  float intensity = 1;
  // Of a sun: metres in front of a camera up to which it casts shadows: the fewer, the sharper; 0 for none.
  // Of several suns only the first with shadows has them.
  float shadowDistance = 50;
  float range = 8;       // metres at which a lamp's light has faded to nothing; the scale doesn't change it
  float spotAngle = 60;  // degrees across the cone of a spot light
  float flicker = 0;     // the part of its intensity by which a lamp wavers; 0.3 suits a fire
  float halo = 0;        // the radius of a soft glow in the air around a lamp, in metres

  // The colour times the intensity at this moment of game time.
  Color Brightness() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace engine
