#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/weapons/IWeaponSwitcher.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {

class IKController;
class IWeaponBehaviour;
class ReferenceWeaponBase;

// Holds the weapons that a unit has picked up, below its "WeaponContainer", and draws one of them. The wheel
// steps through them.
class WeaponSwitcher : public BehaviourBase, public Subscriber, public virtual IWeaponSwitcher {
 public:
  std::vector<Ref<engine::SceneObject>> weapons;  // in the order in which they came
  Ref<IKController> iKController;

  bool IsMine() override;
  IWeaponBehaviour* CurrentWeapon() override;
  engine::Transform* WeaponPoint();

  bool GetWeapon(engine::SceneObject* weapon, bool dropCurrent) override;
  // Builds the weapon anew, the first time with the stats of its record, and tells the UI of the player's
  // own: WeaponChase [weapon].
  void SetCurrent(engine::SceneObject* weapon);
  // The same, after it has put away the one before.
  void SetCurrent(int32_t index);
  // Upward is the one before.
  void ChangeWeapon(float wheel);
  // Each weapon has the stats of its record again, full magazine and all, when it is next drawn.
  void Restock() { stocked_.clear(); }

  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  // -1 for one that it doesn't hold.
  int32_t IndexOf(engine::SceneObject* weapon) const;
  void LetGoOfCurrent(bool drop);
  void PutIntoHands(engine::SceneObject* weapon);
  // Answers the record for which it stands, or none.
  ReferenceWeaponBase* Build(engine::SceneObject* weapon);

  int32_t currentWeapon_ = -1;
  std::vector<Link<engine::SceneObject>> stocked_;  // that have got their stats
  Link<IWeaponBehaviour> behaviour_;
  Link<engine::Transform> weaponPoint_;
};

}  // namespace Morvik
