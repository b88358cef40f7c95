#pragma once

#include "engine/graphics/renderers/Renderer.h"

namespace engine {

class Mesh;

// Shows a mesh.
class MeshRenderer : public Renderer {
 public:
  Ref<Mesh> mesh;
  float givesWay = 0;  // how much of a wall disappears where it would hide the camera's subject, 0 to 1

  // A copy that belongs to this renderer alone, with vertices to write. It is made when first asked for, and
  // takes the place of the shared one. What is written before the next picture needs no Mesh::Changed().
  Mesh* OwnMesh();

  static void Describe(engine::Type& type);

 protected:
  float Reach() const override;

 private:
  Ref<Mesh> own_;
};

}  // namespace engine
