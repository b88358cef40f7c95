/*
 * Offers a weapon to whoever touches or uses it: it finds the weapon switcher on the collider's
 * object, logs the attempt and returns the switcher's answer.
 */
#include "combat/pickups/PickUpWeapon.h"

#include "combat/weapons/IWeaponSwitcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

bool PickUpWeapon::Interact(engine::Collider* other, bool force) {
  // Only the collider's own object is asked, so a touch by a part without a switcher is refused,
  // as is a null collider.
  IWeaponSwitcher* switcher = other ? other->object->Get<IWeaponSwitcher>() : nullptr;
  if (!switcher) return false;
  engine::Log::Info(
      engine::Text::Format("[{0}] Interact: [{1}], Force: [{2}]",
                           ExtensionMethods::FormatString(object->name, "color:green"),
                           ExtensionMethods::FormatString(other->object->name, "color:cyan"),
                           ExtensionMethods::FormatString(engine::ToText(force), "color:white")),
      this);
  return switcher->GetWeapon(object, force);
}

void PickUpWeapon::Describe(engine::Type& type) { type.Field("dataWeapon", &PickUpWeapon::dataWeapon); }
ENGINE_TYPE(PickUpWeapon)

}  // namespace Morvik
