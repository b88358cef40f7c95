#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"

namespace engine {
class Collider;
class Transform;
}  // namespace engine

namespace Morvik {

class IActor;
class IDamageProcessor;
class IUnitController;
class ReferenceAbility;
enum class SettingName : int32_t;

// What the objects of a map ask about units. Every argument may be none.
class MapUnits {
 public:
  // The unit of a model's own collider, and of the hunter's collider "Maniac", which is one level deeper.
  static IUnitController* UnitOf(engine::Collider* collider);
  static IUnitController* HunterOf(engine::Collider* collider);
  static IUnitController* UnitOf(IActor* actor);
  static IDamageProcessor* HitPointsOf(IActor* actor);
  // Wounded, but on his feet.
  static bool IsHurt(IActor* actor);
  // One of them is the local player's.
  static bool AnyIsMine(const std::vector<Ref<IActor>>& actors);

  // The record of an ability or item that the unit can use now, or none.
  static ReferenceAbility* Available(IUnitController* unit, const std::string& id);
  // It has the ability or item with it, usable or not.
  static bool Holds(IUnitController* unit, const std::string& id);
  // The same of anybody on that side who is on his feet.
  static bool AnyHolds(int32_t team, const std::string& id);
  // A stat at the grade that this unit has, which is the same on all clients. The record itself has the grade
  // of the local player, and serves only for a unit without the ability.
  static float Stat(IUnitController* unit, ReferenceAbility* ability, SettingName stat);
  // The same by id; `otherwise` if the unit doesn't hold it.
  static float Stat(IUnitController* unit, const std::string& id, SettingName stat, float otherwise);

  // Puts the unit where a use is meant to begin, for animations that carry it away from there. Only its host
  // does so.
  static void PlaceAt(IActor* actor, engine::Transform* stand);

  // Deals damage that armour doesn't stop, here and on all other clients. For the client that hosts the
  // victim.
  static void Hurt(IDamageProcessor* victim, float damage, IUnitController* attacker);
};

}  // namespace Morvik
