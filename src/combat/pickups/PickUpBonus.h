#pragma once

#include "combat/impacts/ImpactType.h"
#include "combat/pickups/BuffInteractorType.h"
#include "combat/pickups/PickUpBase.h"

namespace engine {
class Collider;
}

namespace Morvik {

class ISettingsContainer;

// Changes the stats of the unit that touches it, or of its weapon, by the stats on its own object; then it is
// gone.
class PickUpBonus : public PickUpBase {
 public:
  // With None, all is taken from the storage, by the name of its object.
  ImpactType type = ImpactType::None;
  BuffInteractorType interactorType = BuffInteractorType::None;
  float timer = 1;    // seconds that a timed one lasts, or between the steps of a periodic one
  int32_t count = 3;  // of those steps

  ISettingsContainer* Container() const;

  using PickUpBase::Interact;
  bool Interact(engine::Collider* other) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
