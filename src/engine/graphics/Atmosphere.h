#pragma once

#include "engine/maths/Color.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class Material;

// The light that comes from everywhere, the fog and the sky. Of several, the one that was switched on last
// holds.
class Atmosphere : public Component {
 public:
  // What falls on faces that look up, sideways and down. Alpha doesn't count.
  struct Ambient {
    Color sky = {0.52f, 0.54f, 0.6f, 1};
    Color equator = {0.45f, 0.45f, 0.5f, 1};
    Color ground = {0.36f, 0.35f, 0.37f, 1};

    static void Describe(engine::Type& type);
  };

  Ambient ambient;
  Color fogColor = Color::Gray();  // best that of the camera's background
  // Metres in front of the camera at which the fog begins and hides all. There is none unless it ends behind
  // its start.
  float fogStart = 0;
  float fogEnd = 0;
  // Takes the place of the background of every perspective camera that has one. See Material::Sky.
  Ref<Material> sky;

  // The one that holds, or none.
  static Atmosphere* Current();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace engine
