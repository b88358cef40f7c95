#pragma once

#include <cstdint>

#include "engine/objects/Ref.h"

namespace Morvik {

// One place in a row of weapons.
class StackItem : public engine::Object {
 public:
  int32_t weaponId = -1;  // -1: empty
  float weaponCharge = 1;

  StackItem() = default;
  explicit StackItem(int32_t weaponId) : weaponId(weaponId) {}
  static StackItem* Empty() { return New<StackItem>(); }

  int32_t WeaponID() const { return weaponId; }
  float WeaponCharge() const { return weaponCharge; }
};

}  // namespace Morvik
