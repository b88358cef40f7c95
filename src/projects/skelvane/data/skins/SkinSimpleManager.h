#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class Material;
class SkinnedRenderer;
}  // namespace engine

namespace Morvik {

// Now and then dresses a model up, once the player has a few matches behind him. It also lists the models of
// the items that the character can carry.
class SkinSimpleManager : public BehaviourBase {
 public:
  float probability = 0.5f;  // of being dressed up
  Ref<engine::SceneObject> hat;
  Ref<engine::SceneObject> halloweenHat;  // worn instead at Halloween
  Ref<engine::Material> skin;             // of `mr` when dressed up
  Ref<engine::Material> skinNormal;       // and otherwise
  Ref<engine::SkinnedRenderer> mr;
  ReferenceGetter battles{ReferenceType::Longs, "longs.battles"};
  std::vector<Ref<engine::SceneObject>> items;  // each has the id of its item as its name

  std::vector<Ref<engine::SceneObject>>& Items() { return items; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
