#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/health/ITeam.h"
#include "combat/weapons/firing/IWeapon.h"
#include "combat/weapons/firing/WeaponType.h"
#include "core/messages/Sender.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"
#include "media/effects/HitType.h"

namespace engine {
class Transform;
}

namespace Morvik {

class IInventory;
class IWeaponAction;
class Settings;

// What all kinds of weapons share: the rate of fire, the magazine (the stat Cage), its reserve (Ammunition),
// the spread and the turns of the muzzles. The counts live in the stats, so they outlast a logic that is
// replaced.
class WeaponLogic : public engine::Object, public Sender, public virtual IWeapon, public virtual ITeam {
 public:
  using Muzzles = std::vector<Ref<engine::Transform>>;

  // The item of the inventory from which a reload learns its reserve; -1: none.
  int32_t consumableId = -1;

  static WeaponLogic* Create(int32_t performerId, WeaponType type, const Muzzles& points, Settings* settings,
                             int32_t mask, HitType hit, int32_t shellId, IInventory* inventory);
  // A weapon whose magazine is empty now never counts rounds.
  void Init(int32_t performerId, const Muzzles& points, Settings* settings, int32_t mask, HitType hit,
            int32_t shellId, IInventory* inventory);
  // The effects, and the shells if it fires any, hear it from now on.
  void Subscribe();
  void UnSubscribe() {}
  // Ends what it has running, when it is replaced or its weapon is gone.
  virtual void Retire();
  // For the logic that takes the place of this one: it begins a reload anew, and an empty magazine is still a
  // magazine.
  void HandOverTo(WeaponLogic* next) const;

  // It has a muzzle, isn't reloading, and the last shot is long enough ago.
  bool CanUse() const;
  // It has all that a shot needs, rounds and time apart.
  virtual bool CanPerform() const { return Point() != nullptr; }
  void Use() override;
  void UpdateTimer() override;
  // While the shot is readied, over and over.
  virtual void Prepare() {}
  // The shot that was readied won't come: its weapon is put away or reloaded, or its unit no longer obeys.
  virtual void CancelPrepare() {}
  // The shot itself. Here it only turns to the next muzzle.
  virtual void Perform() { NextPoint(); }

  // Takes a round; the last one starts the reload.
  void ChangeCage();
  // Does nothing while the reserve is empty and the magazine isn't.
  void Reload();
  // It is reloading, or waits for rounds. To clear it cancels the reload.
  bool Cooldown() const { return cooldown_; }
  void SetCooldown(bool cooldown);

  // The muzzle whose turn it is; none for a weapon without any.
  engine::Transform* Point() const;
  int32_t CurrentPoint() const { return currentPoint_; }
  void NextPoint();
  void SetTarget(engine::Transform* value);
  // The target, else a metre short of its reach.
  engine::Vector3 AimingPoint() const;
  // To be added to the direction of a shot; zero after half a second of rest.
  engine::Vector3 Dispersion() const;

  int32_t PerformerId() const { return performerId; }
  void SetPerformerId(int32_t id) { performerId = id; }
  void SetMask(int32_t layers) { mask = layers; }
  int32_t Team() override { return team; }
  void SetTeam(int32_t value) override { team = value; }

  std::string Description() override { return "[Weapon]"; }
  void SetDescription(const std::string&) override {}
  void AddSubscriber(ISubscriber* subscriber) override;

 protected:
  // The current value.
  float Stat(SettingName name) const;
  // A weapon has one routine at a time: this one ends the one before.
  void Run(Routine routine);
  void StopRoutine();

  Ref<Settings> settings;
  Link<engine::Transform> target;
  int32_t mask = 0;
  HitType hit = HitType::Bullet;
  int32_t performerId = -1;
  int32_t shellId = -1;
  int32_t team = 0;

 private:
  bool HasOnlyItsMagazine() const;
  Routine CooldownRoutine(float time);

  Muzzles points_;
  int32_t currentPoint_ = 0;
  double useTime_ = -1;
  bool cooldown_ = false;
  std::vector<Ref<IWeaponAction>> actions_;
  Link<IInventory> inventory_;
};

}  // namespace Morvik
