#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/maths/Color.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace engine {

struct Geometry;

// The shape of a thing, as triangles. Any of it may be written.
class Mesh : public Asset {
 public:
  struct Bone {
    std::string name;
    Matrix bindPose = Matrix::Identity();  // leads from the mesh into the frame of the bone at rest
  };

  // The bones that a vertex follows, as places in `bones`; -1 is the object itself.
  struct Binding {
    int32_t bone = -1;
    int32_t other = -1;
    float share = 0;  // of the other bone, from 0 to 1
  };

  std::vector<Vector3> vertices;  // in metres
  // One a vertex. Without them, faces that meet at less than 40 degrees look like one round surface.
  std::vector<Vector3> normals;
  std::vector<Vector2> uv;   // places in the texture, one a vertex: (0, 0) is its lower left corner; or empty
  std::vector<Vector2> uv2;  // a second set; a baked clip is ahead by the y of the first, in rounds
  std::vector<Color> colors;  // one a vertex, multiplied with the colour of the material; or empty
  // Three vertices each, clockwise as seen from outside.
  std::vector<int32_t> triangles;
  std::vector<Bone> bones;
  std::vector<Binding> bindings;  // one a vertex; or empty

  // From a Wavefront OBJ file. Those are right-handed; x is turned round. docs/recipes.md
  // describes how it names colours and bones.
  static Mesh* Read(const std::string& file);

  // The binding of a vertex, with -1 in place of any bone that the mesh lacks.
  Binding BindingOf(size_t vertex) const;

  // To be called after writing to it, or what is drawn stays as it was.
  void Changed() { isChanged_ = true; }
  // What is drawn of it. A copy keeps that of its original for as long as they look alike.
  const std::shared_ptr<const engine::Geometry>& Geometry() const {
    if (isChanged_) MakeGeometry();
    return geometry_;
  }

 private:
  void MakeGeometry() const;

  mutable std::shared_ptr<const engine::Geometry> geometry_;
  mutable bool isChanged_ = true;
};

}  // namespace engine
