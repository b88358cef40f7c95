/*
 * Gives access to the hand goals and the holding point of a weapon.
 */
#include "combat/weapons/SimpleModelWeapon.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/models/IIKElement.h"
#include "units/models/IKElement.h"

namespace Morvik {

std::vector<Ref<IIKElement>> SimpleModelWeapon::IKElements() const {
  // A new list on each call: changing it leaves the component's list alone, but the elements are
  // shared.
  return {iKElements.begin(), iKElements.end()};
}

engine::Transform* SimpleModelWeapon::Point() const { return point; }

void SimpleModelWeapon::Describe(engine::Type& type) {
  type.Field("iKElements", &SimpleModelWeapon::iKElements);
  type.Field("point", &SimpleModelWeapon::point);
}
ENGINE_TYPE(SimpleModelWeapon)

}  // namespace Morvik
