#pragma once

#include "core/services/BehaviourBase.h"
#include "media/transparency/ITransparenterObject.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace Morvik {

// Scenery that changes its material at once.
class TransparenterObjectMR : public BehaviourBase, public virtual ITransparenterObject {
 public:
  Ref<engine::Material> invisibleMaterial;
  Ref<engine::Material> normalMaterial;  // that of the renderer unless set
  Ref<engine::Renderer> renderer;

  bool Visible() override { return visible_; }
  void SetVisible(bool visible) override;
  // For authoring: takes the first renderer below it.
  void Reset();

  static void Describe(engine::Type& type);

 private:
  bool visible_ = true;
};

}  // namespace Morvik
