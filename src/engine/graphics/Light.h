#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace engine {

// A sun: it shines along its object's forward direction on everything.
class Light : public Component {
 public:
  Color color = Color::White();
  float intensity = 1;
  // Metres in front of a camera up to which it casts shadows: the fewer, the sharper; 0 for none. Of several
  // lights only the first with shadows has them.
  float shadowDistance = 50;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace engine
