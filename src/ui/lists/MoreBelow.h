#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace Morvik {

// Shows a sign while a list goes on below what is in view.
class MoreBelow : public BehaviourBase {
 public:
  Ref<engine::ScrollView> list;
  Ref<engine::SceneObject> sign;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
};

}  // namespace Morvik
