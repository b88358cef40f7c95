#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"
#include "media/materials/TextureVariant.h"

namespace engine {
class MeshRenderer;
class Renderer;
}  // namespace engine

namespace Morvik {

// A stain that lies down on the ground below it when it is switched on. One that reaches over an edge is
// destroyed.
class Blood : public BehaviourBase {
 public:
  Ref<engine::Renderer> renderer;        // gets one of the variants
  Ref<engine::MeshRenderer> meshFilter;  // whose mesh is draped
  std::vector<TextureVariant> variants;
  float distance = 1;    // how far below the ground may be
  float height = 0.03f;  // above the ground
  int32_t mask = 0;      // the layers of the ground

  // Gives the mesh its first shape back.
  void Reset();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  void Drape(std::vector<engine::Vector3>& vertices);

  std::vector<engine::Vector3> initialVertices_;
};

}  // namespace Morvik
