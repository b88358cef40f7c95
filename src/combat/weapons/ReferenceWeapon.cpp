/*
 * Reads and writes a weapon's record through one Keys method, with preparation that happens only
 * on reading, and lists the fields that can be authored.
 */
#include "combat/weapons/ReferenceWeapon.h"

#include "data/references/RecordKeys.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceWeapon::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  keys("level", requirement->level);
  if (keys.IsReading()) {
    if (!price)
      price = New<ReferencePriceGeometryProgression>(ReferenceType::Resources, "resources.soft", 0.0);
    price->SetDependenceReferenceType(ReferenceType::Weapons);
    // Ties the price to the player's record of this same weapon.
    price->SetDependenceReferenceId(Id());
    settings = New<Morvik::Settings>();
  }
  // Stands in for both numbers when a weapon without a price is written, so they go out as 0. On
  // reading, the price exists by now.
  double unpriced = 0;
  keys("price", price ? price->amount : unpriced);
  keys("q", price ? price->q : unpriced);
  keys("settings", settings);
  // Set after the settings are read, so it holds whatever the record contained.
  if (keys.IsReading()) settings->type = ReferenceType::Settings;
}

void ReferenceWeapon::Describe(engine::Type& type) {
  type.Field("weaponClass", &ReferenceWeapon::weaponClass);
  type.Field("weaponSlot", &ReferenceWeapon::weaponSlot);
  type.Field("settings", &ReferenceWeapon::settings);
  type.Field("price", &ReferenceWeapon::price);
  type.Field("defaultState", &ReferenceWeapon::defaultState);
  type.Field("requirement", &ReferenceWeapon::requirement);
}
ENGINE_TYPE(ReferenceWeapon)
ENGINE_TYPE(ReferenceWeapons)

}  // namespace Morvik
