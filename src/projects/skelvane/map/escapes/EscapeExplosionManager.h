#pragma once

#include "combat/scenery/SimpleEnabler.h"
#include "projects/skelvane/map/ZoneOccupants.h"

namespace Morvik {

class CollidersProcessor;

// A blast that stuns the hunter and knocks down the survivors who stand in its zone.
class EscapeExplosionManager : public SimpleEnabler {
 public:
  Ref<CollidersProcessor> proc;  // the zone

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void OnComplete(const std::vector<Ref<IActor>>& actors) override;

 private:
  void OnEnter(engine::Collider* other);
  void OnExit(engine::Collider* other);

  ZoneOccupants unitsInZone;
};

}  // namespace Morvik
