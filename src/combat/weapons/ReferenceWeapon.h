/*
 * Defines a catalogue weapon with its stats, price and level requirement, and answers both as a
 * selectable reference and as a weapon entity. Authored fields are public; Keys covers the level,
 * price and settings among them, while the class, slot and default state aren't touched there. The
 * private values are set at run time through their setters.
 */
#pragma once

#include <cstdint>
#include <string>

#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/WeaponClass.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "data/references/ReferenceType.h"
#include "data/requirements/RequirementUserLevel.h"
#include "data/stats/Settings.h"
#include "economy/offers/WeaponSlot.h"
#include "economy/prices/ReferencePriceGeometryProgression.h"
#include "engine/objects/Ref.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

class IPrice;
class IRequirement;
class RecordKeys;

// A weapon that the player buys and upgrades.
class ReferenceWeapon : public ReferenceSelectableObject, public virtual IWeaponEntity {
 public:
  Morvik::WeaponClass weaponClass = WeaponClass::AssaultRifle;
  WeaponSlot weaponSlot = WeaponSlot::Primary;
  // Replaced by a new object on each reading, so a pointer taken earlier no longer shows the
  // weapon's stats.
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  // Of the purchase and of each upgrade: it grows with the player's record of this weapon.
  Ref<ReferencePriceGeometryProgression> price;
  bool defaultState = false;
  // Keys uses it without a null check, so it has to exist from the start.
  Ref<RequirementUserLevel> requirement = New<RequirementUserLevel>();

  // May be null until a record is read; DataWeapon then counts the purchase as unpaid, and only a
  // forced one succeeds.
  IPrice* Price() const { return price.Get(); }
  IRequirement* Requirement() const { return requirement.Get(); }
  bool DefaultState() const { return defaultState; }

  // Both bases have these three; the overrides give one answer whichever base the caller holds.
  std::string Id() override { return ReferenceSelectableObject::Id(); }
  std::string Name() override { return ReferenceSelectableObject::Name(); }
  std::string Icon() override { return ReferenceSelectableObject::Icon(); }
  Morvik::WeaponClass WeaponClass() override { return weaponClass; }
  WeaponSlot Slot() override { return weaponSlot; }
  Morvik::Settings* Settings() override { return settings; }
  // One prefab serves at the base and in battle.
  std::string PrefabBase() override { return prefab; }
  std::string PrefabBattle() override { return prefab; }

  // These are neither authored nor stored.
  std::string Subfolder() override { return subfolder_; }
  void SetSubfolder(const std::string& folder) { subfolder_ = folder; }
  // A number, apart from the text that Id() returns; 0 until it is set.
  int32_t ID() override { return number_; }
  void SetID(int32_t number) { number_ = number; }
  std::string Description() override { return description_; }
  void SetDescription(const std::string& text) { description_ = text; }
  UIItemType ItemType() override { return itemType_; }
  void SetItemType(UIItemType kind) { itemType_ = kind; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  std::string subfolder_;
  int32_t number_ = 0;
  std::string description_;
  UIItemType itemType_{};
};

class ReferenceWeapons : public ReferenceCollectionOf<ReferenceWeapon, ReferenceType::Weapons> {};

}  // namespace Morvik
