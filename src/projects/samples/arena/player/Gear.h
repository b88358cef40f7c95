#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/stats/Settings.h"

namespace Morvik::Samples {

class Turret;

// The player's hand grenades and turrets, on keys of their own and full again with each life. It tells the UI
// GrenadesUse and TurretUse [count before, seconds, icon, what he has placed].
class Gear : public BehaviourBase, public Subscriber {
 public:
  int32_t grenades = 3;
  int32_t turrets = 1;
  int32_t shellId = -1;                     // of the grenade
  Ref<Settings> grenade = New<Settings>();  // its stats; LifeTime is the fuse
  Ref<Turret> turret;                       // a template
  std::string grenadeIcon;
  std::string turretIcon;
  Ref<engine::Transform> eye;

  void Refill();
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine RefillSoon();
  void Throw();
  void Place();

  int32_t grenadesLeft_ = 0;
  int32_t turretsLeft_ = 0;
};

}  // namespace Morvik::Samples
