#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Tells a player whose taxi has stood for a while how to drive on.
class StandingHint : public BehaviourBase {
 public:
  Ref<engine::SceneObject> hint;
  float patience = 9;  // seconds, more than a train or a gap takes

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { stood_ = 0; }
  void EachFrame() override;

 private:
  float stood_ = 0;
};

}  // namespace Morvik
