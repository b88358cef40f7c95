#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Renderer;
}  // namespace engine

namespace Morvik {

// Each time it is switched on, it ramps the fourth number of "_Freq" from 0 to 0.99 in its renderers'
// materials.
class ShaderVector4Controller : public BehaviourBase {
 public:
  float w = 1;
  std::vector<Ref<engine::Renderer>> renderers;
  float delay = 0.5f;
  float timeAnimation = 1.2f;  // seconds from 0 to 1

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  void Write();

  float currentTime_ = 0;  // what is left of the delay
};

}  // namespace Morvik
