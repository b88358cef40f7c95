#pragma once

#include "projects/skelvane/map/spawners/SpawnObjects.h"

namespace Morvik {

class InteractiveSimpleBehaviour;
class ReferenceAbility;

// Places the usable item whose spawn type is its `type`. One template serves all items.
class SpawnObjectsItems : public SpawnObjects {
 public:
  int32_t team = -1;  // for which the randomizer draws it; -1: both

  int32_t Team() override { return team; }

  static void Describe(engine::Type& type);

 protected:
  engine::SceneObject* TemplateFor(Morvik::Spawn*) const override { return prefab; }
  void SetUp(engine::SceneObject* thing, Morvik::Spawn* point) override;

 private:
  static void SetUpButton(InteractiveSimpleBehaviour* interactive, ReferenceAbility* item);
  static void SetUpSound(InteractiveSimpleBehaviour* interactive, ReferenceAbility* item);
};

}  // namespace Morvik
