/*
 * Builds a tiny scene for drawing tests and turns its picture into text or single values. The
 * constructor sets up screen, camera, light and air; a test then places shapes with Add and reads
 * the result with Show or Red, and both of these draw anew on each call.
 */
#pragma once

#include <string>

#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/scene/Client.h"
#include "tests/support/Letters.h"

namespace engine {

// A world of 6 x 2 pixels, each a metre wide, in even light. The middle of the first lies at x = 0.
class SmallWorld {
 public:
  SmallWorld() {
    client.Of<Screen>().width = 6;
    client.Of<Screen>().height = 2;
    client.Of<Device>().SetQuality(0);
    camera = AddCamera();
    sun = SceneObject::Create("sun")->Add<Light>();
    // With the sun at zero only the white ambient light is left, so a shape shows its own colour
    // whichever way its faces turn.
    sun->intensity = 0;
    atmosphere = SceneObject::Create("air")->Add<Atmosphere>();
    atmosphere->ambient = {Color::White(), Color::White(), Color::White()};
  }

  Camera* AddCamera() {
    auto* added = SceneObject::Create("camera")->Add<Camera>();
    // Six metres around 2.5 reach from -0.5 to 5.5, and two around -0.5 from -1.5 to 0.5. So the
    // upper row has its middle at y = 0, the lower one at y = -1.
    added->transform->SetPosition({2.5f, -0.5f, -10});
    added->orthographic = true;
    added->orthographicSize = 1;
    added->background = Color::Black();
    return added;
  }
  template <class T = MeshRenderer>
  T* Add(const Vector3& place, const Color& color, const std::string& shape = "box") {
    T* renderer = SceneObject::Create(shape)->Add<T>();
    renderer->mesh = Resources::Load<Mesh>("Meshes/" + shape);
    renderer->transform->SetPosition(place);
    // Each shape gets a material of its own, or setting the colour would also paint the others.
    renderer->SetSharedMaterial(New<Material>());
    renderer->SharedMaterial()->SetColor(color);
    return renderer;
  }
  // The upper row.
  std::string Show() { return Letters(drawing.Draw()).substr(0, 6); }
  // Four bytes a pixel, red first: x = 2, y = 1 gives 4 * (6 * 1 + 2) = 32.
  int Red(int32_t x, int32_t y) { return drawing.Draw().pixels[4 * (client.Of<Screen>().width * y + x)]; }

  Client client;
  // Must stay below client, which has to exist before this is taken from it.
  Drawing& drawing = client.Of<Drawing>();
  Camera* camera;
  Light* sun;
  Atmosphere* atmosphere;
};

}  // namespace engine
