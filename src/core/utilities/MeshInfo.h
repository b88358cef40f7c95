#pragma once

#include <cstdint>

#include "core/services/BehaviourBase.h"

namespace engine {
class Mesh;
}

namespace Morvik {

// Writes a mesh's second texture coordinates into the log, as errors so that they reach the terminal.
class MeshInfo : public BehaviourBase {
 public:
  Ref<engine::Mesh> mesh;
  int32_t vertices = 279;  // each u is multiplied by it

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
