#pragma once

#include <cstdint>
#include <string>

#include "data/references/IEntity.h"
#include "units/entities/IBattleEntity.h"
#include "units/entities/IPrefabEntity.h"

namespace Morvik {

enum class WeaponClass : int32_t;
enum class WeaponSlot : int32_t;

// The entry of a weapon in a catalogue.
class IWeaponEntity : public virtual IBattleEntity, public virtual IPrefabEntity, public virtual IEntity {
 public:
  // As a text.
  virtual std::string Id() = 0;
  virtual Morvik::WeaponClass WeaponClass() = 0;
  virtual WeaponSlot Slot() = 0;
};

}  // namespace Morvik
