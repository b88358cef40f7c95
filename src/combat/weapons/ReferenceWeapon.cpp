#include "combat/weapons/ReferenceWeapon.h"

namespace Morvik {

void ReferenceWeapon::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  if (keys.IsReading()) settings = New<Settings>();
  keys("settings", settings);
}

void ReferenceWeapon::Describe(engine::Type& type) {
  type.Field("settings", &ReferenceWeapon::settings);
  type.Field("price", &ReferenceWeapon::price);
}
ENGINE_TYPE(ReferenceWeapon)
ENGINE_TYPE(ReferenceWeapons)

}  // namespace Morvik
