#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace engine {

class Texture;

// Asks for a picture of the meshes of a template, in a light of its own and on a clear background. It is an
// entry of a sprites.json: {"model": "Models/Units/Mona", "focus": "Head", "span": 0.9}.
class Portrait : public Object {
 public:
  static constexpr int32_t side =
      256;  // of the square sprite, which is drawn anew for the size it is seen at

  std::string model;        // the path of the template
  Vector2 turn = {8, -24};  // degrees: how far it is seen from above, and from its right side
  std::string focus;        // the object of the template that is in the middle; without one all is in view
  Vector3 offset;           // metres from there to the middle of the picture
  float span = 0;           // metres from edge to edge; 0 fits the whole model in
  std::string pose;  // the path of a clip in which it is shown; without one it stands as in the template
  float time = 0;    // the moment of that clip, in seconds

  // The template is loaded and drawn only when the texture is first seen. Raises an exception if there is no
  // such file.
  Texture* MakeTexture();

  static void Describe(engine::Type& type);
};

}  // namespace engine
