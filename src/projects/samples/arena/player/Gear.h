#pragma once

#include <string>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/stats/Settings.h"

namespace Morvik::Samples {

class Turret;

// The player's hand grenades and turrets, on keys of their own. They are full again with each life and each
// rank of the match, which brings at least one more of both. It tells the UI GrenadesUse and TurretUse [count
// before, seconds, icon, what he has placed].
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

  // Up to the usual number, and by at least so many.
  void Refill(int32_t least = 0);
  bool IsFull() const { return grenadesLeft_ >= grenades && turretsLeft_ >= turrets; }
  // Of the player's weapon that has these stats; empty if none has.
  std::string PictureOf(const Settings& stats);
  // Each turret of the player calls this when it stands, also one from a weapon.
  void OnPlaced(const Turret& placed);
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
