/*
 * Declares a sender that shows a weapon by id and tells its shots, but ignores messages sent to
 * it.
 */
#pragma once

#include <cstdint>

#include "combat/weapons/IWeaponSync.h"
#include "core/messages/Subscriber.h"
#include "engine/scene/Component.h"

namespace Morvik {

class WeaponPoint;

class WeaponSync : public engine::Component, public SenderAndSubscriber, public virtual IWeaponSync {
 public:
  Ref<WeaponPoint> weaponPoint;

  void Attack() override;
  void SetWeaponId(int32_t id) override;

  void AddSubscriber(ISubscriber* subscriber) override;
  void Reaction(Message, const Params&) override {}

  static void Describe(engine::Type& type);

 private:
  // Nothing is shown yet; SetWeaponId(-1) is then taken as no change.
  int32_t currentWeapon_ = -1;
};

}  // namespace Morvik
