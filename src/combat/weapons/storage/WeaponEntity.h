/*
 * Keeps the data of a catalogue weapon in public fields and answers the IWeaponEntity getters from
 * them. The text getters return copies, while Settings() gives a pointer to the object held here,
 * so a change made through it changes this entry.
 */
#pragma once

#include <cstdint>
#include <string>

#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/WeaponClass.h"
#include "data/stats/Settings.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/content/Asset.h"
#include "engine/objects/Ref.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// A weapon in the catalogue of a shooter.
class WeaponEntity : public engine::Asset, public virtual IWeaponEntity {
 public:
  std::string title;
  int32_t id = 0;
  UIItemType type = UIItemType::None;
  // The type is written with its namespace because the method WeaponClass() hides the plain name
  // within the class. The same goes for Settings.
  Morvik::WeaponClass weaponClass = WeaponClass::None;
  WeaponSlot slot = WeaponSlot::None;
  std::string description;
  std::string icon;
  std::string prefabBase;
  std::string prefabBattle;
  Ref<Morvik::Settings> settings;

  std::string Name() override { return title; }
  int32_t ID() override { return id; }
  // The number of ID() as text, so 12 gives "12"; the two names differ only in case.
  std::string Id() override { return std::to_string(id); }
  UIItemType ItemType() override { return type; }
  Morvik::WeaponClass WeaponClass() override { return weaponClass; }
  WeaponSlot Slot() override { return slot; }
  std::string Description() override { return description; }
  std::string Icon() override { return icon; }
  std::string PrefabBase() override { return prefabBase; }
  std::string PrefabBattle() override { return prefabBattle; }
  // The name of its slot.
  std::string Subfolder() override;
  Morvik::Settings* Settings() override { return settings; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
