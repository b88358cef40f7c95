#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "media/transparency/ITransparenterObject.h"

namespace Morvik {

class TransparenterRenderer;

// Scenery that fades.
class TransparenterObject : public BehaviourBase, public virtual ITransparenterObject {
 public:
  std::vector<Ref<TransparenterRenderer>> renderers;

  bool Visible() override { return visible_; }
  void SetVisible(bool visible) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  bool visible_ = true;
};

}  // namespace Morvik
