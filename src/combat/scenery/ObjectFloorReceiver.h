#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Renderer;
}  // namespace engine

namespace Morvik {

// Puts what is seen of a unit on the layer of the floor on which it stands.
class ObjectFloorReceiver : public BehaviourBase {
 public:
  std::vector<Ref<engine::Renderer>> renderers;  // left empty, all below it

  void SetLayer(int32_t layer);
  // Back to those that they had at its start.
  void ResetLayer();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { Init(); }
  void WhenDisabled() override { ResetLayer(); }

 private:
  void Init();

  bool inited_ = false;
  std::vector<std::pair<Link<engine::Renderer>, int32_t>> defaultLayers_;
};

}  // namespace Morvik
