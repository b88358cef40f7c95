/*
 * Describes one detachable part of a weapon: its slot, its home and the transform that travels.
 * PutIntoPoint moves only that transform and leaves the home as it is, so a later call with null
 * can bring the part back.
 */
#pragma once

#include <string>

#include "combat/weapons/IModule.h"
#include "combat/weapons/ModuleSlot.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class Module : public engine::Object, public virtual IModule {
 public:
  std::string name;  // for authors only
  ModuleSlot slot = ModuleSlot::None;
  Ref<engine::Transform> point;  // its home in the weapon
  Ref<engine::Transform> currentTransform;
  bool movePointToModule = true;
  Ref<engine::Transform> handPointPattern;

  ModuleSlot Slot() override { return slot; }
  engine::Transform* CurrentTransform() override;
  bool MovePointToModule() override { return movePointToModule; }
  engine::Transform* HandPointPattern() override;
  void PutIntoPoint(engine::Transform* target) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
