/*
 * Declares scenery whose state changes at once, while the parts in its list take their time to
 * follow.
 */
#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "media/transparency/ITransparenterObject.h"

namespace engine {
class Material;
}

namespace Morvik {

class TransparenterRenderer;

// Scenery that fades.
class TransparenterObject : public BehaviourBase, public virtual ITransparenterObject {
 public:
  std::vector<Ref<TransparenterRenderer>> renderers;

  // The state last asked for; a fade toward it may still be running.
  bool Visible() override { return visible_; }
  void SetVisible(bool visible) override;
  // For all its renderers, faded or not.
  void SetMaterial(engine::Material* material);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  // Unless content sets it otherwise, a first SetVisible(true) does nothing.
  bool visible_ = true;
};

}  // namespace Morvik
