/*
 * Stands in for an online room with objects of the local scene. Connect empties the previous room
 * and announces CreateRoom, in answer to which units are added through SpawnWithTeam. units_ lists
 * them, and its size picks the next template and place, so both start over in a new room.
 */
#include "projects/minor/halvetic/duel/ConnectorHalvetic.h"

#include <utility>

#include "combat/weapons/DataWeapon.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/halvetic/duel/WeaponHolder.h"

namespace Morvik {

void ConnectorHalvetic::Connect(const std::string& roomName) {
  Disconnect();
  Event(Message::CreateRoom, {roomName});
}

void ConnectorHalvetic::Disconnect() {
  // The list is emptied before the first unit is destroyed, and units already gone are skipped.
  for (engine::SceneObject* unit : std::exchange(units_, {})) {
    if (unit) engine::Scenes::Destroy(unit);
  }
}

engine::SceneObject* ConnectorHalvetic::SpawnWithTeam(bool, const std::string& weaponId) {
  if (opponents.empty() || places.empty()) return nullptr;
  // With 2 templates and 3 places, four units take templates 0, 1, 0, 1 and places 0, 1, 2, 0.
  engine::SceneObject* original = opponents[units_.size() % opponents.size()];
  engine::Transform* place = places[units_.size() % places.size()];
  engine::SceneObject* unit = engine::Instantiate(original, place->Position(), place->Rotation());
  units_.emplace_back(unit);

  auto* weapons = ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons);
  auto* hands = unit->GetBelow<Duel::WeaponHolder>();
  // The unit has joined the room by now, so without weapons or hands it is returned just the same.
  if (!weapons || !hands) return unit;
  for (DataWeapon* weapon : weapons->ItemsOf<DataWeapon>()) {
    if (weapon->Id() == weaponId) hands->Show(weapon);
  }
  return unit;
}

void ConnectorHalvetic::Describe(engine::Type& type) {
  type.Field("opponents", &ConnectorHalvetic::opponents);
  type.Field("places", &ConnectorHalvetic::places);
}
ENGINE_TYPE(ConnectorHalvetic)

}  // namespace Morvik
