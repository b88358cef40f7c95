#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace Morvik {

// Gives the nearest thing straight ahead a see-through material. It looks in every third physics step.
class Transparenter : public BehaviourBase {
 public:
  int32_t mask = 0;               // layers
  Ref<engine::Transform> origin;  // its own unless set
  Ref<engine::Material> transparentMaterial;
  Ref<engine::Material> normalMaterial;  // for all that it lets go of, whatever they had before

  static void Describe(engine::Type& type);

 protected:
  void EachStep() override;

 private:
  Link<engine::Renderer> transparent_;
  uint64_t frame_ = 0;
};

}  // namespace Morvik
